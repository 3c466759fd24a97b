// Whole numbers as Japanese text writes and reads them.

const KANJI_DIGITS = '〇一二三四五六七八九';
const KANJI_UNITS: Readonly<Record<string, number>> = { 十: 10, 百: 100, 千: 1000, 万: 10_000 };

const ONES = ['', 'いち', 'に', 'さん', 'よん', 'ご', 'ろく', 'なな', 'はち', 'きゅう'];
const HUNDREDS = [
  '',
  'ひゃく',
  'にひゃく',
  'さんびゃく',
  'よんひゃく',
  'ごひゃく',
  'ろっぴゃく',
  'ななひゃく',
  'はっぴゃく',
  'きゅうひゃく',
];
const THOUSANDS = [
  '',
  'せん',
  'にせん',
  'さんぜん',
  'よんせん',
  'ごせん',
  'ろくせん',
  'ななせん',
  'はっせん',
  'きゅうせん',
];

/** Digits, also in groups: 2026, １２, 2,480. */
export const isDigitText = (text: string) =>
  /^([0-9０-９]+|[0-9０-９]{1,3}([,，][0-9０-９]{3})+)$/.test(text);

const digitValue = (text: string) =>
  Number(
    text
      .replace(/[,，]/g, '')
      .replace(/[０-９]/g, (digit) => String.fromCharCode(digit.charCodeAt(0) - 0xfee0)),
  );

function kanjiDigit(text: string): number | undefined {
  if (text === '零') return 0;
  const digit = text.length === 1 ? KANJI_DIGITS.indexOf(text) : -1;
  return digit < 0 ? undefined : digit;
}

/** The number that some neighbouring words spell: ['三', '百'] is 300, ['1', '2'] is 12. */
export function parseNumber(surfaces: readonly string[]): number | undefined {
  let tenThousands = 0;
  let sum = 0;
  let current = 0;
  let afterDigit = false;
  for (const surface of surfaces) {
    const unit = KANJI_UNITS[surface];
    const digit = isDigitText(surface) ? digitValue(surface) : kanjiDigit(surface);
    if (digit !== undefined) {
      current = afterDigit ? current * 10 ** surface.length + digit : digit;
    } else if (unit === 10_000) {
      tenThousands += (sum + current || 1) * unit;
      sum = 0;
      current = 0;
    } else if (unit !== undefined) {
      sum += (current || 1) * unit;
      current = 0;
    } else {
      return undefined;
    }
    afterDigit = digit !== undefined;
  }
  return tenThousands + sum + current;
}

/** The reading in pieces, or nothing where there is none: 12,345 is いちまん にせん さんびゃく … */
export function numberReading(value: number): readonly string[] | undefined {
  if (!(value >= 1 && value < 100_000_000)) return undefined;
  const piecesOf = (group: number) => {
    const tens = Math.floor(group / 10) % 10;
    return [
      THOUSANDS[Math.floor(group / 1000)],
      HUNDREDS[Math.floor(group / 100) % 10],
      tens === 0 ? '' : `${tens === 1 ? '' : ONES[tens]}じゅう`,
      ONES[group % 10],
    ].filter((piece): piece is string => Boolean(piece));
  };
  const tenThousands = piecesOf(Math.floor(value / 10_000));
  const last = tenThousands.pop();
  return [...tenThousands, ...(last ? [`${last}まん`] : []), ...piecesOf(value % 10_000)];
}

const digitByDigit = (text: string) =>
  Array.from(text, (digit) => ONES[digitValue(digit)] || 'ぜろ').join('');

/** A number in digits with a zero in front, 007 or 090, is read digit by digit. */
export const leadingZeroReading = (text: string): string | undefined =>
  /^[0０]./.test(text) ? digitByDigit(text) : undefined;

/** 3.14 さんてんいちよん: the digits behind the point are read one by one. */
export function decimalReading(whole: string, fraction: string): string | undefined {
  const value = digitValue(whole);
  const begin = value === 0 ? 'れい' : numberReading(value)?.join('');
  // 1.5 いってんご, 8.5 はってんご, 10.5 じゅってんご
  return (
    begin && `${begin.replace(/(?<=い|は)ち$|(?<=じゅ)う$/, 'っ')}てん${digitByDigit(fraction)}`
  );
}

export type CounterValue = number | '何';

/** What decides the sound of a counter: the number's last digit that is not zero, in its place. */
export function counterValue(
  surfaces: readonly string[],
  value: number | undefined,
): CounterValue | undefined {
  const last = surfaces.at(-1) ?? '';
  if (last === '何') return '何';
  if (!isDigitText(last)) return KANJI_UNITS[last] ?? kanjiDigit(last);
  if (!value) return undefined;
  if (value % 10 !== 0) return value % 10;
  return [10, 100, 1000].find((place) => value % (place * 10) !== 0) ?? 10_000;
}
