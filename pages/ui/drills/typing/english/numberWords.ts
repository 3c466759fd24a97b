// How numbers are written out, without blanks.
export const SMALL = (
  'zero one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen ' +
  'sixteen seventeen eighteen nineteen'
).split(' ');
/**
 * Two dashes fill places 0 and 1, so that the index is the tens digit: TENS[4] is forty.
 */
export const TENS = '- - twenty thirty forty fifty sixty seventy eighty ninety'.split(' ');
/**
 * Largest first, because numberWords takes the first entry that fits.
 */
export const BIG = [
  { value: 1e9, word: 'billion' },
  { value: 1e6, word: 'million' },
  { value: 1e3, word: 'thousand' },
  { value: 100, word: 'hundred' },
];
export const TOO_BIG = 1e12;

/** "a hundred and five" is as good as "one hundred five". */
export function numberWords(value: number): readonly string[] {
  const big = BIG.find((each) => value >= each.value);
  if (big) {
    const count = Math.floor(value / big.value);
    // A single one may be said as "one", as "a" or not at all. So 1100 has three beginnings and
    // six rests (three ways for 100, each with and without "and"): eighteen spellings, from
    // onethousandonehundred to thousandandhundred.
    const counts = [...numberWords(count), ...(count === 1 ? ['a', ''] : [])];
    const rest = value % big.value;
    const rests = rest ? numberWords(rest).flatMap((words) => [words, `and${words}`]) : [''];
    return counts.flatMap((words) => rests.map((after) => words + big.word + after));
  }
  const small = SMALL[value];
  if (small) return [small];
  // Whole numbers from 20 to 99 are left here: 40 gives forty, 42 fortytwo.
  return [`${TENS[Math.floor(value / 10)]}${value % 10 ? SMALL[value % 10] : ''}`];
}

const ORDINALS: Readonly<Record<string, string>> = {
  one: 'first',
  two: 'second',
  three: 'third',
  five: 'fifth',
  eight: 'eighth',
  nine: 'ninth',
  twelve: 'twelfth',
};

/**
 * Just the last word changes: twentyone becomes twentyfirst, twenty twentieth. Where no other
 * branch fits, the bare `$` matches the empty end and "th" is added: fourth.
 */
export const ordinalOf = (words: string): string =>
  words.replace(/(?:one|two|three|five|eight|nine|twelve)$|y$|$/, (end) =>
    end === 'y' ? 'ieth' : (ORDINALS[end] ?? 'th'),
  );

export const pluralOf = (words: string): string =>
  `${words.replace(/y$/, 'ie').replace(/(?<=x)$/, 'e')}s`;

/**
 * The word boundary keeps "mar" from being found in "market"; the point behind it allows "Jan. 5".
 */
const MONTHS =
  '(?:jan(?:uary)?|feb(?:ruary)?|mar(?:ch)?|apr(?:il)?|may|june?|july?|aug(?:ust)?|sept?(?:ember)?|' +
  'oct(?:ober)?|nov(?:ember)?|dec(?:ember)?)\\b\\.?';
const BEHIND_MONTH = new RegExp(`\\b${MONTHS} (?:the )?$`, 'i');
const BEFORE_MONTH = new RegExp(`^ (?:of )?${MONTHS}`, 'i');

/** "May 5" and "5 May" name a day: it is "the fifth". */
export const isDay = (text: string, start: number, end: number): boolean =>
  BEHIND_MONTH.test(text.slice(0, start)) || BEFORE_MONTH.test(text.slice(end));
