// The numbers that a text writes out, for those who type digits: "twenty-one" as 21.
import { BIG, isDay, ordinalOf, pluralOf, SMALL, TENS } from './numberWords';
import type { Reading } from './reading';

interface Written {
  readonly text: string;
  readonly start: number;
  readonly end: number;
}

const VALUES = new Map([
  ...SMALL.map((word, value): [string, number] => [word, value]),
  ...TENS.slice(2).map((word, tens): [string, number] => [word, (tens + 2) * 10]),
]);
const ORDINALS = new Map([...VALUES].map(([word, value]) => [ordinalOf(word), value]));
/** The eighties: the 80s. */
const DECADES = new Map(TENS.map((word, tens) => [pluralOf(word), `${tens}0s`]));
const SIZES = new Map(BIG.map(({ word, value }) => [word, value]));

interface Found {
  readonly value: number;
  /** How many words write it. */
  readonly count: number;
  readonly isOrdinal: boolean;
}

/** The number that begins with the first word; 0 words where none does. */
function readNumber(words: readonly Written[]): Found {
  let [total, group, count] = [0, 0, 0];
  /** What is added next has to be smaller: behind twenty a unit, and nothing behind that. */
  let room = Number.POSITIVE_INFINITY;
  for (const [at, { text }] of words.entries()) {
    const next = words[at + 1]?.text ?? '';
    const ordinal = ORDINALS.get(text);
    const value = VALUES.get(text) ?? ordinal;
    const size = SIZES.get(text);
    if (value !== undefined && value < room) {
      group += value;
      room = value < 20 ? 0 : 10;
      count = at + 1;
      if (ordinal !== undefined) return { value: total + group, count, isOrdinal: true };
    } else if (size === 100 && group > 0 && group < 100) {
      group *= 100;
      room = 100;
      count = at + 1;
    } else if (size && size > 100 && group > 0) {
      total += group * size;
      group = 0;
      room = 1000;
      count = at + 1;
    } else if (text === 'a' && at === 0 && SIZES.has(next)) {
      group = 1;
    } else if (text !== 'and' || room < 100 || !VALUES.has(next)) break;
  }
  return { value: total + group, count, isOrdinal: false };
}

const endingOf = (value: number): string =>
  value % 100 > 10 && value % 100 < 14 ? 'th' : (['th', 'st', 'nd', 'rd'][value % 10] ?? 'th');

/** "Ten o'clock" is 10:00, "ten percent" 10%, and of the marks no key is asked. */
const BEHIND: readonly (readonly [written: RegExp, digits: readonly string[]])[] = [
  [/^ o['’]clock\b/i, ['', '00']],
  [/^ (?:per ?cent|dollars?|pounds?|euros?)\b/i, ['']],
];

/** How the number from `start` to `end` is typed in digits. */
function digitsOf(text: string, start: number, end: number, found: Found): readonly Reading[] {
  const { value, isOrdinal } = found;
  if (isOrdinal) {
    const short = isDay(text, start, end) ? [`${value}`] : [];
    return [value + endingOf(value), ...short].map((keys) => ({ start, end, keys }));
  }
  // Three million: 3 million.
  const [last = ''] = /\p{L}+$/u.exec(text.slice(start, end).toLowerCase()) ?? [];
  const size = SIZES.get(last) ?? 0;
  const short = size > 100 ? [`${value / size}${last}`] : [];
  return [
    ...[`${value}`, ...short].map((keys) => ({ start, end, keys })),
    ...BEHIND.flatMap(([written, digits]) => {
      const [behind = ''] = written.exec(text.slice(end)) ?? [];
      return behind
        ? digits.map((more) => ({ start, end: end + behind.length, keys: value + more }))
        : [];
    }),
  ];
}

export function writtenNumberReadings(text: string): readonly Reading[] {
  const words = Array.from(text.matchAll(/\p{L}+/gu), ({ 0: word, index }) => ({
    text: word.toLowerCase(),
    start: index,
    end: index + word.length,
  }));
  const readings: Reading[] = [];
  for (let at = 0; at < words.length; at++) {
    const near = words.slice(at);
    const { text: word = '', start = 0, end = 0 } = near[0] ?? {};
    const decade = DECADES.get(word);
    if (decade) readings.push({ start, end, keys: decade });
    const last = near.findIndex(
      (each, place) => !/^[ -]$/.test(text.slice(each.end, near[place + 1]?.start)),
    );
    const found = readNumber(near.slice(0, last + 1));
    if (found.count === 0) continue;
    readings.push(...digitsOf(text, start, near[found.count - 1]?.end ?? end, found));
    at += found.count - 1;
  }
  return readings;
}
