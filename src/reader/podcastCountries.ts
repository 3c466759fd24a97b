/** The country whose podcast directory is shown for a study language. */
const STOREFRONTS: Readonly<Record<string, string>> = {
  ja: 'jp',
  en: 'us',
  ko: 'kr',
  fr: 'fr',
  es: 'es',
  de: 'de',
  it: 'it',
  ru: 'ru',
  th: 'th',
  vi: 'vn',
  ar: 'sa',
  pt: 'br',
  nl: 'nl',
  hi: 'in',
  sv: 'se',
  'zh-Hans': 'cn',
  'zh-Hant': 'tw',
};

export const storefrontOf = (lang: string): string | null => STOREFRONTS[lang] ?? null;

/** Where the language isn't known. */
export const FIRST_STOREFRONT = 'jp';

/** Searches find Chinese shows, too, whatever is studied. */
export const ALSO_SEARCHED = 'cn';
