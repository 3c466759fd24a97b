import { baseLang } from '../../../src/core/speech';

/** Where the language of a recording may be told; the first that tells it counts. */
export interface LanguageHints {
  /** The setting; "auto" leaves it to the others. */
  readonly chosen: string;
  readonly feedLang?: string | null;
  readonly studyLang: string;
}

const names = new Intl.DisplayNames('en', { type: 'language', fallback: 'none' });

/** Some feeds say "jp" or "English", which is no language's code and tells nothing. */
function languageTag(text: string): string | undefined {
  try {
    const locale = new Intl.Locale(text.trim().replaceAll('_', '-'));
    return names.of(locale.language) && locale.toString();
  } catch {
    return undefined;
  }
}

function toldLanguage({ chosen, feedLang, studyLang }: LanguageHints): string {
  if (chosen && chosen !== 'auto') return chosen;
  return languageTag(feedLang ?? '') ?? studyLang;
}

/** As recognisers know it: both Chinese scripts are one language to them. */
export const transcribeLanguage = (hints: LanguageHints): string => baseLang(toldLanguage(hints));

/** Whether Chinese is to be written in Traditional characters. */
export const transcribeHant = (hints: LanguageHints): boolean =>
  /^zh[-_](?:hant|tw|hk|mo)/i.test(toldLanguage(hints).trim());
