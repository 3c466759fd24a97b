// Which of a video's caption tracks are studied.

import {
  isChinese,
  langPackOf,
  matchesStudyLang,
  type StudyLang,
  studyLangOfTrack,
} from '../../../src/settings/languagesToStudy';
import {
  matchesNativeLang,
  type NativeLang,
  nativePackOf,
} from '../../../src/settings/languagesToTranslateInto';
import { isTrackLang } from '../../../src/settings/trackLang';
import type { RawTrack } from '../hookMessages';
import { langBase } from './audioTracks';

type Tracks = readonly RawTrack[];

const unforced = (tracks: Tracks): Tracks => tracks.filter(({ kind }) => kind !== 'forced');

/** The spoken language, as far as the tracks tell. */
function detectVideoLang(tracks: Tracks, audioLang: string | null): string | null {
  // What is known of the sound outranks the tracks. Without it, recognised captions decide if they
  // share one base language: "en" and "en-GB" give the first of them. If they disagree, the answer
  // is null; a single track of any other kind is taken as the spoken language.
  if (audioLang) return audioLang;
  const known = unforced(tracks);
  const [heard, ...others] = known.filter(({ kind }) => kind === 'asr').map(({ lang }) => lang);
  if (heard && others.every((lang) => langBase(lang) === langBase(heard))) return heard;
  return known.length === 1 ? (known[0]?.lang ?? null) : null;
}

/**
 * Checking `silent`, or `lang` for null, tells the two cases apart. `spoken` is filled in either
 * case when known, even if no track has that language.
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
  // Tracks that can't be loaded count here too, so the language returned may be one for which
  // `pickPrimary` then finds no track.
  const codes = [...unforced(tracks).map(({ lang }) => lang), ...unavailable];
  const has = (lang: StudyLang) => codes.some((code) => matchesStudyLang(code, langPackOf(lang)));
  /** "zh" alone may be either kind. */
  const hasExactly = (lang: StudyLang) =>
    langPackOf(lang).trackCodes.some(
      (own) => own !== 'zh' && codes.some((code) => isTrackLang(code, own)),
    );
  // Switches to the other script of Chinese only if the wanted one has no exact code and the other
  // one has. With neither, the wanted one stays.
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

  // The order of these checks is the order of preference. Spoken languages come first, and the
  // chosen one before others; no `variantOf` here, so the learner's choice of script is kept.
  if (spoken && matchesStudyLang(spoken, langPackOf(studyLang)) && has(studyLang)) {
    return hit(studyLang);
  }
  const readsChinese = nativeLang === 'zh-Hans' || nativeLang === 'zh-Hant';
  if (spoken && isTrackLang(spoken, 'zh') && readsChinese && has(nativeLang)) {
    return hit(variantOf(nativeLang));
  }
  const spokenStudy = studyLangOfTrack(spoken);
  if (spokenStudy && has(spokenStudy)) return hit(variantOf(spokenStudy));
  // From here on, the captions may be in another language than the sound.
  if (has(studyLang)) return hit(studyLang);
  if (has('en')) return hit('en');
  // The first track in list order with a language that can be studied wins; `unavailable` codes
  // are not asked here.
  for (const { lang } of unforced(tracks)) {
    const known = studyLangOfTrack(lang);
    if (known) return hit(known);
  }
  return { lang: null, silent: true, sameAsNative: false, spoken };
}

/** People's captions come before a machine's, whatever the kind of the language. */
export function pickPrimary(tracks: Tracks, studyLang: StudyLang): RawTrack | null {
  // Kind is the outer loop: a manual track matching the last code still beats a recognised one
  // matching the first. Forced tracks are never picked, as neither round asks for them.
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
  // The primary is left out by identity, so the same track object can't fill both places.
  const possible = tracks.filter((track) => track !== primary && track.kind === 'manual');
  for (const code of nativePackOf(nativeLang).trackCodes) {
    // The hyphen keeps the match to whole codes: "pt" takes "pt-BR", but no longer code that
    // merely begins with the same letters.
    const found = possible.find(({ lang }) => lang === code || lang.startsWith(`${code}-`));
    if (found) return found;
  }
  return null;
}
