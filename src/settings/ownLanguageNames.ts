// no-i18n: each language under its own name, whatever the interface speaks

export const OWN_LANGUAGE_NAMES = {
  ja: '日本語',
  en: 'English',
  ko: '한국어',
  fr: 'Français',
  es: 'Español',
  de: 'Deutsch',
  it: 'Italiano',
  ru: 'Русский',
  th: 'ไทย',
  vi: 'Tiếng Việt',
  ar: 'العربية',
  pt: 'Português',
  nl: 'Nederlands',
  hi: 'हिन्दी',
  bn: 'বাংলা',
  sv: 'Svenska',
  'zh-Hans': '简体中文',
  'zh-Hant': '繁體中文',
} as const;

export type LanguageId = keyof typeof OWN_LANGUAGE_NAMES;
