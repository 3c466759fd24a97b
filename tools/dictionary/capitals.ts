// Writes which English words always have a capital, as the English-Chinese dictionary writes them.
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import { isEnglishDict } from '../../src/text/englishLookup/englishDictionary';
import { readEnglishRows } from './ecdict';

const fileAt = (path: string) => fileURLToPath(new URL(`../../${path}`, import.meta.url));

const dictionary: unknown = JSON.parse(
  gunzipSync(readFileSync(fileAt('dict/en-zh.json.gz'))).toString(),
);
if (!isEnglishDict(dictionary)) throw new Error('The English dictionary is malformed');

/**
 * Keys are lower case, and each group keeps the order of the rows, so `best` below is the spelling
 * of the first row that matches.
 */
const spellings = Map.groupBy(readEnglishRows(), ({ word }) => word.toLowerCase());
/**
 * A word counts only if no row writes it as the headword stands: with rows "March" and "march" the
 * headword "march" gives nothing, while "Monday" alone gives "Monday". Headwords without a row are
 * left out too.
 */
const words = Object.entries(dictionary.entries).flatMap(([headword, { t }]) => {
  const written = (spellings.get(headword) ?? []).map(({ word }) => word);
  const [best] = written;
  // People are told by their sense.
  const isPerson = t.every((sense) => sense.endsWith('（人名）'));
  return !best || written.includes(headword) || isPerson ? [] : [best];
});
const target = 'src/text/englishLookup/capitals.generated.json';
// Sorting makes the output independent of the order of the entries.
writeFileSync(fileAt(target), `${JSON.stringify(words.sort().join(' '))}\n`);
console.log(`${words.length} words`);
