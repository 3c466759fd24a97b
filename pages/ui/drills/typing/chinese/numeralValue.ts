// no-i18n: characters that are looked for
const DIGITS = '〇一二三四五六七八九';
// no-i18n: the same
const SAME_DIGITS: Readonly<Record<string, string>> = { 零: '〇', 两: '二', 兩: '二' };
const PLACES: Readonly<Record<string, number>> = { 十: 10, 百: 100, 千: 1000 };
const GROUPS: Readonly<Record<string, number>> = { 万: 1e4, 萬: 1e4, 亿: 1e8, 億: 1e8 };

const digitOf = (character: string): number => DIGITS.indexOf(SAME_DIGITS[character] ?? character);

export const isChineseNumeral = (character: string): boolean =>
  digitOf(character) >= 0 || character in PLACES || character in GROUPS;

/** The number that Chinese numerals write; null when they write none. */
export function chineseNumeralValue(numerals: string): number | null {
  const characters = [...numerals];
  if (characters.every((character) => digitOf(character) >= 0)) {
    // A row of digits alone is read by position, so 二〇二四 is 2024. The empty string also gets here
    // and gives null.
    return numerals ? Number(characters.map(digitOf).join('')) : null;
  }
  let [total, group, digit, lastPlace] = [0, 0, -1, 0];
  for (const [index, character] of characters.entries()) {
    const [place, groupSize] = [PLACES[character], GROUPS[character]];
    if (place) {
      // A place needs a digit before it, except 十 at the beginning, as in 十五, or any place right
      // after 零.
      if (digit < 0 && (place !== 10 || index > 0) && characters[index - 1] !== '零') return null;
      group += (digit < 0 ? 1 : digit) * place;
      [digit, lastPlace] = [-1, place];
    } else if (groupSize) {
      const count = group + Math.max(digit, 0);
      if (count === 0) return null;
      // 亿 multiplies the 万 before it as well: 一万二千亿 is (10000 + 2000) × 1e8.
      total = groupSize === 1e8 ? (total + count) * groupSize : total + count * groupSize;
      [group, digit, lastPlace] = [0, -1, groupSize];
    } else {
      // Two digits in a row next to places, as in 二三十, are no single number.
      if (digit > 0) return null;
      digit = digitOf(character);
      // 零 sets lastPlace to 1, which keeps 一百零五 at 105 where 一百五 becomes 150.
      if (digit === 0) [digit, lastPlace] = [-1, 1];
    }
  }
  // 一百五 is 150.
  const isShort = digit > 0 && lastPlace >= 100;
  // For 一百五 this adds 5 × 100 / 10 to the 100.
  return total + group + Math.max(digit, 0) * (isShort ? lastPlace / 10 : 1);
}
