import type { Cue } from '../../core/cue';
import type { Track } from '../../core/episode';
import { langPackOf, type StudyLang } from '../../settings/langPacks';
import { isNativeLang, nativePackOf } from '../../settings/nativePacks';
import { fileLangOf } from './fileLanguage';
import type { SubtitleFile } from './subtitleFile';

// no-i18n: named like a track that the file itself would name
function labelOf(lang: string): string {
  if (lang === 'zh-Hans') return '简体中文';
  if (lang === 'zh-Hant') return '繁體中文';
  return isNativeLang(lang) ? nativePackOf(lang).promptName : langPackOf(lang).label;
}

const trackOf = (lang: string, cues: readonly Cue[]): Track => ({
  lang,
  label: labelOf(lang),
  cues,
});

/** The lines to study that a file has. */
export function primaryTrackOf(file: SubtitleFile, studyLang: StudyLang): readonly Cue[] | null {
  const lang = fileLangOf(studyLang);
  if (file.lang === lang) return file.cues;
  return file.halves?.find((half) => half.lang === lang && half.cues.length > 0)?.cues ?? null;
}

/** The translation that a file can give. */
export function secondaryTrackOf(file: SubtitleFile, studyLang: StudyLang): Track | null {
  const { lang, variant = 'zh-Hans', cues, halves = [{ lang, cues }] } = file;
  const studied = fileLangOf(studyLang);
  const half = halves.find((each) => each.lang !== studied && each.cues.length > 0);
  if (!half || half.lang === 'unknown') return null;
  return trackOf(half.lang === 'zh' ? variant : half.lang, half.cues);
}
