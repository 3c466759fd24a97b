// Which captions of a video are studied, and which are shown as their translation: people's come before a
// machine's.

import {
  isChinese,
  isStudyLang,
  langPackOf,
  matchesStudyLang,
  type StudyLang,
  studyLangOfTrack,
} from '../../../src/settings/languagesToStudy';
import {
  isNativeLang,
  matchesNativeLang,
  type NativeLang,
  nativePackOf,
} from '../../../src/settings/languagesToTranslateInto';
import { isTrackLang } from '../../../src/settings/trackLang';
import { autoLabel } from '../../../src/youtube/captionTexts';
import type { CaptionChoice } from '../../../src/youtube/viewMessages';
import type { RawTrack, TracksMessage } from '../hookMessages';
import { langBase } from '../tracks/audioTracks';
import type { CaptionFile } from './captionRequests';

/** People who write fewer lines than these have only written a greeting: then the machine's may hold more. */
export const FEWEST_BY_PEOPLE = 5;

type Tracks = readonly RawTrack[];

/**
 * Forced tracks count neither as a hint to the spoken language nor as captions to study.
 */
const unforced = (tracks: Tracks): Tracks => tracks.filter(({ kind }) => kind !== 'forced');

/** The spoken language, as far as the tracks tell. */
function detectVideoLang(tracks: Tracks, audioLang: string | null): string | null {
  if (audioLang) return audioLang;
  const known = unforced(tracks);
  const [heard, ...others] = known.filter(({ kind }) => kind === 'asr').map(({ lang }) => lang);
  // Recognised tracks tell the language if they agree on its base: en and en-US give en, while ar
  // and en give nothing.
  if (heard && others.every((lang) => langBase(lang) === langBase(heard))) return heard;
  // Without that hint a lone track, whatever its kind, is taken to be in the spoken language.
  return known.length === 1 ? (known[0]?.lang ?? null) : null;
}

/**
 * `silent` tells the two shapes apart: once it is checked, the compiler knows whether `lang` is
 * null.
 */
export type PrimaryLang =
  | {
      readonly lang: StudyLang;
      readonly silent: false;
      /** The learner reads it anyway. */
      readonly sameAsNative: boolean;
      readonly spoken: string | null;
    }
  /** Nothing here can be studied. */
  | {
      readonly lang: null;
      readonly silent: true;
      readonly sameAsNative: false;
      readonly spoken: string | null;
    };

/** `unavailable` are tracks that exist but can't be loaded. */
export function resolvePrimaryLang(
  tracks: Tracks,
  audioLang: string | null,
  studyLang: StudyLang,
  nativeLang: NativeLang,
  unavailable: readonly string[] = [],
): PrimaryLang {
  const spoken = detectVideoLang(tracks, audioLang);
  // Codes that can't be loaded count as present, so the language found may have no track in
  // `tracks`.
  const codes = [...unforced(tracks).map(({ lang }) => lang), ...unavailable];
  const has = (lang: StudyLang) => codes.some((code) => matchesStudyLang(code, langPackOf(lang)));
  /** "zh" alone may be either kind. */
  const hasExactly = (lang: StudyLang) =>
    langPackOf(lang).trackCodes.some(
      (own) => own !== 'zh' && codes.some((code) => isTrackLang(code, own)),
    );
  // Changes the script of Chinese only if the wanted one isn't listed by its own code and the
  // other is. With zh-Hant alone, zh-Hans becomes zh-Hant; with a bare "zh" it stays as it was.
  const variantOf = (lang: StudyLang): StudyLang => {
    if (!isChinese(lang) || hasExactly(lang)) return lang;
    const other = lang === 'zh-Hans' ? 'zh-Hant' : 'zh-Hans';
    return hasExactly(other) ? other : lang;
  };
  const hit = (lang: StudyLang): PrimaryLang => ({
    lang,
    silent: false,
    sameAsNative: matchesNativeLang(lang, nativeLang),
    spoken,
  });

  // The order of these checks is the order of preference, and the first that holds decides. Best
  // is a video spoken in the studied language that also has captions in it.
  if (spoken && matchesStudyLang(spoken, langPackOf(studyLang)) && has(studyLang)) {
    return hit(studyLang);
  }
  const readsChinese = nativeLang === 'zh-Hans' || nativeLang === 'zh-Hant';
  // For a reader of Chinese, a Chinese video keeps to the script they read, if there is one.
  if (spoken && isTrackLang(spoken, 'zh') && readsChinese && has(nativeLang)) {
    return hit(variantOf(nativeLang));
  }
  // Another spoken language goes before the studied one: a Japanese video with recognised ja and
  // written en gives ja, even to a learner of English.
  const spokenStudy = studyLangOfTrack(spoken);
  if (spokenStudy && has(spokenStudy)) return hit(variantOf(spokenStudy));
  // From here on the captions don't follow the sound: the studied language, then English, then the
  // first track whose language can be studied.
  if (has(studyLang)) return hit(studyLang);
  if (has('en')) return hit('en');
  for (const { lang } of unforced(tracks)) {
    const known = studyLangOfTrack(lang);
    if (known) return hit(known);
  }
  return { lang: null, silent: true, sameAsNative: false, spoken };
}

/** People's captions come before a machine's, whatever the kind of the language. */
export function pickPrimary(tracks: Tracks, studyLang: StudyLang): RawTrack | null {
  // The kind is the outer loop, so a manual track under the last code still beats a recognised one
  // under the first. Forced tracks are in neither round.
  for (const kind of ['manual', 'asr'] as const) {
    for (const code of langPackOf(studyLang).trackCodes) {
      const found = tracks.find((track) => track.kind === kind && isTrackLang(track.lang, code));
      if (found) return found;
    }
  }
  return null;
}

/** The captions in the learner's own language. A machine's are no help there. */
export function pickSecondary(
  tracks: Tracks,
  nativeLang: string,
  studyLang: StudyLang,
): RawTrack | null {
  if (nativeLang === studyLang) return null;
  const primary = pickPrimary(tracks, studyLang);
  // The primary is left out by identity, so one track can't be shown as its own translation.
  const possible = tracks.filter((track) => track !== primary && track.kind === 'manual');
  for (const code of nativePackOf(nativeLang).trackCodes) {
    // The hyphen keeps a code from matching a longer one that merely begins alike: "pt" takes
    // "pt-BR" but not "ptx".
    const found = possible.find(({ lang }) => lang === code || lang.startsWith(`${code}-`));
    if (found) return found;
  }
  return null;
}

export interface PrimaryChoice {
  readonly lang: StudyLang;
  /** Null when the language has no track after all. */
  readonly track: RawTrack | null;
  /** The learner reads it anyway. */
  readonly sameAsNative: boolean;
  /**
   * True only if the pinned track was found in this video.
   */
  readonly isPinned: boolean;
}

export type ChosenPrimary = PrimaryChoice & { readonly track: RawTrack };

/**
 * Narrows the type: `chooseSecondary` needs a primary that has a track, since a translation is
 * made from it.
 */
export const hasTrack = (choice: PrimaryChoice): choice is ChosenPrimary => choice.track !== null;

/** Nothing here can be studied. */
interface NoPrimary {
  readonly lang: null;
  readonly spoken: string | null;
}

/**
 * A language that isn't known as a native one is read as zh-Hans.
 */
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
  // Language and kind must both match. Without a pin `pinned?.lang` is undefined, which equals no
  // track's code, and a pin that this video lacks falls through to the automatic choice.
  const track = tracks.find(({ lang, kind }) => lang === pinned?.lang && kind === pinned.kind);
  if (track) {
    // A pinned track stays even if its language can't be studied; it is then handled as the
    // studied language.
    const lang = studyLangOfTrack(track.lang) ?? studyLang;
    return { lang, track, sameAsNative: matchesNativeLang(lang, nativeLang), isPinned: true };
  }
  const found = resolvePrimaryLang(tracks, audioLang ?? null, studyLang, nativeLang);
  if (found.silent) return { lang: null, spoken: found.spoken };
  const { lang, sameAsNative } = found;
  return { lang, track: pickPrimary(tracks, lang), sameAsNative, isPinned: false };
}

/**
 * `lang` is what the learner reads; for a translation `file.lang` is the language it is made from.
 */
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
  // Whoever reads the studied captions anyway gets no second line.
  if (sameAsNative || pref === lang || matchesNativeLang(lang, asNative(pref))) return null;
  const byPeople = pickSecondary(tracks, pref, lang);
  if (byPeople) {
    const { lang: code, label } = byPeople;
    return { lang: code, label, file: { videoId, lang: code, asr: false, tlang: null } };
  }
  // The site must offer exactly this language to translate into; otherwise there is no second
  // line.
  if (!translations.includes(pref)) return null;
  // A recognised ja track for a reader of zh-Hans is asked for as `lang` ja, `asr` true, `tlang`
  // zh-Hans.
  const file = { videoId, lang: track.lang, asr: track.kind === 'asr', tlang: pref };
  return { lang: pref, label: autoLabel(pref), file };
}
