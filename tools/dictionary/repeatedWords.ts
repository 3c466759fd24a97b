// Writes the halves of Japanese words that say something twice, such as だんだん and さまざま: old
// texts write the second half as a mark.
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import { voiced } from '../../main/books/content/libraries/repeatedWords';
import type { RawJmdictEntry } from '../../src/text/lookup';

const pathOf = (file: string) => fileURLToPath(new URL(`../../${file}`, import.meta.url));
const entries: readonly RawJmdictEntry[] = JSON.parse(
  gunzipSync(readFileSync(pathOf('dict/jmdict-lite.json.gz'))).toString(),
);

const plain = new Set<string>();
const changed = new Set<string>();
for (const [spellings, readings] of entries) {
  for (const word of [...spellings, ...readings]) {
    // An odd length is cut down here, so the half doubled falls short of the word and is rejected
    // below.
    const half = word.slice(0, word.length / 2);
    // Has to come before the check of the length, which would drop a single kanji: 人々 gives 人.
    if (/^\p{Script=Han}々$/u.test(word)) plain.add(half);
    else if (half.length < 2 || half.length * 2 !== word.length) continue;
    else if (word === half + half) plain.add(half);
    else if (word === half + voiced(half)) changed.add(half);
  }
}
/**
 * Sorted, so that the same dictionary gives the same file. A word equal to its half said twice
 * goes to `plain` even if `voiced` would leave that half as it is, since that is tested first.
 */
const listOf = (halves: ReadonlySet<string>) => [...halves].sort().join(' ');
writeFileSync(
  pathOf('main/books/content/libraries/repeatedWords.generated.json'),
  `${JSON.stringify({ plain: listOf(plain), voiced: listOf(changed) }, null, 2)}\n`,
);
// A half that is in both lists counts twice.
console.log(`repeatedWords.generated.json: ${plain.size + changed.size} words`);
