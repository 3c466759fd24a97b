const UNSPACED: ReadonlySet<string> = new Set([
  ...['ja', 'zh', 'yue', 'th', 'lo', 'my'],
  ...['japanese', 'chinese', 'cantonese', 'thai', 'lao', 'burmese', 'myanmar'],
]);

/** The language of a code such as "zh-Hant"; Japanese for an empty one. */
export const baseLang = (code: string): string =>
  code.trim().toLowerCase().split(/[-_]/, 1)[0] || 'ja';

/** Whether the language writes spaces between words. */
export const writesSpaces = (language: string): boolean => !UNSPACED.has(baseLang(language));
