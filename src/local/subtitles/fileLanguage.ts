/*
 * Tells what a whole subtitle file is written in from the share of its lines in each script, and
 * translates between that and the languages to study. Cues are grouped by time first, since two
 * languages count as bilingual only if they are often shown together. That test comes before those
 * for a single language, and Latin script comes last, where letters and words decide. Both kinds
 * of Chinese are one file language, so the way back needs the variant.
 */
import type { Cue } from '../../core/cue';
import type { ScriptClass } from '../../core/subtitles';
import { isStudyLang, type StudyLang } from '../../settings/languagesToStudy';
import type { ChineseVariant } from './chineseVariant';
import type { TextLanguage } from './languageHalf';
import { guessLatinLanguage } from './latinLanguages';
import { groupCuesByTime } from './lineGroups';

/** What a subtitle file is written in. */
export type FileLanguage = 'bilingual' | TextLanguage | 'unknown';

/** Any script but the two that Chinese and Japanese share. */
export const isOtherScript = (lang: ScriptClass): boolean =>
  lang !== 'ja' && lang !== 'zh' && lang !== 'none';

export function detectSubtitleLanguage(cues: readonly Cue[]): FileLanguage {
  const groups = groupCuesByTime(cues);
  const scripts = groups.flatMap(({ lines }) => lines.map(({ lang }) => lang));
  // Shares are of the lines with a known script. Returning when there are none also avoids a
  // division by zero.
  const told = scripts.filter((lang) => lang !== 'none');
  if (told.length === 0) return 'unknown';

  const shareOf = (isCounted: (lang: ScriptClass) => boolean) =>
    told.filter(isCounted).length / told.length;
  const share = (script: ScriptClass) => shareOf((lang) => lang === script);
  const [ja, zh] = [share('ja'), share('zh')];

  /** Whether Chinese often stands beside lines of the partner. */
  function isPaired(isPartner: (lang: ScriptClass) => boolean): boolean {
    const pairs = groups.filter(
      ({ lines }) =>
        lines.some(({ lang }) => lang === 'zh') && lines.some(({ lang }) => isPartner(lang)),
    );
    // Shares alone would also fit a file with one language after the other. Of 50 groups, at least
    // 10 must hold both.
    return shareOf(isPartner) >= 0.3 && zh >= 0.2 && pairs.length >= groups.length * 0.2;
  }

  if (isPaired((lang) => lang === 'ja') || isPaired(isOtherScript)) return 'bilingual';
  // Japanese lines without kana can count as Chinese, so a smaller share is enough and is tested
  // first: 35% ja and 65% zh, seldom paired, is Japanese. With 15% ja and 85% zh neither test
  // passes, and the file ends as unknown.
  if (ja >= 0.3) return 'ja';
  if (zh >= 0.5 && ja < 0.1) return 'zh';
  const other = (['ko', 'ru', 'th', 'ar', 'hi', 'bn'] as const).find((lang) => share(lang) >= 0.5);
  if (other) return other;
  return share('latin') >= 0.5 ? guessLatinLanguage(cues) : 'unknown';
}

/** The file language that holds a study language. */
export const fileLangOf = (studyLang: StudyLang): TextLanguage =>
  studyLang === 'zh-Hans' || studyLang === 'zh-Hant' ? 'zh' : studyLang;

export function studyLangOfFile(
  fileLang: FileLanguage,
  variant: ChineseVariant = 'zh-Hans',
): StudyLang | null {
  // Without a variant from the caller, Chinese is taken as Simplified.
  if (fileLang === 'zh') return variant;
  return isStudyLang(fileLang) ? fileLang : null;
}
