import halves from './repeatedWords.generated.json';

const plain: ReadonlySet<string> = new Set(halves.plain.split(' '));
const changed: ReadonlySet<string> = new Set(halves.voiced.split(' '));

const VOICED = 'かがきぎくぐけげこごさざしじすずせぜそぞただちぢつづてでとどはばひびふぶへべほぼ';

/** Its first sound as it is behind another word: さま, ざま. */
export function voiced(word: string): string {
  const at = VOICED.indexOf(word[0] ?? '');
  return at >= 0 && at % 2 === 0 ? `${VOICED[at + 1]}${word.slice(1)}` : word;
}

const LONGEST = 6;
/** The mark that repeats what stands before it, as files write it; with strokes it is voiced. */
const REPEATED = /([\p{Script=Han}ぁ-ゖァ-ヺー]+)／(″?)＼/gu;
/** Words begin behind them, though no blank says so. */
const PARTICLE = /[はがをにでともやへの]$/;

/** Whether a word can begin behind this text. */
function isBoundary(before: string, word: string): boolean {
  if (/^\p{Script=Hiragana}/u.test(word))
    return !/\p{Script=Hiragana}$/u.test(before) || PARTICLE.test(before);
  return /^\p{Script=Han}/u.test(word)
    ? !/\p{Script=Han}$/u.test(before)
    : !/\p{Script=Katakana}$/u.test(before);
}

function secondHalf(text: string, isVoiced: boolean): string | null {
  for (let length = Math.min(LONGEST, text.length); length > 0; length--) {
    const half = text.slice(-length);
    if (!isBoundary(text.slice(0, -length), half)) continue;
    if (isVoiced && changed.has(half)) return voiced(half);
    if (plain.has(half) && (!isVoiced || /^\p{Script=Han}/u.test(half)))
      return length === 1 ? '々' : half;
  }
  return null;
}

/** Writes words out that a mark repeats, where there are such words: いよ／＼ is いよいよ. */
export const writeRepeatedWords = (text: string): string =>
  text.replace(REPEATED, (_, before: string, strokes: string) => {
    const half = secondHalf(before, strokes !== '');
    return before + (half ?? (strokes ? '〴〵' : '〳〵'));
  });
