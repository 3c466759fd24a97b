/*
 * Joins neighbouring words that were cut too finely: kana names before a name suffix, and katakana
 * runs found in a table of compounds. Both passes build the new word with `join`, ask that its
 * pieces touch in the line, and return the caller's own array, unchanged, when nothing was joined.
 * The name pass runs from right to left, the katakana pass from left to right.
 */
import { isKatakana } from '../kana';
import { isPos } from '../token';
import type { Word } from './word';

const MOST_PIECES = 3;
const LONGEST_NAME = 8;

const isNameSuffix = (word: Word | undefined) => isPos(word, '名詞-接尾-人名');
const touches = (before: Word | undefined, after: Word | undefined) =>
  before !== undefined && before.end === after?.start;

const joined = (words: readonly Word[], field: 'surface' | 'reading') =>
  words.map((word) => word[field]).join('');

function join(words: readonly Word[], posDetail: string): Word | undefined {
  const [first] = words;
  const last = words.at(-1);
  if (!first || !last) return undefined;
  const surface = joined(words, 'surface');
  return {
    ...first,
    surface,
    reading: joined(words, 'reading'),
    lemma: surface,
    posDetail,
    end: last.end,
    tokenEnd: last.tokenEnd,
  };
}

/** Where the pieces of a kana name begin that ends before `end`; `end` itself when there is none. */
function nameStart(words: readonly Word[], end: number): number {
  // In the first round `words[first]` is the suffix itself, so the last piece of the name has to
  // touch it.
  let first = end;
  while (end - first < MOST_PIECES) {
    const before = words[first - 1];
    const isPiece =
      before !== undefined &&
      touches(before, words[first]) &&
      /^[ぁ-んァ-ヶー]+$/.test(before.surface) &&
      // 寝てたらサンタさんが来た
      (first === end || isKatakana(before.surface) === isKatakana(words[first]?.surface ?? '')) &&
      !isPos(before, '助詞', '記号') &&
      !isNameSuffix(before);
    if (!isPiece) break;
    first--;
  }
  const pieces = words.slice(first, end);
  const before = words[first - 1];
  // The pieces must show a sign of a wrong cut: a verb, an auxiliary or a one-letter noun. Two
  // longer nouns stay apart.
  const looksCut = pieces.some(
    (piece) =>
      isPos(piece, '動詞', '助動詞') || (isPos(piece, '名詞') && piece.surface.length === 1),
  );
  const standsAlone = !touches(before, words[first]) || isPos(before, '助詞', '記号');
  return pieces.length >= 2 && looksCut && standsAlone ? first : end;
}

/** Joins a person's name in kana that the analyser cut into pieces before さん, ちゃん and the like. */
export function mergeNameSuffix(words: readonly Word[]): readonly Word[] {
  let merged: Word[] | undefined;
  for (let suffix = words.length - 1; suffix > 0; suffix--) {
    const list = merged ?? words;
    if (!isNameSuffix(list[suffix])) continue;
    // With two suffixes in a row the name is sought before the first, but the joined word takes
    // that one in: pieces at 0 and 1 with suffixes at 2 and 3 become one word and the suffix from
    // 3.
    const hasTwo = isNameSuffix(list[suffix - 1]) && touches(list[suffix - 1], list[suffix]);
    const nameEnd = hasTwo ? suffix - 1 : suffix;
    const first = nameStart(list, nameEnd);
    if (first === nameEnd) continue;
    const name = join(list.slice(first, suffix), '名詞-固有名詞-人名-一般');
    if (!name || name.surface.length > LONGEST_NAME) continue;
    merged = [...list];
    merged.splice(first, suffix - first, { ...name, pos: '名詞' });
    // The splice moved only what lies to the right, so the indices before `first` still hold and
    // the loop goes on there.
    suffix = first;
  }
  return merged ?? words;
}

/** Katakana words and their English. */
export type EnglishTable = ReadonlyMap<string, string>;

const LONGEST_COMPOUND = 4;

/** Joins neighbouring katakana words that are one word in the table: コーヒー + カップ. */
export function mergeKatakanaCompounds(
  words: readonly Word[],
  english: EnglishTable,
): readonly Word[] {
  const merged: Word[] = [];
  for (let at = 0; at < words.length; ) {
    let length = 1;
    while (
      length < LONGEST_COMPOUND &&
      isKatakana(words[at + length]?.surface ?? '') &&
      touches(words[at + length - 1], words[at + length])
    ) {
      length++;
    }
    // The scan above tests only the words after the first, so a first word in another script is
    // set back to standing alone.
    if (!isKatakana(words[at]?.surface ?? '')) length = 1;
    // The longest run in the table wins; at length 1 the word stays as it is, without a lookup.
    while (length > 1 && !english.has(joined(words.slice(at, at + length), 'surface'))) length--;
    const run = words.slice(at, at + length);
    const isName = run.every((word) => word.posDetail.includes('人名'));
    const compound =
      length > 1 ? join(run, isName ? (run[0]?.posDetail ?? '') : '名詞-一般') : run[0];
    if (compound) merged.push(compound);
    at += length;
  }
  return merged.length === words.length ? words : merged;
}
