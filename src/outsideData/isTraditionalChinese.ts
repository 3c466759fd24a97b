const TRADITIONAL = ['hant', 'tw', 'hk', 'mo'];

/** Whether the code of a language means Chinese in Traditional characters: "zh-Hant", "zh_TW". */
export function isTraditionalChinese(code: string): boolean {
  const [language = '', ...rest] = code.trim().toLowerCase().split(/[-_]/);
  return (
    /^zho?$/.test(language) &&
    !rest.includes('hans') &&
    rest.some((part) => TRADITIONAL.includes(part))
  );
}
