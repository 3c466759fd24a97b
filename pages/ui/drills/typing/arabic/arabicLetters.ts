// How Arabic letters are typed: in Arabic, or as people write them in chats with Latin letters and
// the digits that look like the sounds Latin lacks.

const rowsOf = (rows: string) =>
  rows.split('|').map((row) => {
    const [letters = '', ...others] = row.split(' ');
    return [letters, others] as const;
  });

const LATIN: ReadonlyMap<string, readonly string[]> = new Map(
  rowsOf(
    "ا a e o|أ a e i o u ' 2|إ i e a ' 2|آ a e ' 2|ٱ a e i u|ء ' 2|ؤ u o w ' 2|ئ i e y ' 2|ب b p|" +
      "ت t th|ث th t s|ج j g dj zh y|ح h 7 kh ch|خ kh x 5 7' 7 h k ch gh|د d dh|ذ dh d z th|ر r|ز z s|" +
      "س s c x z|ش sh ch s sch x 4 c ti|ص s 9 c z x|ض d dh z 9' 9 th|ط t 6|ظ z dh th d 6' 6|" +
      "ع 3 ' a e i o u c|غ gh g 3' r 8 kh|ف f ph v p|ق q k g gh c 8 9 ' 2|ك k c q ck ch kh g|ل l|م m|" +
      'ن n m ng|ه h 7|و w u o v|ي y i e j|ى a e i y|ة a e i h t|پ p b|چ ch j|ژ zh j|ڤ v f|گ g k|ڨ g q',
  ),
);

/** Letters that are typed in place of others in Arabic. */
const LOOKALIKES: ReadonlyMap<string, string> = new Map(
  rowsOf(
    'ا اأإآٱءى|أإآٱ اأإآٱء|ء اأإآٱءئؤ|ؤ وءائ|ئ يىءؤ|و ؤ|ي ىئ|ى يا|ة هت|ه ةح|ت ةط|ط ت|س صث|ص س|ث س|د ض|' +
      'ض دظ|ذ زظ|ز ذظ|ظ ذزض|ح ه',
  ).flatMap(([letters, [others = '']]) => [...letters].map((letter) => [letter, others])),
);

const PERSIAN: Readonly<Record<string, string>> = { ک: 'ك', ی: 'ي', ے: 'ي', ھ: 'ه', ہ: 'ه' };

export const isArabicLetter = (letter: string): boolean => LATIN.has(letter);

/** Other forms of the same letters become the usual ones. */
export const foldArabic = (text: string): string =>
  text
    .replace(/[\ufb50-\ufdcf\ufe80-\ufefc]/g, (form) => form.normalize('NFKC'))
    .replace(/[کیےھہ]/g, (letter) => PERSIAN[letter] ?? letter)
    .normalize('NFC');

/** A sound that is held may be typed twice. */
const doubled = (spelling: string): readonly string[] =>
  spelling.length > 2 || spelling.includes("'")
    ? []
    : [...new Set([spelling.charAt(0) + spelling, spelling + spelling])];

export const latinSpellingsOf = (letter: string): readonly string[] => LATIN.get(letter) ?? [];

/** Everything that counts as typing the letter. */
export const arabicSpellingsOf = (letter: string): readonly string[] => {
  const latin = latinSpellingsOf(letter);
  const inArabic = [letter, ...(LOOKALIKES.get(letter) ?? '')];
  return [...new Set([...inArabic, ...latin, ...latin.flatMap(doubled)])];
};
