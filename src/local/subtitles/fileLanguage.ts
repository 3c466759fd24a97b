import type { Cue } from '../../core/cue';
import { isStudyLang, type StudyLang } from '../../settings/langPacks';
import type { ChineseVariant } from './chineseVariant';
import { guessLatinLanguage } from './latinLanguages';
import { groupCuesByTime, type LineGroup, type ScriptClass } from './scripts';

/** Both kinds of Chinese are one. */
export type SingleLanguage =
  Exclude<ScriptClass, 'latin' | 'none'> | ReturnType<typeof guessLatinLanguage>;

/** What a subtitle file is written in. */
export type FileLanguage = SingleLanguage | 'bilingual' | 'unknown';

/** Any script but the two that Chinese and Japanese share. */
export const isOtherScript = (lang: ScriptClass): boolean =>
  lang !== 'ja' && lang !== 'zh' && lang !== 'none';

/** What is shown, each text once: moving signs and songs are written anew for every picture. */
function distinctGroups(cues: readonly Cue[]): readonly LineGroup[] {
  const textOf = ({ lines }: LineGroup) => lines.map(({ text }) => text).join('\n');
  return [...new Map(groupCuesByTime(cues).map((group) => [textOf(group), group])).values()];
}

export function detectSubtitleLanguage(cues: readonly Cue[]): FileLanguage {
  const groups = distinctGroups(cues);
  const scripts = groups.flatMap(({ lines }) => lines.map(({ lang }) => lang));
  const told = scripts.filter((lang) => lang !== 'none');
  if (told.length === 0) return 'unknown';

  const shareOf = (isCounted: (lang: ScriptClass) => boolean) =>
    told.filter(isCounted).length / told.length;
  const share = (script: ScriptClass) => shareOf((lang) => lang === script);
  const [ja, zh] = [share('ja'), share('zh')];

  /** How many of the groups hold lines of at least two of these scripts. */
  const pairShare = (isCounted: (lang: ScriptClass) => boolean) =>
    groups.filter(({ lines }) => new Set(lines.map(({ lang }) => lang).filter(isCounted)).size > 1)
      .length / groups.length;
  /** Whether Chinese often stands beside lines of the partner. */
  const isPaired = (isPartner: (lang: ScriptClass) => boolean) =>
    shareOf(isPartner) >= 0.3 &&
    zh >= 0.2 &&
    pairShare((lang) => lang === 'zh' || isPartner(lang)) >= 0.2;
  if (isPaired((lang) => lang === 'ja') || isPaired(isOtherScript)) return 'bilingual';
  // Any film may hold some English.
  if (pairShare((lang) => lang !== 'zh' && lang !== 'none') >= 0.5) return 'bilingual';
  if (ja >= 0.3) return 'ja';
  if (zh >= 0.5) return 'zh';
  const other = (['ko', 'ru', 'th', 'ar', 'hi', 'bn'] as const).find((lang) => share(lang) >= 0.5);
  if (other) return other;
  return share('latin') >= 0.5 ? guessLatinLanguage(cues) : 'unknown';
}

/** The file language that holds a study language. */
export const fileLangOf = (studyLang: StudyLang): FileLanguage =>
  studyLang === 'zh-Hans' || studyLang === 'zh-Hant' ? 'zh' : studyLang;

export function studyLangOfFile(
  fileLang: FileLanguage,
  variant: ChineseVariant = 'zh-Hans',
): StudyLang | null {
  if (fileLang === 'zh') return variant;
  return isStudyLang(fileLang) ? fileLang : null;
}
