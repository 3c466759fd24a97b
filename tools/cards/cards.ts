// What the card says of each word, as learners see it who read Chinese.
import { readFileSync } from 'node:fs';
import { gunzipSync } from 'node:zlib';
import { buildWordCardData } from '../../pages/ui/session/wordCard/japaneseCard';
import {
  type JapaneseDictionaries,
  lookUpJapanese,
} from '../../pages/ui/session/wordCard/lookUpJapanese';
import { tokenizeLine } from '../../src/text/analyser';
import { glossesFor } from '../../src/text/glossTable';
import { buildJmdictIndex, lookupJmdict } from '../../src/text/lookup';
import { builtinChecks } from '../../src/text/rules/builtin';
import { compileRules } from '../../src/text/rules/compile';
import { findRuleHits } from '../../src/text/rules/findHits';
import { styleTags } from '../../src/text/rules/lineStyle';
import { isPos } from '../../src/text/token';
import { mergeTokensIntoWords, type Word } from '../../src/text/words';
import { closeLine } from '../../src/text/writtenApart';
import { nodeAnalyser } from '../nodeAnalyser';

const dict = (name: string) => readFileSync(new URL(`../../dict/${name}`, import.meta.url));

export const dictionary = JSON.parse(gunzipSync(dict('jmdict-lite.json.gz')).toString());

const index = buildJmdictIndex(dictionary);
const glosses = new Map<string, string[]>(
  Object.entries(JSON.parse(dict('zh-gloss.json').toString()).entries),
);
const rules = compileRules(builtinChecks);
/**
 * Awaited at the top level, so importers wait for the analyser once and all calls of `cardsOf`
 * share it.
 */
const analyser = await nodeAnalyser();

const dictionaries: JapaneseDictionaries = {
  // A query without an entry gives null in its place, which keeps the answers in step with the
  // queries.
  findEntries: async (queries) => queries.map((query) => lookupJmdict(index, query) ?? null),
  glossMany: (words) => words.map(({ lemma, reading }) => glossesFor(glosses, lemma, reading)),
  readsChinese: true,
};

export interface WordCard {
  readonly word: Word;
  /** Its reading, what its card is about, and what that means. */
  readonly text: string;
}

export interface LineCards {
  readonly cards: readonly WordCard[];
  /** How the line is spoken, and its expressions that are explained. */
  readonly notes: string;
}

/** @param isWanted Whether the card of a word is asked for: by default those of all. */
export async function cardsOf(
  text: string,
  isWanted: (word: Word) => boolean = () => true,
): Promise<LineCards> {
  const tokens = tokenizeLine(analyser, text);
  const words = mergeTokensIntoWords(tokens);
  // Rules run on the tokens and text that `closeLine` returns, while words and cards keep to the
  // original tokens. The two pairs shouldn't be mixed.
  const line = closeLine(tokens, text);
  const { hits } = findRuleHits(line.tokens, rules, line.text);
  // Needs the hits, so it comes after `findRuleHits`.
  const styles = styleTags(line.tokens, rules, line.text, hits);
  const cards: WordCard[] = [];
  for (const word of words) {
    // Punctuation gets no card, and `isWanted` isn't asked about it.
    if (isPos(word, '記号') || !isWanted(word)) continue;
    // The lookup gets the whole line with the word and may answer with another word. The card is
    // built for `found.word`, but the result below keeps the line's own `word`.
    const found = await lookUpJapanese({ words, tokens }, word, dictionaries);
    const { data } = buildWordCardData(found.word, found, {
      hits: [],
      savedIds: new Set(),
      colors: {},
    });
    // The first gloss of the first sense; a word without an entry leaves the place after the
    // semicolon empty.
    const english = data.entry?.senses[0]?.[0] ?? '';
    // The set drops repeats and keeps the order: surface 猫, reading ねこ and lemma 猫 give `猫 ねこ`.
    const names = new Set([word.surface, word.reading, data.lemma]);
    cards.push({ word, text: `${[...names].join(' ')}: ${found.zh[0] ?? ''}; ${english}` });
  }
  // Style tags come first, then each hit as `text→to`. With neither, `notes` is an empty string.
  return {
    cards,
    notes: [...styles.map(({ tag }) => tag), ...hits.map((hit) => `${hit.text}→${hit.to}`)].join(
      ' ',
    ),
  };
}
