import type { Cue } from '../../core/cue';
import type { Track } from '../../core/episode';
import { langPackOf, type StudyLang } from '../../settings/languagesToStudy';
import { isNativeLang, nativePackOf } from '../../settings/languagesToTranslateInto';
import { type FileLanguage, fileLangOf } from './fileLanguage';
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

/** A file in one language is one whole. */
const partsOf = (file: SubtitleFile): readonly Pick<SubtitleFile, 'lang' | 'cues'>[] =>
  (file.split ?? [file]).filter(({ cues }) => cues.length > 0);

/** The languages that a file has lines in. */
export const languagesIn = (file: SubtitleFile): readonly FileLanguage[] =>
  partsOf(file).map(({ lang }) => lang);

/** The lines to study that a file has. */
export const primaryTrackOf = (file: SubtitleFile, studyLang: StudyLang): readonly Cue[] | null =>
  partsOf(file).find(({ lang }) => lang === fileLangOf(studyLang))?.cues ?? null;

/** The translations that a file can give. */
export const secondaryTracksOf = (file: SubtitleFile, studyLang: StudyLang): readonly Track[] =>
  partsOf(file)
    .filter(({ lang }) => lang !== 'unknown' && lang !== fileLangOf(studyLang))
    .map(({ lang, cues }) => trackOf(lang === 'zh' ? (file.variant ?? 'zh-Hans') : lang, cues));
