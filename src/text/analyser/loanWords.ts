// no-i18n: Japanese words
// Books for small children have no katakana: すーぷ, ばす, ぽけっと.
import { katakanaToHiragana } from '../kana';
import generated from './loanWords.generated.json';
import type { FindEntries, WordEntry } from './spokenWords';

/** Words in katakana by their first letter in hiragana. */
const WORDS: Readonly<Record<string, string>> = generated;
const COST = 6500;

/** The words by their first letter. */
export const createLoanWords =
  (find: FindEntries) =>
  (letter: string): readonly WordEntry[] => {
    const [like] = find('弟');
    if (!like) return [];
    return (WORDS[letter]?.split(' ') ?? []).map((word) => {
      const kana = katakanaToHiragana(word);
      const known = find(word).find(({ token }) => token.posDetail.startsWith('名詞')) ?? like;
      const token = { ...known.token, surface: kana, reading: kana, lemma: word };
      return { token, context: known.context, cost: COST, isForKana: true };
    });
  };
