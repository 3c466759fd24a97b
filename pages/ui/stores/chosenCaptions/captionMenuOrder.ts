import type { Track } from '../../../../src/core/episode';
import { uiLocale } from '../../../../src/i18n';
import {
  isChinese,
  normalizeLangCode,
  type StudyLang,
} from '../../../../src/settings/languagesToStudy';

/** What is known of a track before its lines are read. */
export type TrackInfo = Pick<Track, 'lang' | 'label' | 'kind'>;

const baseOf = (code: string) => code.split(/[-_]/)[0]?.toLowerCase();

/** The language that is spoken: as the source says, or what the machine heard throughout. */
export function spokenLangOf(
  tracks: readonly TrackInfo[],
  hint: string | null | undefined,
): StudyLang | null {
  const told = normalizeLangCode(hint);
  if (told) return told;
  const [first, ...others] = tracks.filter(({ kind }) => kind === 'asr');
  const isOneLanguage = first && others.every(({ lang }) => baseOf(lang) === baseOf(first.lang));
  return isOneLanguage ? normalizeLangCode(first.lang) : null;
}

/** Tracks in the spoken language first, people's before the machine's; the others by name. */
export function sortCaptionTracks<T extends TrackInfo>(
  tracks: readonly T[],
  hint: string | null | undefined,
): readonly T[] {
  const spoken = spokenLangOf(tracks, hint);
  const isSpoken = ({ lang }: T) => {
    const id = normalizeLangCode(lang);
    return spoken !== null && (id === spoken || (isChinese(id) && isChinese(spoken)));
  };
  const collator = new Intl.Collator(uiLocale());
  const machineLast = (a: T, b: T) => Number(a.kind === 'asr') - Number(b.kind === 'asr');
  return [
    ...tracks.filter(isSpoken).sort(machineLast),
    ...tracks
      .filter((track) => !isSpoken(track))
      .sort((a, b) => collator.compare(a.label, b.label)),
  ];
}
