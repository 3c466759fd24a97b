import { isTraditionalChinese } from '../../../src/outsideData/isTraditionalChinese';
import { lazy } from '../../../src/state/lazy';
import { baseLang } from '../lines';
import type { PrepSettings } from '../prepSettings';

type LanguageSettings = Pick<PrepSettings, 'language' | 'studyLang'>;

const names = lazy(() => new Intl.DisplayNames('en', { type: 'language', fallback: 'none' }));

/** Some feeds say "jp" or "English", which is no language's code and tells nothing. */
function languageTag(text: string): string | undefined {
  try {
    const locale = new Intl.Locale(text.trim().replaceAll('_', '-'));
    return names().of(locale.language) && locale.toString();
  } catch {
    return undefined;
  }
}

function spokenLanguage({ language, studyLang }: LanguageSettings, told?: string | null): string {
  if (language && language !== 'auto') return language;
  return languageTag(told ?? '') ?? studyLang;
}

/**
 * What a recording is transcribed in, as recognisers know it: both Chinese scripts are one language to
 * them. `told` is what its feed or site says of it.
 */
export const transcribeLanguage = (settings: LanguageSettings, told?: string | null): string =>
  baseLang(spokenLanguage(settings, told));

/** Whether Chinese is to be written in Traditional characters. */
export const transcribeHant = (settings: LanguageSettings, told?: string | null): boolean =>
  isTraditionalChinese(spokenLanguage(settings, told));
