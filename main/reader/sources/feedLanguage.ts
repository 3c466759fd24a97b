import type { Feed } from '../../../src/reader/records';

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

const SAMPLE_TITLES = 8;

export const primaryLanguage = (tag: string | null | undefined): string | null =>
  tag?.trim().split(/[-_]/, 1)[0]?.toLowerCase() || null;

/** Enough of a feed to guess its language by. */
export const languageSample = ({ title, description, items }: Feed): string =>
  [title, description, ...items.slice(0, SAMPLE_TITLES).map((item) => item.title)].join('\n');

/** The name of a feed's language; null when it is the one studied, or unknown. */
export function otherLanguageName(language: string | null, study = 'ja'): string | null {
  if (!language || language === primaryLanguage(study)) return null;
  return NAMES[language] ?? language;
}
