// no-i18n: Japanese words
// Children's books, learners' texts and songs write 人間 as にんげん, and the analyser's dictionary has most
// nouns in kanji only: it would make にる of it.
import { katakanaToHiragana } from '../kana';
import type { Token } from '../token';
import generated from './kanaSpellings.generated.json';
import type { FindEntries, WordEntry } from './spokenWords';

/** A noun of each kind, which tells what may stand beside the others. */
export const NOUN_KINDS = ['弟', '運転', '安全', '毎日', '彼女', '問題'] as const;

/** By their first letter: lines of a word in kana, its usual spelling, its cost and its kind. */
export type KanaRows = Readonly<Record<string, string>>;

const KATAKANA = /[ァ-ヴー]{2,}/g;
/** バス停 is バスてい in kana, not ばすてい. */
const written = (kana: string, lemma: string) =>
  (lemma.match(KATAKANA) ?? []).reduce(
    (text, part) => text.replace(katakanaToHiragana(part), part),
    kana,
  );

/** The words by their first letter. They are made when a text has one. */
export function createKanaSpellings(
  find: FindEntries,
  rows: KanaRows = generated,
): (letter: string) => readonly WordEntry[] {
  const kinds = NOUN_KINDS.map((noun) => find(noun)[0]);
  return (letter) =>
    (rows[katakanaToHiragana(letter)]?.split('\n') ?? []).flatMap((row) => {
      const [sound = '', lemma = '', cost, kind = 0] = row.split(' ');
      const kana = written(sound, lemma);
      const like = kinds[Number(kind)];
      if (!like || !kana.startsWith(letter)) return [];
      const token: Token = { ...like.token, surface: kana, reading: sound, lemma };
      return [{ token, context: like.context, cost: Number(cost) }];
    });
}
