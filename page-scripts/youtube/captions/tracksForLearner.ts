// Which two tracks of a video are loaded, for this learner.

import {
  isStudyLang,
  type StudyLang,
  studyLangOfTrack,
} from '../../../src/settings/languagesToStudy';
import {
  isNativeLang,
  matchesNativeLang,
  type NativeLang,
} from '../../../src/settings/languagesToTranslateInto';
import { autoLabel } from '../../../src/youtube/captionTexts';
import type { CaptionChoice } from '../../../src/youtube/viewMessages';
import type { RawTrack, TracksMessage } from '../hookMessages';
import { pickPrimary, pickSecondary, resolvePrimaryLang } from '../tracks/pickTracks';
import type { CaptionFile } from './captionRequests';

export interface PrimaryChoice {
  readonly lang: StudyLang;
  /** Null when the language has no track after all. */
  readonly track: RawTrack | null;
  /** The learner reads it anyway. */
  readonly sameAsNative: boolean;
  readonly isPinned: boolean;
}

export type ChosenPrimary = PrimaryChoice & { readonly track: RawTrack };

export const hasTrack = (choice: PrimaryChoice): choice is ChosenPrimary => choice.track !== null;

/** Nothing here can be studied. */
interface NoPrimary {
  readonly lang: null;
  readonly spoken: string | null;
}

const asNative = (lang: string): NativeLang => (isNativeLang(lang) ? lang : 'zh-Hans');

export function choosePrimary(
  { tracks, audioLang }: TracksMessage,
  wish: {
    readonly pinned: CaptionChoice | null;
    readonly studyLang: string;
    readonly nativeLang: string;
  },
): PrimaryChoice | NoPrimary {
  const studyLang = isStudyLang(wish.studyLang) ? wish.studyLang : 'ja';
  const nativeLang = asNative(wish.nativeLang);
  const { pinned } = wish;
  const track = tracks.find(({ lang, kind }) => lang === pinned?.lang && kind === pinned.kind);
  if (track) {
    const lang = studyLangOfTrack(track.lang) ?? studyLang;
    return { lang, track, sameAsNative: matchesNativeLang(lang, nativeLang), isPinned: true };
  }
  const found = resolvePrimaryLang(tracks, audioLang ?? null, studyLang, nativeLang);
  if (found.silent) return { lang: null, spoken: found.spoken };
  const { lang, sameAsNative } = found;
  return { lang, track: pickPrimary(tracks, lang), sameAsNative, isPinned: false };
}

export interface SecondaryChoice {
  readonly lang: string;
  readonly label: string;
  readonly file: CaptionFile;
}

/** `pref` is the learner's own language. */
export function chooseSecondary(
  { videoId, tracks, translations = [] }: TracksMessage,
  { lang, track, sameAsNative }: ChosenPrimary,
  pref: string,
): SecondaryChoice | null {
  if (sameAsNative || pref === lang || matchesNativeLang(lang, asNative(pref))) return null;
  const byPeople = pickSecondary(tracks, pref, lang);
  if (byPeople) {
    const { lang: code, label } = byPeople;
    return { lang: code, label, file: { videoId, lang: code, asr: false, tlang: null } };
  }
  if (!translations.includes(pref)) return null;
  const file = { videoId, lang: track.lang, asr: track.kind === 'asr', tlang: pref };
  return { lang: pref, label: autoLabel(pref), file };
}
