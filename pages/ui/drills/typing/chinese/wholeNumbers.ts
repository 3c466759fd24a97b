// How Chinese speakers read whole numbers, in pinyin without tones.
import { joinSyllables } from './pinyin';

/** More ways to read one expression than anybody needs. */
export const MOST_READINGS = 3000;
const MOST_DIGIT_READINGS = 256;
/** Longer rows of digits have one reading: with more, each would cost the page time. */
const MOST_DIGITS = 32;
/** Longer numbers are read digit by digit. */
const MOST_PLACES = 12;

const DIGITS = [
  ['ling'],
  ['yi', 'yao'],
  ['er', 'liang'],
  ['san'],
  ['si'],
  ['wu'],
  ['liu'],
  ['qi'],
  ['ba'],
  ['jiu'],
] as const;
const PLACES = ['', 'shi', 'bai', 'qian'] as const;
const GROUPS = ['', 'wan', 'yi'] as const;

const digitName = (digit: string): string => DIGITS[Number(digit)]?.[0] ?? '';

/** What speakers choose between. */
interface Manner {
  /** Where 2 is liang before a place: nowhere, in the first place, or in all. */
  readonly liang: 'never' | 'first' | 'always';
  /** Whether 1 is said before shi, at the beginning and inside. */
  readonly hasFirstYi: boolean;
  readonly hasInnerYi: boolean;
}

const MANNERS: readonly Manner[] = (['never', 'first', 'always'] as const).flatMap((liang) =>
  [false, true].flatMap((hasFirstYi) =>
    [true, false].map((hasInnerYi) => ({ liang, hasFirstYi, hasInnerYi })),
  ),
);

/** The digits of a number with their places: 1500 is yiqianwubai. */
function readPlaces(digits: string, { liang, hasFirstYi, hasInnerYi }: Manner): string {
  let [text, hasGap, isGroupSaid] = ['', false, false];
  for (const [index, digit] of [...digits].entries()) {
    const left = digits.length - 1 - index;
    const [place = '', group = ''] = [PLACES[left % 4], GROUPS[Math.floor(left / 4)]];
    const isFirst = text === '';
    if (digit === '0') hasGap = !isFirst;
    else {
      const isCounted = place ? place !== 'shi' : group !== '' && !isGroupSaid;
      const isLiang = isCounted && (liang === 'always' || (liang === 'first' && isFirst));
      const isBareTen = place === 'shi' && !(isFirst ? hasFirstYi : hasInnerYi);
      const name = digit === '2' && isLiang ? 'liang' : digitName(digit);
      text += (hasGap ? 'ling' : '') + (digit === '1' && isBareTen ? '' : name) + place;
      [hasGap, isGroupSaid] = [false, true];
    }
    if (left % 4 === 0 && isGroupSaid) {
      text += group;
      [hasGap, isGroupSaid] = [false, false];
    }
  }
  return text;
}

/** 1500 is also yiqianwu: what follows the last digit goes without saying. */
function readShortened(digits: string, manner: Manner): string | null {
  const [, start, last = '', zeros = ''] = digits.match(/^(\d*[1-9])([1-9])(0{1,3})$/) ?? [];
  if (!start) return null;
  return readPlaces(`${start}0${zeros}`, manner) + digitName(last);
}

/** A number by its places, as 1500 is read yiqianwubai. */
export function placeReadings(written: string): readonly string[] {
  const digits = written.replace(/^0+(?=\d)/, '');
  if (digits.length > MOST_PLACES) return [];
  if (digits.length === 1) return DIGITS[Number(digits)] ?? [];
  const readings = MANNERS.flatMap((manner) => {
    const short = readShortened(digits, manner);
    return [readPlaces(digits, manner), ...(short ? [short] : [])];
  });
  return [...new Set(readings)];
}

/** A number digit by digit, as those of telephones and years are read. */
export const digitReadings = (digits: string): readonly string[] =>
  digits.length > MOST_DIGITS
    ? [[...digits].map(digitName).join('')]
    : joinSyllables(
        [...digits].map((digit) => (digit === '1' ? ['yi', 'yao'] : [digitName(digit)])),
        MOST_DIGIT_READINGS,
      );

export const wholeReadings = (digits: string): readonly string[] => [
  ...new Set([...placeReadings(digits), ...digitReadings(digits), digits]),
];
