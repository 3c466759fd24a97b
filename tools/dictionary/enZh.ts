// Writes dict/en-zh.json.gz and dict/en-phrases.json.gz. The commonest words and all phrases are
// written by hand in english/; the rest comes from the Chinese-English dictionary, turned round.
import { type ChineseFinder, chineseFinder } from './chineseFor';
import {
  inflect,
  isSpoken,
  type PartOfSpeech,
  pronounce,
  readIrregular,
  readLines,
  readPartsOfSpeech,
  regularForms,
} from './englishWords';
import { writeGzippedJson } from './output';

interface Entry {
  t: string[];
  p?: string;
}

const MOST_CHINESE = 3;
/** Chinese words that score this much less than the best one are other shades of meaning. */
const CLOSE = 1.6;

/** `n. 书；账簿|v. 预订` */
function readCommonWords(): Map<string, string[]> {
  return new Map(
    readLines('common.txt').map((line): [string, string[]] => {
      const [, word = '', senses = ''] = line.match(/^(\S+) (.+)$/) ?? [];
      return [word, senses.split('|')];
    }),
  );
}

/** "v. 看见（see 的过去式）": a form already, which takes no further ones. */
const NAMES_ITS_BASE = /（[a-z]+ 的(?:过去式|过去分词|现在分词|第三人称单数|复数)）/;

/** The parts of speech that inflect the word. `vt. 拿` and `vi. 走` are both verbs. */
const partsOfSpeechIn = (lines: readonly string[]) =>
  new Set(
    lines
      .filter((line) => !NAMES_ITS_BASE.test(line))
      .map((line) => line.slice(0, line.indexOf(' ')).replace(/^v[ti]\./, 'v.')),
  );

/** The Chinese dictionary leaves 的 off adjectives. */
const asAdjective = (chinese: string) => (chinese.endsWith('的') ? chinese : `${chinese}的`);

function best(found: ReturnType<ChineseFinder['find']>): string[] {
  const [first] = found;
  if (!first) return [];
  return found
    .filter(({ score, everyday }) => score > first.score - CLOSE && (everyday || !first.everyday))
    .slice(0, MOST_CHINESE)
    .map(({ chinese }) => chinese);
}

/** One line for each part of speech, the most used first. */
function translate(
  word: string,
  uses: ReadonlyMap<PartOfSpeech, number>,
  chinese: ChineseFinder,
): string[] {
  const ranked = [...uses].sort((a, b) => b[1] - a[1]).map(([pos]) => pos);
  const others = ranked.filter((pos) => pos !== 'v.');
  const named = chinese.find(word, false);
  const lines: string[] = [];
  for (const pos of ranked) {
    const found =
      pos === 'v.'
        ? best(chinese.find(word, true))
        : best(
            named.filter((each) => (each.pos && uses.has(each.pos) ? each.pos : others[0]) === pos),
          );
    const written = pos === 'adj.' ? [...new Set(found.map(asAdjective))] : found;
    if (written.length > 0) lines.push(`${pos} ${written.join('；')}`);
  }
  return lines;
}

/** What an adverb may be made of: timidly, happily, notably, basically. */
const adjectivesBehind = (adverb: string): string[] => {
  if (!adverb.endsWith('ly')) return [];
  const stem = adverb.slice(0, -2);
  return [
    stem,
    ...(stem.endsWith('i') ? [`${stem.slice(0, -1)}y`] : []),
    ...(stem.endsWith('b') ? [`${stem}le`] : []),
    ...(stem.endsWith('ical') ? [stem.slice(0, -2)] : []),
  ];
};

/** "adj. 胆小的" → "adv. 胆小地" */
function translateAdverb(adverb: string, entries: Readonly<Record<string, Entry>>) {
  for (const adjective of adjectivesBehind(adverb)) {
    const line = entries[adjective]?.t.find((each) => each.startsWith('adj. '));
    const chinese =
      line
        ?.slice(5)
        .split('；')
        .filter((each) => /^[^（…]{2,}的$/.test(each)) ?? [];
    if (chinese.length > 0) {
      return `adv. ${chinese.map((each) => each.replace(/的$/, '地')).join('；')}`;
    }
  }
  return undefined;
}

async function buildWords() {
  const common = readCommonWords();
  const irregular = readIrregular();
  const inflected = new Set([...irregular.values()].flat());
  for (const [word, senses] of common) {
    for (const form of regularForms(word, partsOfSpeechIn(senses))) inflected.add(form);
  }
  const partsOfSpeech = readPartsOfSpeech();
  const chinese = await chineseFinder(partsOfSpeech);
  const entries: Record<string, Entry> = {};
  const add = (word: string, t: string[]) => {
    const p = pronounce(word);
    entries[word] = { t, ...(p && { p }) };
  };
  for (const [word, senses] of common) add(word, senses);
  for (const [word, uses] of partsOfSpeech) {
    if (common.has(word) || inflected.has(word)) continue;
    const lines = translate(word, uses, chinese);
    if (lines.length > 0) add(word, lines);
  }

  for (const [word, uses] of partsOfSpeech) {
    if (!uses.has('adv.') || Object.hasOwn(entries, word) || inflected.has(word)) continue;
    const line = translateAdverb(word, entries);
    if (line) add(word, [line]);
  }

  const forms: Record<string, string> = {};
  const addForm = (form: string, word: string) => {
    if (!Object.hasOwn(entries, form) && !Object.hasOwn(forms, form)) forms[form] = word;
  };
  for (const [word, list] of irregular) {
    if (Object.hasOwn(entries, word)) for (const form of list) addForm(form, word);
  }
  for (const [word, { t }] of Object.entries(entries)) {
    for (const form of regularForms(word, partsOfSpeechIn(t)))
      if (isSpoken(form)) addForm(form, word);
  }
  return { entries, forms };
}

const OWNERS = ['my', 'your', 'his', 'her', 'our', 'their'];
const ONESELF = ['myself', 'yourself', 'himself', 'herself', 'ourselves', 'themselves'];

/** Phrases as they are met in a text: the verb inflected, `one's` as `my`, `your` … */
function buildPhrases(partsOfSpeech: ReadonlyMap<string, ReadonlyMap<PartOfSpeech, number>>) {
  const irregular = readIrregular();
  const entries: Record<string, string[]> = {};
  const written = new Map(
    readLines('phrases.txt').map((line): [string, string[]] => {
      const [, phrase = '', senses = ''] = line.match(/^([a-z' -]+) (\S+)$/) ?? [];
      return [phrase, senses.split('；')];
    }),
  );
  for (const [phrase, senses] of written) {
    const people = /\bone's\b/.test(phrase)
      ? OWNERS.map((owner) => phrase.replace("one's", owner))
      : /\boneself\b/.test(phrase)
        ? ONESELF.map((self) => phrase.replace('oneself', self))
        : [];
    for (const form of [phrase, ...people]) {
      entries[form] = senses;
      const [verb = '', ...rest] = form.split(' ');
      if (!partsOfSpeech.get(verb)?.has('v.')) continue;
      const { thirdPerson, past, ing } = inflect(verb);
      const special = irregular.get(verb);
      for (const each of [thirdPerson, ...(special ?? past), ...ing]) {
        const inflected = [each, ...rest].join(' ');
        if (isSpoken(each) && !written.has(inflected)) entries[inflected] = senses;
      }
    }
  }
  return { entries };
}

if (process.argv[1] === import.meta.filename) {
  const words = await buildWords();
  const wordBytes = writeGzippedJson('en-zh.json.gz', words);
  const phrases = buildPhrases(readPartsOfSpeech());
  const phraseBytes = writeGzippedJson('en-phrases.json.gz', phrases);
  const count = (record: object) => Object.keys(record).length;
  console.log(
    `${count(words.entries)} words with ${count(words.forms)} forms, ${(wordBytes / 1e6).toFixed(1)} MB`,
  );
  console.log(`${count(phrases.entries)} phrases, ${(phraseBytes / 1e3).toFixed(0)} KB`);
}
