// Finds what is written in digits, and all usual ways to say it.
import {
  combine,
  currencyReadings,
  MEASURE_NAMES,
  measureReadings,
  moneyReadings,
} from './amounts';
import { digitReadings, placeReadings, wholeReadings } from './wholeNumbers';

/** Something written in digits: a number, a date, a price. Places are in the searched text. */
export interface WrittenNumber {
  /**
   * The stretch from start up to, but not including, end covers a currency sign, minus and measure
   * too.
   */
  readonly start: number;
  readonly end: number;
  /** The number, where it stands alone without sign or measure. */
  readonly plain: string | null;
  readonly readings: readonly string[];
}

/**
 * Groups of three with commas are tried first, so 1,234 is one number but 12,34 is two. Several
 * points may follow, which lets 2024.5.1 through as one match for readJoined.
 */
const NUMBER = String.raw`(?:\d{1,3}(?:,\d{3})+|\d+)(?:\.\d+)*%?`;
const MEASURE = MEASURE_NAMES.join('|');
/** From one time or date to another, each stands for itself. */
const BEGIN_OF_SPAN = String.raw`${NUMBER}(?:[:/]${NUMBER})+(?=[~–—-]\d+[:/])`;
/**
 * The groups are currency, minus, joined numbers and measure. The span comes first among the
 * numbers, so 10:30-11:30 is matched as two times and the sign between them is left over. A minus
 * counts only where no letter, digit, point or comma stands before it.
 */
const WRITTEN_NUMBER = new RegExp(
  `(?:([¥$€£])\\s?)?((?<![a-z\\d.,])-)?(${BEGIN_OF_SPAN}|${NUMBER}(?:[:/~–—-]${NUMBER})*)` +
    `(?:\\s?(${MEASURE})(?![a-z\\d]))?`,
  'g',
);

const unique = (...lists: readonly (readonly string[])[]): readonly string[] => [
  ...new Set(lists.flat()),
];

function readPercent(written: string): readonly string[] {
  // The sign is already cut off here, so readNumber does not come back to this function.
  const share = readNumber(written);
  const whole = written === '100' ? ['baifenzhibai', 'baifenbai'] : [];
  return unique(combine(['baifenzhi', 'baifen', ''], share), whole);
}

function readNumber(written: string): readonly string[] {
  if (written.endsWith('%')) return readPercent(written.slice(0, -1));
  const [whole = '', ...fractions] = written.split('.');
  const digits = whole.replaceAll(',', '');
  if (fractions.length > 0) {
    const said = fractions.flatMap((fraction) => [['dian'], digitReadings(fraction)]);
    // Each point is said as dian, so 3.14 is sandianyisi; its digits alone, 314, are accepted too.
    return unique(combine(wholeReadings(digits), ...said), [written.replaceAll(/\D/g, '')]);
  }
  if (digits === whole) return wholeReadings(whole);
  // With commas, 1,234 is read as one number and also group by group, as 1 and then 234.
  return unique(wholeReadings(digits), combine(...whole.split(',').map(wholeReadings)));
}

/** Without the noughts in front, as in 09. */
const readPart = (digits: string) => wholeReadings(digits.replace(/^0+(?=\d)/, ''));

const isWithin = (digits: string | undefined, least: number, most: number): digits is string =>
  digits !== undefined && /^\d{1,2}$/.test(digits) && +digits >= least && +digits <= most;

const readYear = (year: string) => unique(digitReadings(year), placeReadings(year));
const isYear = (year: string) => /^(?:\d{2}|\d{4})$/.test(year);

function readDate(parts: readonly string[]): readonly string[] {
  // Reading from the back lets 5/1 and 2024/5/1 share one path: the day is last, the month before
  // it, and the year is undefined when there are two parts.
  const [day, month, year] = parts.toReversed();
  if (!isWithin(month, 1, 12) || !isWithin(day, 1, 31)) return [];
  const inYear = combine(readPart(month), ['yue'], readPart(day), ['ri', 'hao']);
  if (year === undefined) return inYear;
  return isYear(year) ? combine(readYear(year), ['nian'], inYear) : [];
}

const readMonthOfYear = ([year = '', month]: readonly string[]): readonly string[] =>
  /^\d{4}$/.test(year) && isWithin(month, 1, 12)
    ? combine(readYear(year), ['nian'], readPart(month), ['yue'])
    : [];

/**
 * Minutes with a name of their own. The '' for 0 lets 10:00 be just shidian.
 */
const QUARTERS: Readonly<Record<number, readonly string[]>> = {
  0: ['', 'zheng'],
  15: ['yike'],
  30: ['ban'],
  45: ['sanke'],
};

function readTime([hour, minute, second]: readonly string[]): readonly string[] {
  if (!isWithin(hour, 0, 24) || !isWithin(minute, 0, 59)) return [];
  // Afternoon hours are also said on the twelve-hour clock: 15 is shiwu or san.
  const hours = +hour > 12 ? unique(readPart(hour), readPart(`${+hour - 12}`)) : readPart(hour);
  // Minutes below 10 may take a ling, so 9:05 is jiudianlingwu or jiudianwu.
  const said = unique(readPart(minute), +minute < 10 ? combine(['ling'], readPart(minute)) : []);
  const minutes = unique(combine(said, ['fen', 'fenzhong', '']), QUARTERS[+minute] ?? []);
  // Missing seconds give '' and not an empty list, which would wipe out all readings of the time.
  const seconds = isWithin(second, 0, 59) ? combine(readPart(second), ['miao', '']) : [''];
  return combine(hours, ['dian', 'shi'], minutes, seconds);
}

/**
 * The first part gets '' in front, so the words stand only between parts.
 */
const between = (parts: readonly string[], words: readonly string[]): readonly string[] =>
  combine(...parts.flatMap((part, index) => [index > 0 ? words : [''], readNumber(part)]));

function readRange(parts: readonly string[]): readonly string[] {
  const isShare = parts.length === 2 && parts[1]?.endsWith('%') === true;
  const shares = parts.map((part) => readNumber(part.replace('%', '')));
  const [from = [], to = []] = shares;
  // For 10-20% the second list lets baifenzhi be said once for both numbers or again before the
  // second.
  return unique(
    between(parts, ['dao', 'zhi', '', 'jian']),
    isShare ? combine(['baifenzhi'], from, ['dao'], ['', 'baifenzhi'], to) : [],
  );
}

function readFraction(parts: readonly string[]): readonly string[] {
  const [above = '', below = ''] = parts;
  // The lower number is said first: 3/4 is sifenzhisan.
  return parts.length === 2 ? combine(readNumber(below), ['fenzhi'], readNumber(above)) : [];
}

/** Numbers that are joined by signs, or one alone. */
function readJoined(written: string): readonly string[] {
  const parts = written.split(/[:/~–—-]/);
  // 3:20 may be a time or a ratio, so both are offered; readTime gives nothing when the hour or
  // minute is out of range.
  if (written.includes(':')) return unique(readTime(parts), between(parts, ['bi', '']));
  if (written.includes('/')) {
    return unique(readFraction(parts), readDate(parts), between(parts, ['']));
  }
  if (parts.length > 1) return unique(readDateOrRange(parts));
  const dotted = written.split('.');
  return unique(dotted.length === 3 ? readDate(dotted) : [], readNumber(written));
}

const readDateOrRange = (parts: readonly string[]) =>
  unique(parts.length === 3 ? readDate(parts) : readMonthOfYear(parts), readRange(parts));

/** `text` has its letters, digits and signs in their plain forms. */
export function findWrittenNumbers(text: string): readonly WrittenNumber[] {
  return Array.from(text.matchAll(WRITTEN_NUMBER), (match): WrittenNumber => {
    const [all, currency, minus, written = '', measure] = match;
    const end = match.index + all.length;
    // The currency of ¥3万 comes after 万, which is typed for itself.
    const isCounted = /^[千万萬亿億]/.test(text.slice(end));
    let readings = readJoined(written);
    if (currency && !isCounted) {
      const isPlain = /^[\d,]+(?:\.\d+)?$/.test(written);
      readings = unique(
        combine(readings, currencyReadings(currency)),
        isPlain ? moneyReadings(written) : [],
      );
    }
    if (measure) readings = combine(readings, measureReadings(measure));
    // This comes after the measure and currency, so that fu or lingxia stands in front of
    // everything.
    if (minus) readings = combine(['fu', 'lingxia'], readings);
    // The plain letters and digits are added to the readings at the end, so a match has at least
    // one even when no reader understood it: "5 kg" may be typed 5kg.
    const asWritten = all.replaceAll(/[^a-z\d]/g, '');
    const isPlain = !currency && !minus && !measure && /^[\d,.]+$/.test(written);
    return {
      start: match.index,
      end,
      plain: isPlain ? written : null,
      readings: unique(readings, [asWritten]),
    };
  });
}
