// Writes dict/zh-gloss.json from the hand-written glosses in chinese/, one word on a line:
// `行く 去,走`, or `辛い|からい 辣` for a word whose meaning depends on the reading.
import { readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import { isKanaText } from '../../src/text/kana';
import { buildJmdictIndex, lookupJmdict, type RawJmdictEntry } from '../../src/text/lookup';
import { writeEntriesJson } from './output';
import { sharedWords } from './sharedWords';

const source = fileURLToPath(new URL('./chinese/', import.meta.url));
const dictionary = fileURLToPath(new URL('../../dict/jmdict-lite.json.gz', import.meta.url));

function readGlosses(): Map<string, string[]> {
  const glosses = new Map<string, string[]>();
  for (const file of readdirSync(source).sort()) {
    for (const line of readFileSync(`${source}${file}`, 'utf8').split('\n')) {
      if (!line || line.startsWith('#')) continue;
      const [key, chinese] = line.split(' ');
      if (!key || !chinese) throw new Error(`${file}: "${line}" is no gloss`);
      if (glosses.has(key)) throw new Error(`${file}: ${key} has been glossed already`);
      glosses.set(key, chinese.split(','));
    }
  }
  return glosses;
}

const readDictionary = (): RawJmdictEntry[] =>
  JSON.parse(gunzipSync(readFileSync(dictionary)).toString());

/** The other spellings of a glossed word mean the same, unless they have a gloss of their own. */
function withOtherSpellings(
  glosses: ReadonlyMap<string, string[]>,
  entries: readonly RawJmdictEntry[],
): Map<string, string[]> {
  const index = buildJmdictIndex(entries);
  const all = new Map(glosses);
  for (const [key, chinese] of glosses) {
    const [lemma = '', reading = ''] = key.split('|');
    const entry = lookupJmdict(index, { lemma, reading, pos: '' });
    const isOftenKana = entry?.tags?.some((tags) => tags.split(' ').includes('uk'));
    // A particle or an exclamation is no other spelling of some noun that sounds alike.
    if (!entry || (isKanaText(lemma) && !isOftenKana)) continue;
    for (const form of entry.kanji) {
      const other = reading ? `${form}|${reading}` : form;
      if (!all.has(other) && !all.has(form)) all.set(other, chinese);
    }
    const kana = entry.kana[0];
    if (!isOftenKana || !kana || all.has(kana)) continue;
    const written = lookupJmdict(index, { lemma: kana, reading: '', pos: '' });
    if (written?.senses === entry.senses) all.set(kana, chinese);
  }
  return all;
}

if (process.argv[1] === import.meta.filename) {
  const dictionaryEntries = readDictionary();
  const written = readGlosses();
  const all = withOtherSpellings(written, dictionaryEntries);
  const shared = await sharedWords(dictionaryEntries);
  for (const [word, chinese] of shared) if (!all.has(word)) all.set(word, [chinese]);
  writeEntriesJson('zh-gloss.json', { entries: Object.fromEntries(all) });
  console.log(`${written.size} glosses for ${all.size} spellings`);
}
