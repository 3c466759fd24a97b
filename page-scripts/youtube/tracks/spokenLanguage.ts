// Which language is spoken in a video: its tracks tell most, its texts the rest.
import { type AudioInfo, langBase } from './audioTracks';
import {
  descUniqueScript,
  isStrongChineseMeta,
  mayBeChinese,
  sampleOf,
  titleLang,
  type VideoTexts,
} from './languageByLetters';
import { guessLatinLang } from './languageByWords';

const basesOf = (codes: readonly string[]) => new Set(codes.map(langBase));

/** The recognised captions that belong to the original sound, not to a dub. */
export function usableAutoOf(
  auto: readonly string[],
  others: readonly string[],
): readonly string[] {
  const dubbed = basesOf(others);
  return auto.filter((code) => !dubbed.has(langBase(code)));
}

/** The one language of several tracks. Which kind of Chinese it is stays open when there are two. */
function sharedLang(codes: readonly string[]): string | null {
  const [first] = codes;
  if (!first || basesOf(codes).size > 1) return null;
  return langBase(first) === 'zh' && new Set(codes).size > 1 ? 'zh' : first;
}

export function spokenFrom(
  { original, others }: AudioInfo,
  manual: readonly string[],
  auto: readonly string[],
  title: string | null,
  desc: string | null | undefined,
): string | null {
  const written = titleLang(title ?? '') ?? (isStrongChineseMeta({ title, desc }) ? 'zh' : null);
  const differsFrom = (code: string) => written !== null && written !== langBase(code);
  const usable = usableAutoOf(auto, others);
  const recognised = sharedLang(usable);
  if (recognised) {
    const isMisheard =
      original !== null && langBase(original) !== langBase(recognised) && !differsFrom(original);
    return isMisheard && written !== null ? original : recognised;
  }
  if (original) {
    const ofOriginal = usable.find((code) => langBase(code) === langBase(original));
    return ofOriginal ?? (differsFrom(original) ? written : original);
  }
  const byPeople = sharedLang(manual);
  return byPeople && !differsFrom(byPeople) ? byPeople : written;
}

/** The candidate that the video's texts speak for. */
export function detectManualLang(candidates: readonly string[], texts: VideoTexts): string | null {
  if (isStrongChineseMeta(texts)) return 'zh';
  if (candidates.length === 0) return null;
  const languages = basesOf(candidates);
  if (languages.has('zh') && mayBeChinese(texts)) return 'zh';
  const { title, desc } = texts;
  return (
    descUniqueScript(sampleOf(desc ?? ''), languages) ??
    guessLatinLang(languages, title ?? '', desc ?? '')
  );
}
