import { hasKanji, isHiragana } from '../kana';
import { isCounter, isNumber, type Token } from '../token';
import rows from './joinedWords.generated.json';
import { recut, tokenFix } from './replaceTokens';
import { WORDS_BY_HAND } from './wordsByHand';

interface JoinedWord {
  readonly surface: string;
  readonly reading: string;
  readonly posDetail: string;
  /** Also re-reads a word that the analyser has in one piece. */
  readonly isByHand: boolean;
}

/** By the first two characters: lines of a word, its reading and its part of speech. */
const GENERATED: ReadonlyMap<string, string> = new Map(Object.entries(rows));

const BY_HAND: ReadonlyMap<string, readonly JoinedWord[]> = Map.groupBy(
  Object.entries(WORDS_BY_HAND)
    .flatMap(([posDetail, words]) =>
      words
        .trim()
        .split('\n')
        .map((row) => {
          const [surface = '', reading = ''] = row.trim().split(' ');
          return { surface, reading, posDetail, isByHand: true };
        }),
    )
    .sort((a, b) => b.surface.length - a.surface.length),
  ({ surface }) => surface.slice(0, 2),
);

const NONE: readonly JoinedWord[] = [];
const met = new Map<string, readonly JoinedWord[]>();

/** The words that begin so, the longest first. */
function wordsFrom(beginning: string): readonly JoinedWord[] {
  const generated = GENERATED.get(beginning);
  const byHand = BY_HAND.get(beginning);
  if (!generated) return byHand ?? NONE;
  let words = met.get(beginning);
  if (!words) {
    const others = generated.split('\n').map((row): JoinedWord => {
      const [surface = '', reading = '', posDetail = ''] = row.split('\t');
      return { surface, reading, posDetail, isByHand: false };
    });
    words = [...(byHand ?? NONE), ...others].sort((a, b) => b.surface.length - a.surface.length);
    met.set(beginning, words);
  }
  return words;
}

/** Where the tokens end that spell the word, beginning at `from`; undefined when they do not. */
function endOf(tokens: readonly Token[], from: number, word: string): number | undefined {
  let left = word;
  let at = from;
  while (left) {
    const surface = tokens[at]?.surface;
    if (!surface || !left.startsWith(surface)) return undefined;
    left = left.slice(surface.length);
    at++;
  }
  return at;
}

/**
 * Words whose reading cannot be divided among the pieces that the analyser makes of them, such as
 * 百合 ゆり and 二十歳 はたち, become one token.
 */
export const fixJoinedWords = recut((tokens, at) => {
  const token = tokens[at] as Token;
  if (isNumber(tokens[at - 1])) return undefined;
  // 五人中三人: three out of five, and nobody's school year.
  if (token.surface === '中' && isCounter(tokens[at - 1])) return undefined;
  const second = token.surface.charAt(1) || (tokens[at + 1]?.surface.charAt(0) ?? '');
  for (const word of wordsFrom(token.surface.charAt(0) + second)) {
    const { surface, reading, posDetail, isByHand } = word;
    const end = endOf(tokens, at, surface);
    if (end === undefined) continue;
    const isWhole = end === at + 1;
    if (isWhole && !isByHand && token.reading) continue;
    if (isWhole && reading === token.reading) return undefined;
    const pos = posDetail.split('-')[0] ?? '';
    const joined = isWhole
      ? { ...token, reading }
      : { surface, reading, lemma: surface, pos, posDetail };
    return { length: end - at, parts: [joined] };
  }
  return undefined;
});

/** Single characters that the dictionary lacks: 鬱 うつ. Runs when all compounds are found. */
export const fixUnknownCharacters = tokenFix((tokens, at) => {
  const token = tokens[at];
  if (!token || token.reading || token.surface.length !== 1) return undefined;
  const word = wordsFrom(token.surface).find(({ surface }) => surface === token.surface);
  return word && { ...token, reading: word.reading };
});

/**
 * The analyser takes the 々 of 別々 and 昔々 for a mark, and both of 毎日々々. Runs when compounds have
 * their readings.
 */
export const fixRepeatedKanji = recut((tokens, at) => {
  const token = tokens[at] as Token;
  const mark = tokens[at + 1];
  if (mark?.surface !== '々' || !hasKanji(token.surface)) return undefined;
  let length = 2;
  while (tokens[at + length]?.surface === '々') length++;
  const surface = token.surface + '々'.repeat(length - 1);
  const reading = token.reading + (isHiragana(mark.reading) ? mark.reading : token.reading);
  const whole = { surface, reading, lemma: surface, pos: '名詞', posDetail: '名詞-一般' };
  return { length, parts: [whole] };
});
