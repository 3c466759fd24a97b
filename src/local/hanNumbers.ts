// no-i18n: read in names, not shown
const DIGITS = '一二三四五六七八九';

/** A pattern for Chinese numbers up to ninety-nine. */
export const HAN_NUMBER = `[${DIGITS}]?十[${DIGITS}]?|[${DIGITS}]`;

const digitOf = (sign: string) => DIGITS.indexOf(sign) + 1;

/** Reads 12, and 十二 as the same. */
export function numberOf(text: string): number {
  if (/^\d/.test(text)) return Number(text);
  if (!text.includes('十')) return digitOf(text);
  const [tens = '', ones = ''] = text.split('十');
  return (tens ? digitOf(tens) : 1) * 10 + (ones ? digitOf(ones) : 0);
}
