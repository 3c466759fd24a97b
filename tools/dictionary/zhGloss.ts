// Writes dict/zh-gloss.json from the hand-written glosses in chinese/, one word on a line:
// `行く 去,走`, or `辛い|からい 辣` for a word whose meaning depends on the reading.
// Words of one field stand together; all others by their sound, in the ten `row-` files (あ行, か行 …).
import { readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import { isKanaText } from '../../src/text/kana';
import { buildJmdictIndex, lookupJmdict, type RawJmdictEntry } from '../../src/text/lookup';
import { toHiragana } from './edict';
import { readAnalyserWords } from './ipadic';
import { writeEntriesJson } from './output';
import { plainVerbOf } from './potentialVerbs';
import { sharedWords } from './sharedWords';

const STUDIED = /^(?:名詞|動詞|形容詞|副詞|連体詞|感動詞|接続詞)$/;

const source = fileURLToPath(new URL('./chinese/', import.meta.url));
const dictionary = fileURLToPath(new URL('../../dict/jmdict-lite.json.gz', import.meta.url));

/** The hand-written ones by their word. */
export function readGlosses(): Map<string, string[]> {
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
  // かえる is 帰る far more often than a frog: the analyser's likeliest word of that sound decides.
  const likeliest = new Map(
    analyserLemmas()
      .toReversed()
      .map(({ surface, pos }) => [surface, pos]),
  );
  const all = new Map(glosses);
  for (const [key, chinese] of glosses) {
    const [lemma = '', reading = ''] = key.split('|');
    const entry = lookupJmdict(index, { lemma, reading, pos: '' });
    const isOftenKana = entry?.tags?.some((tags) => tags.split(' ').includes('uk'));
    // A particle or an exclamation is no other spelling of some noun that sounds alike.
    if (!entry || (isKanaText(lemma) && !isOftenKana)) continue;
    const kana = entry.kana[0];
    for (const form of entry.kanji) {
      // 人事 is seldom 人ごと.
      const isUsual =
        lookupJmdict(index, { lemma: form, reading: '', pos: '' })?.senses === entry.senses;
      const sound = reading || (isUsual ? '' : kana);
      const other = sound ? `${form}|${sound}` : form;
      if (!all.has(other) && !all.has(form)) all.set(other, chinese);
    }
    if (!isOftenKana || !kana || all.has(kana)) continue;
    const written = lookupJmdict(index, {
      lemma: kana,
      reading: '',
      pos: likeliest.get(kana) ?? '',
    });
    if (written?.senses === entry.senses) all.set(kana, chinese);
  }
  return all;
}

/** Everything that the analyser may take for the base form of a word, the likeliest use first. */
const analyserLemmas = () =>
  readAnalyserWords()
    .filter(({ surface, lemma, kind }) => {
      const isBase = lemma === surface || lemma === '*';
      return isBase && surface.length > 1 && !/^(?:固有名詞|接尾|数|非自立)$/.test(kind);
    })
    .sort((a, b) => a.cost - b.cost);

/** ホント and おまえ mean what 本当 and お前 do, and 許せる is what one can 許す. */
function addSpokenSpellings(all: Map<string, string[]>, entries: readonly RawJmdictEntry[]) {
  const index = buildJmdictIndex(entries);
  const hasManyMeanings = (kana: string) =>
    index.idsOf(kana).filter((id) => index.entry(id)[4] === 1).length > 1;
  const judged = new Set(all.keys());
  for (const { surface, pos, reading: spoken } of analyserLemmas()) {
    if (judged.has(surface) || !STUDIED.test(pos)) continue;
    const reading = toHiragana(spoken);
    // Everybody writes おこる and まつ in kana, but hardly anybody こうかん. Nouns are glossed by hand.
    const isInflected = pos === '動詞' || pos === '形容詞';
    if (isKanaText(surface) && !isInflected && hasManyMeanings(reading)) continue;
    judged.add(surface);
    const entry = lookupJmdict(index, { lemma: surface, reading, pos });
    if (!entry) continue;
    // クセ is written 曲 as well, but 曲 by itself is a tune.
    const isUsual = (form: string) =>
      lookupJmdict(index, { lemma: form, reading: '', pos })?.senses === entry.senses;
    const same = entry.kanji
      .map((form) => all.get(`${form}|${reading}`) ?? (isUsual(form) ? all.get(form) : undefined))
      .find(Boolean);
    const isPotential = entry.senses[0]?.[0]?.startsWith('to be able to ') && !isKanaText(surface);
    const able = isPotential ? all.get(plainVerbOf(surface) ?? '')?.[0] : undefined;
    if (same) all.set(surface, same);
    else if (able) all.set(surface, [`能${able}`]);
  }
}

if (process.argv[1] === import.meta.filename) {
  const dictionaryEntries = readDictionary();
  const written = readGlosses();
  const all = withOtherSpellings(written, dictionaryEntries);
  const shared = await sharedWords(dictionaryEntries);
  for (const [word, chinese] of shared) if (!all.has(word)) all.set(word, [chinese]);
  addSpokenSpellings(all, dictionaryEntries);
  writeEntriesJson('zh-gloss.json', { entries: Object.fromEntries(all) });
  console.log(`${written.size} glosses for ${all.size} spellings`);
}
