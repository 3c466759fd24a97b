// Who writes English down by ear may write out what the subtitle writes short: 25, Mr.

/** How a piece of a text is said, without blanks. */
export interface Reading {
  /**
   * Places in the text that was given to englishReadings. The end is exclusive, so a reading that
   * ends at 4 can be followed by one that starts at 4.
   */
  readonly start: number;
  readonly end: number;
  readonly keys: string;
}

const SMALL = (
  'zero one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen ' +
  'sixteen seventeen eighteen nineteen'
).split(' ');
const TENS = '- - twenty thirty forty fifty sixty seventy eighty ninety'.split(' ');
const BIG = [
  { value: 1e9, word: 'billion' },
  { value: 1e6, word: 'million' },
  { value: 1e3, word: 'thousand' },
  { value: 100, word: 'hundred' },
];
/**
 * From here on a number gets no words as a whole, only those of its digits, and with commas in it
 * none at all.
 */
const TOO_BIG = 1e12;

/** "a hundred and five" is as good as "one hundred five". */
function numberWords(value: number): readonly string[] {
  const big = BIG.find((each) => value >= each.value);
  if (big) {
    const count = Math.floor(value / big.value);
    const counts = [...numberWords(count), ...(count === 1 ? ['a', ''] : [])];
    const rest = value % big.value;
    // Without a rest the only ending is the empty one; asking numberWords(0) would make 100
    // "onehundredzero".
    const rests = rest ? numberWords(rest).flatMap((words) => [words, `and${words}`]) : [''];
    return counts.flatMap((words) => rests.map((after) => words + big.word + after));
  }
  const small = SMALL[value];
  if (small) return [small];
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

const ordinalOf = (words: string): string =>
  words.replace(/(?:one|two|three|five|eight|nine|twelve)$|y$|$/, (end) =>
    end === 'y' ? 'ieth' : (ORDINALS[end] ?? 'th'),
  );

const pluralOf = (words: string): string => `${words.replace(/y$/, 'ie').replace(/(?<=x)$/, 'e')}s`;

/** 1984 is also said in pairs, and a number of a room or telephone digit by digit. */
function digitReadings(digits: string, start: number): readonly Reading[] {
  // The readings overlap on purpose, each with its own range. In 1984 there are words for 19, 98
  // and 84 beside the single digits, so nineteen and eightyfour meet at the middle. A pair that
  // begins with 0 has no words of its own, except 00: 1900 is nineteen and hundred.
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

function numberReadings(text: string, written: string, start: number): readonly Reading[] {
  const end = start + written.length;
  const digits = written.replaceAll(',', '');
  // A leading zero, as in 007, is read digit by digit only; a lone 0 still passes and is "zero".
  const whole = +digits < TOO_BIG && !/^0./.test(digits) ? numberWords(+digits) : [];
  const readings = [
    ...whole.map((keys) => ({ start, end, keys })),
    ...(digits === written ? digitReadings(digits, start) : []),
  ];
  const [suffix = ''] = /^(?:st|nd|rd|th|['’]?s)\b|^%/i.exec(text.slice(end)) ?? [];
  const isMoney = text[start - 1] === '$';
  const isFraction = /\d\.$/.test(text.slice(0, start));

  function withEndings(reading: Reading): readonly Reading[] {
    // An ending is said after the last digit, so a reading that stops earlier stays as it is. The
    // others keep their plain form too, and the forms with an ending are added to it.
    if (reading.end < end) return [reading];
    const { keys } = reading;
    const all = [reading];
    if (isMoney) all.push({ ...reading, keys: `${keys}dollar${digits === '1' ? '' : 's'}` });
    if (suffix === '%') all.push({ ...reading, keys: `${keys}percent` });
    else if (suffix) {
      const say = /s$/i.test(suffix) ? pluralOf : ordinalOf;
      // The letters behind the number are covered as well: 21st becomes twentyfirst over all four
      // characters, and 80s eighties. For "$" and "%" the range stays that of the digits.
      all.push({ ...reading, end: end + suffix.length, keys: say(keys) });
    }
    return all;
  }
  const ended = readings.flatMap(withEndings);
  // In 3.14 the 14 is a piece of its own. Only what starts at its first digit can take the
  // "point": pointfourteen, or pointone followed by four.
  const afterPoint = ended.filter((reading) => isFraction && reading.start === start);
  return [...ended, ...afterPoint.map((each) => ({ ...each, keys: `point${each.keys}` }))];
}

const SHORT: Readonly<Record<string, readonly string[]>> = {
  mr: ['mister'],
  mrs: ['missus', 'misses', 'missis'],
  ms: ['miss', 'miz'],
  dr: ['doctor', 'drive'],
  prof: ['professor'],
  st: ['saint', 'street'],
  mt: ['mount'],
  jr: ['junior'],
  sr: ['senior'],
  vs: ['versus'],
  etc: ['etcetera'],
  ok: ['okay'],
};

/** Other ways to write what an English text says, where it has any. */
export const englishReadings = (text: string): readonly Reading[] =>
  [...text.matchAll(/\d{1,3}(?:,\d{3})+(?!\d)|\d+|\p{L}+/gu)].flatMap(({ 0: piece, index }) => {
    if (/^\d/.test(piece)) return numberReadings(text, piece, index);
    const end = index + piece.length;
    return (SHORT[piece.toLowerCase()] ?? []).map((keys) => ({ start: index, end, keys }));
  });
