// Tells whether a translator merely spelled katakana out in Latin letters.

const rows = (text: string): ReadonlyMap<string, string> =>
  new Map(
    text
      .trim()
      .split(/\s+/)
      .map((pair) => pair.split(':') as [string, string]),
  );

const YOON = { キ: 'ky', シ: 'sh', チ: 'ch', ニ: 'ny', ヒ: 'hy', ミ: 'my', リ: 'ry' };
const VOICED_YOON = { ギ: 'gy', ジ: 'j', ビ: 'by', ピ: 'py' };

/** Two letters that are spelled together. */
const KATA_DIGRAPHS: ReadonlyMap<string, string> = new Map([
  ...Object.entries({ ...YOON, ...VOICED_YOON }).flatMap(([kana, consonant]) =>
    Object.entries({ ャ: 'a', ュ: 'u', ョ: 'o' }).map(([small, vowel]): [string, string] => [
      kana + small,
      consonant + vowel,
    ]),
  ),
  ...rows(`
    シェ:she チェ:che ジェ:je ティ:ti ディ:di トゥ:tu ドゥ:du テュ:tyu デュ:dyu ファ:fa フィ:fi フェ:fe
    フォ:fo フュ:fyu ウィ:wi ウェ:we ウォ:wo イェ:ye ヴァ:va ヴィ:vi ヴェ:ve ヴォ:vo ツァ:tsa ツィ:tsi
    ツェ:tse ツォ:tso クァ:kwa グァ:gwa
  `),
]);

const KATA_ROMAJI = rows(`
  ア:a イ:i ウ:u エ:e オ:o カ:ka キ:ki ク:ku ケ:ke コ:ko サ:sa シ:shi ス:su セ:se ソ:so
  タ:ta チ:chi ツ:tsu テ:te ト:to ナ:na ニ:ni ヌ:nu ネ:ne ノ:no ハ:ha ヒ:hi フ:fu ヘ:he ホ:ho
  マ:ma ミ:mi ム:mu メ:me モ:mo ヤ:ya ユ:yu ヨ:yo ラ:ra リ:ri ル:ru レ:re ロ:ro ワ:wa ヰ:i ヱ:e ヲ:o ン:n
  ガ:ga ギ:gi グ:gu ゲ:ge ゴ:go ザ:za ジ:ji ズ:zu ゼ:ze ゾ:zo ダ:da ヂ:ji ヅ:zu デ:de ド:do
  バ:ba ビ:bi ブ:bu ベ:be ボ:bo パ:pa ピ:pi プ:pu ペ:pe ポ:po ヴ:vu
  ァ:a ィ:i ゥ:u ェ:e ォ:o ャ:ya ュ:yu ョ:yo ヮ:wa ヵ:ka ヶ:ke
`);

/** One spelling, or two where long vowels can be written doubled or single. */
export function kanaToRomaji(katakana: string): string[] {
  const spelled = (at: number) =>
    KATA_DIGRAPHS.get(katakana.slice(at, at + 2)) ?? KATA_ROMAJI.get(katakana[at] ?? '');
  let romaji = '';
  for (let at = 0; at < katakana.length; at++) {
    const letter = katakana[at] ?? '';
    if (KATA_DIGRAPHS.has(katakana.slice(at, at + 2))) {
      romaji += spelled(at);
      at++;
    } else if (letter === 'ッ') romaji += spelled(at + 1)?.[0] ?? '';
    else romaji += letter === 'ー' ? '-' : (spelled(at) ?? letter);
  }
  const doubled = romaji.replace(/([aiueo])-/g, '$1$1').replaceAll('-', '');
  return [...new Set([doubled, romaji.replaceAll('-', '')])];
}

/** In this order: each step works on the result of the one before. */
const SPELLING_DIFFERENCES: readonly (readonly [RegExp, string])[] = [
  [/tch/g, 'cch'],
  [/([^aiueo])\1/g, '$1'],
  [/ou/g, 'o'],
  [/([aiueo])\1+/g, '$1'],
  [/shi/g, 'si'],
  [/sh/g, 'sy'],
  [/chi/g, 'ti'],
  [/ch/g, 'ty'],
  [/tsu/g, 'tu'],
  [/fu/g, 'hu'],
  [/ji/g, 'zi'],
  [/j/g, 'zy'],
  [/m(?=[bmp])/g, 'n'],
];

/** Equal for two Latin spellings of one Japanese word. */
export function romajiKey(latin: string): string {
  const letters = latin
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z]/g, '');
  return SPELLING_DIFFERENCES.reduce((key, [from, to]) => key.replace(from, to), letters);
}
