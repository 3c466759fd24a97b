// no-i18n: the analyser's parts of speech
// The dictionary has its prices from newspapers, where hardly a noun or a verb stands in kana: to it もうねる
// undulates. In lines without kanji words and their neighbours have prices of their own.
import { isHiragana } from '../kana';
import { type NeighbourCosts, placeOf } from './cheapestWords';
import { type ContextWord, wordsByContext } from './impossiblePairs';
import generated from './kanaPrices.generated.json';
import type { LatticeDictionaries } from './latticeBuilder';

/** Rows of what a price is for, and by how much it differs from the dictionary's. */
export interface KanaPriceRows {
  /** By how they inflect: `動詞-五段・ラ行 うねる 1200`. */
  readonly words: string;
  /** Of all words of a kind that have so many letters: `名詞-一般 1 -300`. */
  readonly lengths: string;
  /** Of two kinds side by side: `助詞-を 動詞-自立 -100`. */
  readonly neighbours: string;
}

export interface KanaPrices {
  /** What a word costs beyond the dictionary's price. */
  priceOf(surface: string, context: number): number;
  readonly neighbourCosts: NeighbourCosts;
}

const LONGEST = 5;
export const lengthOf = (surface: string) => Math.min(LONGEST, surface.length);

/** Each particle has neighbours of its own. */
export const kindOf = ({ pos, detail, surface }: ContextWord) =>
  `${pos}-${pos === '助詞' || pos === '助動詞' ? surface : detail}`;

/** かった of 買う is another word than that of 刈る. */
export const inflectionOf = ({ pos, type }: ContextWord) =>
  pos === '動詞' || pos === '形容詞' ? `${pos}-${type}` : pos;

function readRows(rows: string): ReadonlyMap<string, number> {
  const lines = rows.split('\n').filter(Boolean);
  return new Map(
    lines.map((row) => {
      const end = row.lastIndexOf(' ');
      return [row.slice(0, end), Number(row.slice(end + 1))];
    }),
  );
}

function priceNeighbours(
  costs: NeighbourCosts,
  words: readonly ContextWord[],
  rows: ReadonlyMap<string, number>,
): NeighbourCosts {
  const priced = costs.slice();
  const contexts = Map.groupBy(words, kindOf);
  for (const [row, price] of rows) {
    const [before = '', after = ''] = row.split(' ');
    for (const { context: left } of contexts.get(before) ?? []) {
      for (const { context: right } of contexts.get(after) ?? []) {
        const place = placeOf(costs, left, right);
        priced[place] = (costs[place] ?? 0) + price;
      }
    }
  }
  return priced;
}

export function createKanaPrices(
  dictionaries: LatticeDictionaries,
  rows: KanaPriceRows = generated,
): KanaPrices {
  const words = new Map<string, Map<string, number>>();
  for (const [row, price] of readRows(rows.words)) {
    const [inflection = '', surface = ''] = row.split(' ');
    words.set(inflection, (words.get(inflection) ?? new Map()).set(surface, price));
  }
  const lengths = readRows(rows.lengths);
  const contexts = wordsByContext(dictionaries);
  const prices = new Map(
    contexts.map((word) => {
      const ofLength = Array.from(
        { length: LONGEST + 1 },
        (_, length) => lengths.get(`${kindOf(word)} ${length}`) ?? 0,
      );
      return [word.context, { ofWords: words.get(inflectionOf(word)), ofLength }];
    }),
  );
  return {
    priceOf(surface, context) {
      const its = isHiragana(surface) ? prices.get(context) : undefined;
      return its ? (its.ofWords?.get(surface) ?? 0) + (its.ofLength[lengthOf(surface)] ?? 0) : 0;
    },
    neighbourCosts: priceNeighbours(
      dictionaries.connection_costs.buffer,
      contexts,
      readRows(rows.neighbours),
    ),
  };
}
