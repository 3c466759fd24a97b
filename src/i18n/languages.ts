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

/** The tables translate 播放 as the name of the playback group; this is the command. */
export const PLAY_VERB: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '播放',
  'zh-Hant': '播放',
  en: 'Play',
  ja: '再生',
  ko: '재생',
  es: 'Reproducir',
  pt: 'Reproduzir',
  fr: 'Lire',
  de: 'Abspielen',
  it: 'Riproduci',
  ru: 'Воспроизвести',
  vi: 'Phát',
  th: 'เล่น',
  hi: 'चलाएँ',
  bn: 'চালান',
};

/** The tables translate 订阅 as the list of subscriptions; this adds to it. */
export const SUBSCRIBE_VERB: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '订阅',
  'zh-Hant': '訂閱',
  en: 'Subscribe',
  ja: '購読する',
  ko: '구독하기',
  es: 'Suscribirse',
  pt: 'Inscrever-se',
  fr: "S'abonner",
  de: 'Abonnieren',
  it: 'Iscriviti',
  ru: 'Подписаться',
  vi: 'Đăng ký',
  th: 'ติดตาม',
  hi: 'सब्सक्राइब करें',
  bn: 'সাবস্ক্রাইব করুন',
};

/** The tables translate 打开 as opening a file; this switches the sync on. */
export const SYNC_VERB: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '打开',
  'zh-Hant': '開啟',
  en: 'Turn on sync',
  ja: '同期をオンにする',
  ko: '동기화 켜기',
  es: 'Activar sincronización',
  pt: 'Ativar sincronização',
  fr: 'Activer la synchro',
  de: 'Sync einschalten',
  it: 'Attiva sincronizzazione',
  ru: 'Включить синхронизацию',
  vi: 'Bật đồng bộ',
  th: 'เปิดการซิงก์',
  hi: 'सिंक चालू करें',
  bn: 'সিঙ্ক চালু করুন',
};

/** The tables translate 机翻 as the switch; this marks a text that a machine translated. */
export const MT_LABEL: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '机翻',
  'zh-Hant': '機翻',
  en: 'Auto-translated',
  ja: '機械翻訳',
  ko: '자동 번역',
  es: 'Traducido automáticamente',
  pt: 'Traduzido automaticamente',
  fr: 'Traduit automatiquement',
  de: 'Automatisch übersetzt',
  it: 'Tradotto automaticamente',
  ru: 'Машинный перевод',
  vi: 'Dịch tự động',
  th: 'แปลอัตโนมัติ',
  hi: 'स्वतः अनुवादित',
  bn: 'স্বয়ংক্রিয় অনুবাদ',
};

/** The tables translate 收藏 as the name of the saved items; this is the command. */
export const SAVE_VERB: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '收藏',
  'zh-Hant': '收藏',
  en: 'Save',
  ja: '保存',
  ko: '저장',
  es: 'Guardar',
  pt: 'Salvar',
  fr: 'Enregistrer',
  de: 'Speichern',
  it: 'Salva',
  ru: 'Сохранить',
  vi: 'Lưu',
  th: 'บันทึก',
  hi: 'सहेजें',
  bn: 'সংরক্ষণ',
};

/** The tables translate 跳过 as the command; this says what became of something. */
export const SKIPPED_LABEL: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '跳过',
  'zh-Hant': '跳過',
  en: 'Skipped',
  ja: 'スキップ',
  ko: '건너뜀',
  es: 'Omitidas',
  pt: 'Puladas',
  fr: 'Ignorées',
  de: 'Übersprungen',
  it: 'Saltate',
  ru: 'Пропущено',
  vi: 'Đã bỏ qua',
  th: 'ข้ามแล้ว',
  hi: 'छोड़ी गई',
  bn: 'বাদ দেওয়া',
};
