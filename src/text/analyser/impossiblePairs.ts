// no-i18n: the analyser's parts of speech
// The dictionary prices two words side by side by their kinds: to it any form of a verb goes with です. So
// これはくるまです had the くるま of くるまない, where learners read of a car.
import type { LatticeDictionaries } from './latticeBuilder';

/** Forms that only go on with an ending of their own. */
const UNFINISHED = /^(?:未然|仮定|命令|ガル|連用(?!タ)|文語|体言接続特殊)/;
const INFLECTED = /^(?:動詞|形容詞|助動詞)$/;
const COPULA = /^(?:です|でし|でしょ|だ|だっ|だろ|じゃん)$/;
/** The やってく of やってくな: at the end of 一杯やってく？ it is やって and く. */
const BEFORE_NA = '体言接続特殊２';
const END_OF_TEXT = 0;
const IMPOSSIBLE_COST = 9000;

/** What the dictionary keeps of each word: two contexts, a price and where its features stand. */
const ENTRY_BYTES = 10;

/** A word of each context, by which the dictionary prices its neighbours. */
function wordsByContext({ token_info_dictionary: words }: LatticeDictionaries) {
  const { dictionary } = words;
  const ids = new Map<number, number>();
  for (let id = 0; id + ENTRY_BYTES <= dictionary.buffer.length; id += ENTRY_BYTES) {
    const context = dictionary.getShort(id);
    if (!ids.has(context)) ids.set(context, id);
  }
  return Array.from(ids, ([context, id]) => {
    const [surface = '', pos = '', , , , , form = ''] = words.getFeatures(String(id)).split(',');
    return { context, surface, pos, form };
  });
}

/** Makes them dear in the dictionary's own prices, so that reading a text takes no longer. */
export function priceImpossiblePairs(dictionaries: LatticeDictionaries) {
  const words = wordsByContext(dictionaries);
  const unfinished = words.filter(({ pos, form }) => INFLECTED.test(pos) && UNFINISHED.test(form));
  const copulas = words.filter(({ pos, surface }) => pos === '助動詞' && COPULA.test(surface));
  const { connection_costs: costs } = dictionaries;
  for (const { context: before } of unfinished) {
    for (const { context: after } of copulas) costs.put(before, after, IMPOSSIBLE_COST);
  }
  const marks = words.filter(({ pos }) => pos === '記号').map(({ context }) => context);
  for (const { context: before } of words.filter(({ form }) => form === BEFORE_NA)) {
    for (const after of [END_OF_TEXT, ...marks]) costs.put(before, after, IMPOSSIBLE_COST);
  }
}
