import { lazy } from '../state/lazy';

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

/** Feeds write languages as names, too, or take the country's code. */
const codesByName = lazy(
  () =>
    new Map([
      ['jp', 'ja'],
      ...Object.keys(NAMES).flatMap((code) =>
        ['en', code].map((inside) => {
          const named = new Intl.DisplayNames(inside, { type: 'language' }).of(code);
          return [named?.toLowerCase() ?? code, code] as const;
        }),
      ),
    ]),
);

/** "ja" of "jpn". */
function shortCode(code: string): string {
  try {
    return new Intl.Locale(code).language;
  } catch {
    return code;
  }
}

/** "zh" of "zh-Hans". */
export function primaryLanguage(tag: string | null | undefined): string | null {
  const written = tag?.trim().split(/[-_]/, 1)[0]?.toLowerCase();
  return written ? (codesByName().get(written) ?? shortCode(written)) : null;
}

/** A feed's language as everybody writes it: "ja-JP" for "jpn-JP". */
export function languageTag(written: string): string {
  const code = primaryLanguage(written);
  return code
    ? written.trim().replace(/^[^-_]+/, (first) => (first.toLowerCase() === code ? first : code))
    : written;
}

/** What a feed's language is called; the tag itself where it has no name here. */
export const languageNameOf = (tag: string): string => NAMES[primaryLanguage(tag) ?? tag] ?? tag;
