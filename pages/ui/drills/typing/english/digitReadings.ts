// How the digits of a text are said: 25, 1984, $5, May 5, 10:30.
import { isDay, numberWords, ordinalOf, pluralOf, TOO_BIG } from './numberWords';
import type { Reading } from './reading';

/** 1984 is also said in pairs, and a number of a room or telephone digit by digit. */
function digitReadings(digits: string, start: number): readonly Reading[] {
  // Readings of single digits and of pairs overlap, and a chain of them covers the number: 1984 as
  // 19 and 84, or 1900 as 19 and hundred. A pair that begins with 0 has no words of its own unless
  // it is 00, so 1905 goes on with oh and five.
  return [...digits].flatMap((digit, index) => {
    const at = start + index;
    const pair = digits.slice(index, index + 2);
    const pairWords =
      pair === '00' ? ['hundred'] : /^[1-9]\d$/.test(pair) ? numberWords(+pair) : [];
    const words = digit === '0' ? ['zero', 'oh', 'o'] : numberWords(+digit);
    return [
      ...words.map((keys) => ({ start: at, end: at + 1, keys })),
      ...pairWords.map((keys) => ({ start: at, end: at + 2, keys })),
    ];
  });
}

const MONEY: Readonly<Record<string, string>> = { $: 'dollar', '£': 'pound', '€': 'euro' };

/** The fifth: "May fifth", "May the fifth", "the fifth of May". */
const daysOf = (ordinal: string): readonly string[] =>
  ['', 'the'].flatMap((article) => [article + ordinal, `${article + ordinal}of`]);

export function numberReadings(text: string, written: string, start: number): readonly Reading[] {
  const end = start + written.length;
  const digits = written.replaceAll(',', '');
  // Numbers with a leading 0 are not read as a whole.
  const whole = +digits < TOO_BIG && !/^0./.test(digits) ? numberWords(+digits) : [];
  const readings = [
    ...whole.map((keys) => ({ start, end, keys })),
    ...(digits === written ? digitReadings(digits, start) : []),
  ];
  const [suffix = ''] = /^(?:st|nd|rd|th|['’]?s)\b|^%/i.exec(text.slice(end)) ?? [];
  const money = MONEY[text[start - 1] ?? ''];
  // True for digits behind a decimal point, as the 5 of 3.5.
  const isFraction = /\d\.$/.test(text.slice(0, start));

  function withEndings(reading: Reading): readonly Reading[] {
    // Endings belong to the last digits only, so the 19 of 1980s stays as it is while the 80 can
    // take the plural.
    if (reading.end < end) return [reading];
    const { keys } = reading;
    const all = [reading];
    // The sign stands before the number but is said after it: $5 is fivedollars, and only a plain
    // 1 takes the singular.
    if (money) all.push({ ...reading, keys: `${keys}${money}${digits === '1' ? '' : 's'}` });
    if (suffix === '%') all.push({ ...reading, keys: `${keys}percent` });
    else if (suffix) {
      const say = /s$/i.test(suffix) ? pluralOf : ordinalOf;
      // The spoken form already holds the suffix, so the reading ends behind it.
      all.push({ ...reading, end: end + suffix.length, keys: say(keys) });
    }
    return all;
  }
  const ended = readings.flatMap(withEndings);
  // Only readings that begin at the first decimal digit get point in front, so it is said once.
  const afterPoint = ended.filter((reading) => isFraction && reading.start === start);
  const behind = end + suffix.length;
  // The bare digits are kept for days too and reach past the suffix, so May 5th may be typed with
  // just 5.
  const days = isDay(text, start, behind)
    ? [digits, ...whole.flatMap((words) => daysOf(ordinalOf(words)))]
    : [];
  return [
    ...ended,
    ...afterPoint.map((each) => ({ ...each, keys: `point${each.keys}` })),
    ...days.map((keys) => ({ start, end: behind, keys })),
  ];
}

/** 10:00 is ten o'clock, and 9:45 a quarter to ten. */
function clockWords(hour: number, minute: number): readonly string[] {
  // Both 0 and 12 become 12, and 15 becomes 3.
  const hours = (value: number) => numberWords(value % 12 || 12);
  if (minute === 0) {
    return [...hours(hour), ...numberWords(hour)].flatMap((words) => [words, `${words}oclock`]);
  }
  if (minute === 30) return hours(hour).map((words) => `halfpast${words}`);
  // Past the half hour, the minutes count towards the next hour: 9:45 has 60 - 45 = 15 left, which
  // gives aquartertoten. At 23:45 the next hour is 24, which hours turns into 12.
  const isTo = minute > 30;
  const minutes = isTo ? 60 - minute : minute;
  const counts =
    minutes === 15
      ? ['quarter', 'aquarter']
      : numberWords(minutes).flatMap((words) => [words, `${words}minutes`]);
  return hours(hour + Number(isTo)).flatMap((words) =>
    counts.flatMap((count) =>
      (isTo ? ['to'] : ['past', 'after']).map((side) => count + side + words),
    ),
  );
}

/**
 * The checks on both sides keep out parts of longer rows such as 10:30:15.
 */
export const clockReadings = (text: string): readonly Reading[] =>
  [...text.matchAll(/(?<![\d:])([01]?\d|2[0-3]):([0-5]\d)(?![\d:])/g)].flatMap(
    ({ 0: { length }, 1: hour, 2: minute, index }) =>
      clockWords(Number(hour), Number(minute)).map((keys) => ({
        start: index,
        end: index + length,
        keys,
      })),
  );
