// Guesses a language by the letters that a text is written in.
const countOf = (text: string, letters: RegExp): number => text.match(letters)?.length ?? 0;

/** Counts the letters of one language; a letter that only its neighbour has says it is not this one. */
const letters =
  (pattern: RegExp, foreign?: RegExp) =>
  (text: string): number =>
    foreign?.test(text) ? 0 : countOf(text, pattern);

const KANA = /[\u3041-\u3096\u309d\u309e\u30a1-\u30fa\u30fd\u30fe]/g;
const HANGUL = /[\uac00-\ud7a3\u1100-\u11ff\u3131-\u318e]/g;
const THAI = /[\u0e01-\u0e5b]/g;
const CYRILLIC = /[\u0400-\u04ff]/g;
const ARABIC = /[\u0600-\u06ff\u0750-\u077f\u08a0-\u08ff]/g;
const DEVANAGARI = /[\u0900-\u097f]/g;

/** In the order in which they are asked. */
const SCRIPTS: readonly (readonly [lang: string, count: (text: string) => number])[] = [
  // Chinese names like to borrow this one sign.
  ['ja', (text) => countOf(text.replaceAll('の', ''), KANA)],
  ['ko', letters(HANGUL)],
  ['th', letters(THAI)],
  ['ru', letters(CYRILLIC, /[іїєґІЇЄҐ]/)],
  ['ar', letters(ARABIC, /[پچژگٹڈڑںے]/)],
  ['hi', letters(DEVANAGARI)],
  ['vi', letters(/[\u1ea0-\u1ef9đĐăĂơƠưƯ]/g)],
];

/** The language of a short title; null when its letters are Latin or Chinese. */
export const titleLang = (title: string): string | null =>
  SCRIPTS.find(([, count]) => count(title) >= 2)?.[0] ?? null;

const LEAST_LETTERS = 6;

/** The one candidate whose letters stand out in a description. */
export function descUniqueScript(desc: string, candidates: ReadonlySet<string>): string | null {
  const counts = SCRIPTS.map(([lang, count]) => ({ lang, count: count(desc) }));
  const [best, second] = counts.toSorted((a, b) => b.count - a.count);
  if (!best || best.count < Math.max(LEAST_LETTERS, 2 * (second?.count ?? 0))) return null;
  return candidates.has(best.lang) ? best.lang : null;
}

const countHan = (text: string): number => countOf(text, /\p{Script=Han}/gu);
// no-i18n: words and marks of Chinese texts
const CHINESE_SIGNS = /[的了是我你他在有不这和就也都要说看把给让吗呢吧啊，。！？；：“”【】《》]/;

/** From this part of its letters on, a text counts as written in a script. */
const CLEAR_SHARE = 0.3;

const shareOf = (text: string, count: number) =>
  count > 0 && count >= CLEAR_SHARE * countOf(text, /\p{L}/gu);

const looksNonChinese = (text: string): boolean =>
  [KANA, HANGUL, THAI, CYRILLIC, ARABIC, DEVANAGARI].some((script) =>
    shareOf(text, countOf(text, script)),
  );

export const hasOtherThanLatin = (text: string): boolean =>
  shareOf(text, countOf(text, /\p{L}/gu) - countOf(text, /\p{Script=Latin}/gu));

/** What is looked at of a description: further down come links and thanks. */
export const sampleOf = (desc: string): string => desc.slice(0, 800);

export interface VideoTexts {
  readonly title?: string | null;
  readonly desc?: string | null;
  readonly author?: string | null;
}

export function isStrongChineseMeta({ title, desc }: VideoTexts): boolean {
  const [name, sample] = [title ?? '', sampleOf(desc ?? '')];
  if (looksNonChinese(name) || looksNonChinese(sample)) return false;
  if (countHan(name) >= 4 && CHINESE_SIGNS.test(name)) return true;
  const han = countHan(sample);
  return han >= 20 || (han >= 12 && CHINESE_SIGNS.test(sample));
}

/** Weaker signs, for videos that have Chinese captions. */
export function mayBeChinese({ title, desc, author }: VideoTexts): boolean {
  if (looksNonChinese(desc ?? '')) return false;
  const inTitle = countHan(title ?? '');
  return inTitle >= 4 || (inTitle >= 2 && countHan(`${title}${desc ?? ''}${author ?? ''}`) >= 8);
}
