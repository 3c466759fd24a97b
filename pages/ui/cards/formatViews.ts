import { isForeignUi, type UiLang, uiLang, uiLocale } from '../../../src/i18n';

const WRITTEN: Readonly<Partial<Record<UiLang, (count: string) => string>>> = {
  // no-i18n: only shown in Japanese
  ja: (count) => `${count}回視聴`,
  ko: (count) => `조회수 ${count}회`,
  es: (count) => `${count} visualizaciones`,
  pt: (count) => `${count} visualizações`,
  fr: (count) => `${count} vues`,
  de: (count) => `${count} Aufrufe`,
};

const inUnits = (count: number, unit: number) => (count / unit).toFixed(1).replace(/\.0$/, '');

/** How often a video was seen, in the interface language. */
export function formatViews(count: number): string {
  if (isForeignUi()) {
    const short = new Intl.NumberFormat(uiLocale(), {
      notation: 'compact',
      maximumFractionDigits: 1,
    }).format(count);
    return WRITTEN[uiLang()]?.(short) ?? `${short} views`;
  }
  // no-i18n: only shown in Chinese
  if (count >= 100_000_000) return `${inUnits(count, 100_000_000)} 亿次播放`;
  // no-i18n: only shown in Chinese
  if (count >= 10_000) return `${inUnits(count, 10_000)} 万次播放`;
  // no-i18n: only shown in Chinese
  return `${count} 次播放`;
}
