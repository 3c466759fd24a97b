const NAMES: Readonly<Record<string, string>> = {
  ja: '日语',
  hi: '印地语',
  sv: '瑞典语',
  la: '拉丁语',
  en: '英语',
  zh: '中文',
  ko: '韩语',
  fr: '法语',
  de: '德语',
  es: '西班牙语',
  it: '意大利语',
  pt: '葡萄牙语',
  ru: '俄语',
  ar: '阿拉伯语',
  th: '泰语',
  vi: '越南语',
  id: '印尼语',
  nl: '荷兰语',
};

/** "zh" of "zh-Hans". */
export const primaryLanguage = (tag: string | null | undefined): string | null =>
  tag?.trim().split(/[-_]/, 1)[0]?.toLowerCase() || null;

/** What a feed's language is called; the tag itself where it has no name here. */
export const languageNameOf = (tag: string): string => NAMES[primaryLanguage(tag) ?? tag] ?? tag;
