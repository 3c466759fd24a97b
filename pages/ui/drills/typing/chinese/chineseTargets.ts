/*
 * Turns Chinese text into a typing target that accepts pinyin, the characters themselves, digits
 * and many spoken forms of numbers. The graphemes of all blocks are folded to plain signs,
 * searched for written numbers and cut into one flat row of units, while a parallel list leads
 * each character back to its unit. Each unit then gets edges, which are key strings that lead to a
 * later unit, and the key matcher works on this graph. An edge can pass more than one unit, as for
 * 3.5元 or a run of numerals. Positions in the graph are unit indexes, so the row must not change
 * once the edges are built.
 */
import type { RubyBlock } from '../../../../../src/text/words';
import type { TargetGroup } from '../../../stores/study';
import { createKeyMatcher, type KeyEdge, type KeyPlace } from '../keyMatcher';
import { foldToAscii } from '../letterKeys';
import { graphemesOf } from '../letterTargets';
import { type DirectTarget, directTarget, spellingsHint } from '../typingTarget';
import { combine, decimalUnitReadings, metreReadings, moneyReadings } from './amounts';
import { findWrittenNumbers, type WrittenNumber } from './numberReadings';
import { chineseNumeralValue, isChineseNumeral } from './numeralValue';
import { pinyinOf, pinyinUVariants } from './pinyin';

interface Unit {
  readonly kind: 'han' | 'number' | 'other';
  readonly text: string;
  readonly spellings: readonly string[];
  /** A number without sign or measure. */
  readonly plain?: string | null;
  /** What stands between this unit and the one before. */
  readonly before: string;
}

const SIGNS: Readonly<Record<string, string>> = Object.fromEntries(
  [
    ...['％%', '．.', '，,', '：:', '～~', '〜~', '∼~', '‐-', '‑-', '‒-', '−-', '－-', '―—', '／/'],
    ...['￥¥', '＄$', '￡£', '＋+', '＝=', '＊*', '✕×'],
  ].map((pair) => [pair.charAt(0), pair.charAt(1)]),
);

/** Signs, letters and digits in their plain forms, as numbers are looked for. */
const foldForMatching = (grapheme: string): string =>
  SIGNS[grapheme] ?? (/[\p{L}\p{N}℃℉]/u.test(grapheme) ? foldToAscii(grapheme) : grapheme);

const OPERATORS: Readonly<Record<string, readonly string[]>> = {
  '+': ['jia'],
  '×': ['cheng', 'chengyi'],
  '*': ['cheng', 'chengyi'],
  '÷': ['chuyi', 'chu'],
  '=': ['dengyu', 'deng'],
  '-': ['dao', 'zhi', 'jian'],
  '–': ['dao', 'zhi', 'jian'],
  '—': ['dao', 'zhi', 'jian'],
  '~': ['dao', 'zhi', 'jian'],
};

/**
 * Below this limit a double holds each whole number exactly and prints it in plain digits.
 */
const BIGGEST_NUMERAL = 1e15;

/** What is said after a number in place of what is written. */
const SPOKEN_UNITS: Readonly<Record<string, readonly string[]>> = {
  日: ['hao'],
  元: ['kuai'],
  圆: ['kuai'],
  圓: ['kuai'],
  角: ['mao'],
};

/** How a number is read together with the character after it. */
const JOINED_READINGS: Readonly<Record<string, (written: string) => readonly string[]>> = {
  元: moneyReadings,
  块: moneyReadings,
  塊: moneyReadings,
  米: metreReadings,
  千: (written) => decimalUnitReadings(written, 'qian'),
  万: (written) => decimalUnitReadings(written, 'wan'),
  萬: (written) => decimalUnitReadings(written, 'wan'),
  亿: (written) => decimalUnitReadings(written, 'yi'),
  億: (written) => decimalUnitReadings(written, 'yi'),
};

/** The units of a line, and to which of them each of its characters belongs; -1 for none. */
function cutIntoUnits(characters: readonly string[]) {
  const folded = characters.map(foldForMatching);
  const line = folded.join('');
  const numbers = findWrittenNumbers(line);
  const units: Unit[] = [];
  let [before, at] = ['', 0];

  const unitOf = characters.map((character, index) => {
    const text = folded[index] ?? '';
    // Numbers report their places in the folded line, so the position adds up folded lengths; the
    // index of the character may differ from it.
    const start = at;
    at += text.length;
    const number = numbers.find((each) => each.start <= start && start < each.end);
    // Only the first character of a number opens a unit. The others belong to that same unit, so
    // 1500 is four characters with one index.
    if (number && number.start < start) return units.length - 1;
    const unit = number
      ? numberUnit(line.slice(number.start, number.end), number)
      : characterUnit(character, text);
    if (unit) {
      units.push({ ...unit, before });
      before = '';
      return units.length - 1;
    }
    // What can't be typed is kept for the next unit. In "3 + 5" the unit of 5 gets " + " as its
    // before, from which edgesOf reads the operator.
    before += text;
    return -1;
  });
  return { units, unitOf };
}

const numberUnit = (text: string, { readings, plain }: WrittenNumber) =>
  ({ kind: 'number', text, spellings: readings, plain }) as const;

function characterUnit(character: string, folded: string): Omit<Unit, 'before'> | null {
  const readings = pinyinOf(character);
  if (readings.length > 0) {
    // The character itself comes first among the spellings, so text from an input method matches
    // as well as pinyin.
    const spellings = [character, ...readings.flatMap(pinyinUVariants)];
    return { kind: 'han', text: character, spellings };
  }
  // Punctuation, spaces and other signs end here and become no unit.
  if (!/^[a-z\d]+$/.test(folded)) return null;
  return { kind: 'other', text: character, spellings: [character.toLowerCase(), folded] };
}

const isNumeral = ({ kind, text }: Unit) => kind === 'han' && isChineseNumeral(text);

/** What else a character may be typed as where it stands. */
function otherSpellings(units: readonly Unit[], index: number): readonly string[] {
  const unit = units[index];
  const previous = units[index - 1];
  if (unit?.kind !== 'han') return [];
  if (isNumeral(unit)) {
    const value = chineseNumeralValue(unit.text);
    // A single numeral may be typed as its digit, 三 as 3. Values from 10 on are left to
    // numeralEdge.
    return value !== null && value < 10 ? [`${value}`] : [];
  }
  if (!previous) return [];
  if (unit.text === '儿' || unit.text === '兒') return ['r'];
  // This is asked before the weekday, so 日 after a numeral is hao and only 日 after a word for week
  // is tian.
  const isCounted = previous.kind === 'number' || isNumeral(previous);
  if (isCounted) return SPOKEN_UNITS[unit.text] ?? [];
  // Two units are joined because 星期 is two characters, while 周 needs only the last of them.
  const week = `${units[index - 2]?.text ?? ''}${previous.text}`;
  return unit.text === '日' && /(?:星期|礼拜|禮拜|周|週)$/.test(week) ? ['tian'] : [];
}

/** Numerals that begin here, as digits. */
function numeralEdge(units: readonly Unit[], index: number): readonly KeyEdge[] {
  // True for a later unit with something standing before it. Such a unit ends the run, so 三、四 does
  // not become 34.
  const isInside = (at: number) => at > index && units[at]?.before !== '';
  const previous = units[index - 1];
  // Only the first numeral of a run gets an edge. Otherwise 二十三 could be typed as er and then 13.
  if (previous && isNumeral(previous) && units[index]?.before === '') return [];
  let to = index;
  for (let unit = units[to]; unit && isNumeral(unit) && !isInside(to); unit = units[to]) to++;
  const numerals = units
    .slice(index, to)
    .map(({ text }) => text)
    .join('');
  // Single numerals have their digit from otherSpellings; 十 is the exception, since its 10 is made
  // here.
  if (numerals.length < 2 && numerals !== '十') return [];
  const value = chineseNumeralValue(numerals);
  return value !== null && value < BIGGEST_NUMERAL ? [{ to, keys: `${value}` }] : [];
}

function edgesOf(units: readonly Unit[], index: number): readonly KeyEdge[] {
  const { spellings = [], plain, before = '' } = units[index] ?? {};
  const own = [...new Set([...spellings, ...otherSpellings(units, index)])];
  // The operator can be said or left out: 5 after a plus sign takes both jiawu and wu. A sign
  // before the very first unit is not read.
  const operators = (index > 0 && OPERATORS[before.trim()]) || [];
  const next = units[index + 1];
  // Number and unit are read as one only when they touch and the number has no sign or measure.
  // For 3.5元 the edge sankuaiwu then leads past both, hence index + 2 below.
  const joined = (plain && next?.before === '' && JOINED_READINGS[next.text]?.(plain)) || [];
  return [
    ...[...own, ...combine(operators, operators.length > 0 ? own : [])].map((keys) => ({
      to: index + 1,
      keys,
    })),
    ...joined.map((keys) => ({ to: index + 2, keys })),
    ...numeralEdge(units, index),
  ];
}

/** Chinese is typed by its sounds, with the digits of the tones or without them. */
export function buildChineseTargets(blocks: readonly RubyBlock[]): DirectTarget {
  const texts = blocks.map(({ top }) => graphemesOf(top.replaceAll('\n', ' ')));
  const { units, unitOf } = cutIntoUnits(texts.flat());
  let at = 0;
  const groups = texts.flatMap((characters, block): TargetGroup[] => {
    const chars = characters.map((ch) => {
      // The counter runs on through all blocks, because unitOf was built from their flat text.
      const unit = unitOf[at++] ?? -1;
      return { ch, typable: unit >= 0, unit };
    });
    const kind = blocks[block]?.kind ?? 'word';
    return chars.length > 0 ? [{ chars, hint: null, underline: false, block, kind }] : [];
  });

  /** A tone may follow each sound, and the r that ends many words in the north. */
  function isFree(key: string, { node }: KeyPlace): boolean {
    // A node counts the units already passed, so node - 1 is the unit just typed. At node 0 there
    // is none, and no key is free.
    const kind = units[node - 1]?.kind;
    return (
      (/^[0-5]$/.test(key) && (kind === 'han' || kind === 'number')) ||
      (key === 'r' && kind === 'han')
    );
  }

  function hintOf(index: number): string | undefined {
    const { kind, text = '', spellings = [] } = units[index] ?? {};
    // The spellings of a character begin with the character itself, which a hint must not give
    // away, so its readings are looked up again.
    const readings = kind === 'han' ? pinyinOf(text) : spellings;
    return spellingsHint(readings.map((each) => each.replace(/^([nl])v/, '$1ü')));
  }

  const edges = units.map((_, index) => edgesOf(units, index));
  return directTarget({
    groups,
    units: units.map(({ text }) => text),
    matcher: createKeyMatcher(edges, units.length, { free: isFree }),
    hintOf,
  });
}
