// Words in a spelling that the analyser's dictionary does not have: 這入る is 入る, 兎に角 is とにかく.
import type { Token } from '../token';
import rows from './otherSpellings.generated.json';
import type { FindEntries, WordEntry } from './spokenWords';

/** What may stand for the last kana of a verb or an adjective. */
const ENDINGS: Readonly<Record<string, readonly string[]>> = Object.fromEntries(
  (
    'いくゅきっ うわいえおっ くかきけこいっ ぐがぎげごい すさしせそ つたちてとっ ぬなにねのん ぶばびべぼん ' +
    'むまみめもん るらりれろっんよ'
  )
    .split(' ')
    .map((row) => [row[0], ['', ...row]]),
);
const ADJECTIVE_ENDINGS = 'かっ けれ くっ かろ から けりゃ きゃ'.split(' ');

const isInflected = ({ pos }: Token) => pos === '動詞' || pos === '形容詞';

/** 包まれ is the passive of 包む, whoever else may write くるまれ so. */
const PASSIVE = /[あかさたなはまやらわがざだばぱ]れ$/;

/** The entries of `known`, spelled as `spelling` is. */
function respell(find: FindEntries, spelling: string, known: string): readonly WordEntry[] {
  const entries = find(known).filter(({ token }) => token.lemma === known);
  const respelled = (entry: WordEntry, surface: string): WordEntry => ({
    ...entry,
    token: { ...entry.token, surface, lemma: spelling },
  });
  const fixed = entries.filter(({ token }) => !isInflected(token));
  if (fixed.length) return fixed.map((entry) => respelled(entry, spelling));

  const kinds = new Set(entries.map(({ token }) => token.posDetail));
  const last = known.at(-1) ?? '';
  const endings = [...(ENDINGS[last] ?? []), ...(last === 'い' ? ADJECTIVE_ENDINGS : [])];
  return endings.flatMap((ending) => {
    const surface = spelling.slice(0, -1) + ending;
    const forms = find(known.slice(0, -1) + ending).filter(
      ({ token }) =>
        token.lemma === known && kinds.has(token.posDetail) && token.conj !== '体言接続特殊２',
    );
    // 遊んだ is no form of 遊む すさむ, and 落 is not all of 落ち.
    const isOther = find(surface).length > 0 || (!ending && spelling.length < known.length);
    if (!forms.length || PASSIVE.test(surface) || isOther) return [];
    return forms.map((entry) => respelled(entry, surface));
  });
}

/** Spellings by their first letter, each with the known one. */
const SPELLINGS: ReadonlyMap<string, readonly (readonly [spelling: string, known: string])[]> =
  Map.groupBy(
    Object.entries(rows).flatMap(([known, spellings]) =>
      spellings.split(' ').map((spelling) => [spelling, known] as const),
    ),
    ([spelling]) => spelling.charAt(0),
  );

/** The words by their first letter. They are made when a text has one: there are thousands of forms. */
export const createOtherSpellings =
  (find: FindEntries) =>
  (letter: string): readonly WordEntry[] =>
    (SPELLINGS.get(letter) ?? []).flatMap(([spelling, known]) => respell(find, spelling, known));
