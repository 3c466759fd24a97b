// How a single character may be typed by someone whose keyboard is a Latin one.

import { koreanSpellings } from './korean/koreanKeys';

/** Letters of Russian, German and their neighbours, each with what it may be typed as. */
const LETTERS: ReadonlyMap<string, readonly string[]> = new Map(
  (
    'а a;б b;в v w;г g;д d;е e ye;ё yo jo e е;ж zh;з z;и i;й y j i;к k;л l;м m;н n;о o;п p;р r;с s;т t;' +
    "у u;ф f;х h kh x;ц c ts;ч ch;ш sh;щ sch shch;ъ ' j;ы y;ь ' j;э e;ю yu ju;я ya ja;" +
    'ä a ae;ö o oe;ü u ue;ß ss;æ ae;œ oe;ø o;đ d;ł l;ı i'
  )
    .split(';')
    .map((row) => row.split(' '))
    .map(([letter = '', ...spellings]) => [letter, spellings]),
);

/** Russian letters that only change the sound before them. */
export const isSoftOrHardSign = (character: string | undefined): boolean =>
  character === 'ь' || character === 'ъ';

const withoutMarks = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '');

/** Letters and digits as a plain keyboard has them: full-width and marked ones too. */
export const foldToAscii = (text: string): string =>
  withoutMarks(text).normalize('NFKC').toLowerCase();

/** Vietnamese keyboards have ơ, and its tone comes with a key of its own: ở. */
function withOneMark(character: string): readonly string[] {
  const [letter = '', ...marks] = character.normalize('NFD');
  return marks.length < 2 ? [] : marks.map((mark) => (letter + mark).normalize('NFC'));
}

function otherSpellings(character: string): readonly string[] {
  const korean = koreanSpellings(character);
  if (korean) return korean;
  const known = LETTERS.get(character);
  if (known) return known;
  // é, º and ² are e, o and 2.
  const plain = foldToAscii(character).replace(/[^\p{L}\p{N}]/gu, '');
  if (plain === character) return [];
  return [plain, ...otherSpellings(plain), ...withOneMark(character)];
}

/** Every text that counts as typing the character. The character itself comes first. */
export const typingVariantsOf = (character: string): readonly string[] => [
  ...new Set([character, ...otherSpellings(character).filter(Boolean)]),
];
