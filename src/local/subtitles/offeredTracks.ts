/*
 * Takes from one read subtitle file the cues to study and the track that can serve as translation,
 * for a given studied language. Both choices first compare the file's language with that of the
 * studied one, with opposite results: a match gives all cues to the primary line and no secondary
 * track.
 */
import type { Cue } from '../../core/cue';
import type { Track } from '../../core/episode';
import { isChinese, langPackOf, type StudyLang } from '../../settings/langPacks';
import { isNativeLang, nativePackOf } from '../../settings/nativePacks';
import { fileLangOf } from './fileLanguage';
import type { SubtitleFile } from './subtitleFile';

/**
 * Turns an empty list into null, so that callers have one sign for "no lines" to test.
 */
const filled = (cues: readonly Cue[] | undefined) => (cues?.length ? cues : null);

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
  if (file.lang === fileLangOf(studyLang)) return file.cues;
  if (studyLang === 'ja') return filled(file.split?.ja);
  if (isChinese(studyLang)) return filled(file.split?.zh);
  return file.latinLang === studyLang ? filled(file.split?.latin) : null;
}

/** The translation that a file can give. */
export function secondaryTrackOf(file: SubtitleFile, studyLang: StudyLang): Track | null {
  const { lang, variant = 'zh-Hans', split, latinLang } = file;
  // A file wholly in the studied language can't translate itself, and one of unknown language
  // could not be labelled.
  if (lang === 'unknown' || lang === fileLangOf(studyLang)) return null;
  // A Chinese file is named by its variant, and as zh-Hans when it has none.
  if (lang === 'zh') return trackOf(variant, file.cues);
  if (!split) return trackOf(lang, file.cues);
  if (!isChinese(studyLang)) return trackOf(variant, split.zh);
  const [ja, latin] = [filled(split.ja), filled(split.latin)];
  if (ja) return trackOf('ja', ja);
  return latin && latinLang ? trackOf(latinLang, latin) : null;
}
