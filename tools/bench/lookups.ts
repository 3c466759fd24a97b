/*
 * Times two things in Node: looking up all words of one long Japanese line, and reading, unpacking
 * and indexing the dictionary those lookups need. Both go through buildJmdictIndex, but only the
 * second counts its cost.
 */
import { readFileSync } from 'node:fs';
import { gunzipSync } from 'node:zlib';
import { tokenizeLine } from '../../src/text/analyser';
import { buildJmdictIndex, lookupJmdict } from '../../src/text/lookup';
import { mergeTokensIntoWords } from '../../src/text/words';
import { type Measurement, median } from '../measurement';
import { nodeAnalyser } from '../nodeAnalyser';

const LINE =
  '昨日の夜、駅前の喫茶店で友達と二時間も話していたら、終電に乗り遅れてしまって、仕方なく歩いて帰ってきたんだよ。';

const readDictionary = () =>
  JSON.parse(
    gunzipSync(readFileSync(new URL('../../dict/jmdict-lite.json.gz', import.meta.url))).toString(),
  );

async function wholeLine(): Promise<number> {
  const index = buildJmdictIndex(readDictionary());
  // The index and the words are made once, ahead of the rounds, so that neither tokenizing nor
  // loading enters the lookup time.
  const words = mergeTokensIntoWords(tokenizeLine(await nodeAnalyser(), LINE));
  return median(21, () => {
    const start = performance.now();
    for (const { lemma, reading, posDetail } of words) {
      lookupJmdict(index, { lemma, reading, pos: posDetail });
    }
    return performance.now() - start;
  });
}

function loading(): Promise<number> {
  return median(5, () => {
    const start = performance.now();
    // Each round reads the file anew, so unzipping and parsing are part of the figure.
    buildJmdictIndex(readDictionary());
    return performance.now() - start;
  });
}

export const measurements: readonly Measurement[] = [
  { name: 'every word of a long line', unit: 'ms', atMost: 5, measure: wholeLine },
  { name: 'reading and indexing the dictionary', unit: 'ms', atMost: 1000, measure: loading },
];
