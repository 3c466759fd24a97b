// All interface texts are written in Simplified Chinese; the other languages are converted to.

export const EXTRA_UI_LANGS = [
  'ja',
  'ko',
  'es',
  'pt',
  'fr',
  'de',
  'it',
  'ru',
  'vi',
  'th',
  'hi',
  'bn',
] as const;

export const UI_LANGS = ['zh-Hans', 'zh-Hant', 'en', ...EXTRA_UI_LANGS] as const;

export type ExtraUiLang = (typeof EXTRA_UI_LANGS)[number];
export type UiLang = (typeof UI_LANGS)[number];
/** What the user chose: a language, or whatever the system speaks. */
export type UiLangSetting = 'auto' | UiLang;

const includes = (list: readonly string[], value: unknown) =>
  typeof value === 'string' && list.includes(value);

export const isUiLang = (value: unknown): value is UiLang => includes(UI_LANGS, value);
export const isExtraUiLang = (value: unknown): value is ExtraUiLang =>
  includes(EXTRA_UI_LANGS, value);
export const isUiLangSetting = (value: unknown): value is UiLangSetting =>
  value === 'auto' || isUiLang(value);

/** The value for `lang` attributes, and the locale of the plural rules. */
export function htmlLang(lang: UiLang): string {
  if (lang === 'zh-Hans') return 'zh-CN';
  return lang === 'pt' ? 'pt-BR' : lang;
}

/** Full tags, for dates and times. */
export const LOCALE_TAGS: Readonly<Record<UiLang, string>> = {
  'zh-Hans': 'zh-CN',
  'zh-Hant': 'zh-TW',
  en: 'en-US',
  ja: 'ja-JP',
  ko: 'ko-KR',
  es: 'es-ES',
  pt: 'pt-BR',
  fr: 'fr-FR',
  de: 'de-DE',
  it: 'it-IT',
  ru: 'ru-RU',
  vi: 'vi-VN',
  th: 'th-TH',
  hi: 'hi-IN',
  bn: 'bn-BD',
};

/** What stands between a label and its text. */
export function colonOf(locale: string): string {
  if (/^(zh|ja)/i.test(locale)) return '：';
  return locale.startsWith('fr') ? ' : ' : ': ';
}
