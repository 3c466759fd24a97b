// Writes dict/en-zh.json.gz and dict/en-phrases.json.gz. The commonest words and phrases are written
// by hand in english/; the rest comes from the English-Chinese dictionary.
import tagger from 'compromise/two';
import { kindOf } from '../../src/text/englishLookup/senseOrder';
import { englishStems } from '../../src/text/englishLookup/wordForms';
import { type ChineseFinder, chineseFinder } from './chineseFor';
import { type EnglishRow, readEnglishRows } from './ecdict';
import { NAME, readNeighbours, withNeighbours } from './englishNeighbours';
import { buildPhrases, readPhrases } from './englishPhrases';
import {
  isSpoken,
  type PartOfSpeech,
  readCommonWords,
  readIrregular,
  readLines,
  readPartsOfSpeech,
  regularForms,
} from './englishWords';
import { writeGzippedJson } from './output';
import { pronounce, readPhonetic } from './pronunciation';
import { readExamples } from './senseExamples';

interface Entry {
  t: string[];
  p?: string;
  /** For each sense, where they are said in different ways. */
  ps?: readonly string[];
  /** Senses with the neighbours that call for them. */
  h?: Readonly<Record<string, readonly string[]>>;
}

/** Words are taken up to this place among the commonest ones of texts. */
const MOST_WORDS = 60_000;
const MOST_CHINESE = 3;

/** "v. 看见（see 的过去式）": a form already, which takes no further ones. */
const NAMES_ITS_BASE = /（[a-z]+ 的(?:过去式|过去分词|现在分词|第三人称单数|复数)）/;

/** The parts of speech that inflect the word. `vt. 拿` and `vi. 走` are both verbs. */
const partsOfSpeechIn = (lines: readonly string[]) =>
  new Set(
    lines
      .filter((line) => !NAMES_ITS_BASE.test(line))
      .map((line) => line.slice(0, line.indexOf(' ')).replace(/^v[ti]\./, 'v.')),
  );

const bareChinese = (text: string) => text.replace(/（.*?）|[的地]$/g, '');

/** Senses that the Chinese dictionary gives too go before rare and literal ones. */
function orderGlosses(
  glosses: readonly string[],
  found: ReturnType<ChineseFinder['find']>,
): readonly string[] {
  const known = found.map(({ chinese }) => chinese);
  const isKnown = (gloss: string) => known.includes(bareChinese(gloss));
  const agreed = glosses.filter(isKnown);
  if (agreed.length > 0) return [...agreed, ...glosses.filter((gloss) => !isKnown(gloss))];
  const [first = '', ...others] = glosses;
  const spoken = found.find(({ everyday }) => everyday);
  return spoken ? [first, spoken.chinese, ...others] : glosses;
}

/** One line for each part of speech, the most used first. */
function translate(
  word: string,
  senses: EnglishRow['senses'],
  uses: Uses,
  chinese: ChineseFinder,
): string[] {
  return [...senses]
    .map(([pos, glosses]) => ({ pos, glosses, count: uses.get(pos as PartOfSpeech) ?? 0 }))
    .sort((a, b) => b.count - a.count)
    .map(({ pos, glosses }) => {
      const found = chinese.find(word, pos === 'v.');
      const shown = orderGlosses(glosses, found).slice(0, MOST_CHINESE);
      return `${pos} ${shown.join('；')}`.trim();
    });
}

/** `grace 格蕾丝` */
const readNames = () =>
  new Map(readLines('names.txt').map((line) => line.split(' ') as [string, string]));

const { lexicon } = (
  tagger.model() as { one: { lexicon: Readonly<Record<string, string | readonly string[]>> } }
).one;
const isTagged = (word: string, tag: RegExp) =>
  Object.hasOwn(lexicon, word) && [lexicon[word]].flat().some((each) => tag.test(each ?? ''));
/** First and last names, as far as the tagger knows them. */
const isName = (word: string) => isTagged(word, /Name$/);

/** "Lighter" is more than light, but litter isn't more than lit. */
const isCompared = (adjective: string) =>
  adjective.endsWith('y') || isTagged(adjective, /^Adjective$/);

/** A name has a line of its own: Jack mends the car, a jack lifts it. */
function withName(senses: readonly string[], name: string | undefined): string[] {
  const lines = senses.flatMap((line) => {
    const [mark = '', ...rest] = line.split(' ');
    const glosses = rest.join(' ').split('；');
    const names = glosses.filter((gloss) => gloss.endsWith(NAME));
    const others = glosses.filter((gloss) => !gloss.endsWith(NAME));
    return [names, others]
      .filter((each) => each.length > 0)
      .map((each) => `${mark} ${each.join('；')}`);
  });
  const isNamed = lines.some(
    (line) => line.endsWith(NAME) || (name && line.split(/[ ；]/).includes(name)),
  );
  return name && !isNamed ? [...lines, `n. ${name}${NAME}`] : lines;
}

/** Senses that only our example lines have: "n. 透镜" of "lens". */
function readNewSenses(): Map<string, readonly string[]> {
  const words = new Map<string, Set<string>>();
  for (const { word, sense, isNew } of readExamples()) {
    if (isNew) words.set(word, (words.get(word) ?? new Set()).add(sense));
  }
  return new Map([...words].map(([word, senses]) => [word, [...senses]]));
}

/** They stand last in the line of their part of speech. */
function withNewSenses(senses: readonly string[], added: readonly string[] = []): string[] {
  const lines = [...senses];
  for (const sense of added) {
    const at = lines.findIndex((line) => kindOf(line) === kindOf(sense));
    const gloss = sense.slice(sense.indexOf(' ') + 1);
    if (kindOf(sense) && at >= 0) lines[at] = `${lines[at]}；${gloss}`;
    else lines.push(sense);
  }
  return lines;
}

type Uses = ReadonlyMap<PartOfSpeech, number>;

/** Without a part of speech stand things of a trade, and the abbreviations of every trade. */
function withMarks(word: string, senses: EnglishRow['senses'], uses: Uses): EnglishRow['senses'] {
  const marked = new Map([...senses].filter(([pos]) => pos && pos !== 'abbr.'));
  const unmarked = senses.get('');
  const [usual] = [...uses].sort((a, b) => b[1] - a[1]);
  if (marked.size === 0 && unmarked && usual && word.length > 3) marked.set(usual[0], unmarked);
  return marked;
}

/** Inflected forms come last. */
const byBase = (a: EnglishRow, b: EnglishRow) => Number(Boolean(a.base)) - Number(Boolean(b.base));

async function buildWords(rows: readonly EnglishRow[], partsOfSpeech: ReadonlyMap<string, Uses>) {
  const common = readCommonWords();
  const irregular = readIrregular();
  const irregularForms = new Set([...irregular.values()].flat());
  const chinese = await chineseFinder(partsOfSpeech);
  const entries: Record<string, Entry> = {};
  const names = readNames();
  const neighbours = readNeighbours(readPhrases());
  const add = (word: string, senses: readonly string[]) => {
    const { t, h } = withNeighbours(withName(senses, names.get(word)), neighbours.get(word));
    const ps = pronounce(word, t);
    const [p] = ps;
    entries[word] = {
      t,
      ...(p && { p }),
      ...(new Set(ps).size > 1 && { ps }),
      ...(Object.keys(h).length > 0 && { h }),
    };
  };

  for (const { word, name, rank } of rows) {
    const lower = word.toLowerCase();
    if (name && (isName(lower) || rank <= MOST_WORDS) && !names.has(lower)) names.set(lower, name);
  }
  const newSenses = readNewSenses();
  for (const [word, senses] of common) add(word, withNewSenses(senses, newSenses.get(word)));
  const isForm = (word: string) =>
    englishStems(word).some((stem) => Object.hasOwn(entries, stem)) || irregularForms.has(word);
  // "Parents" are forms and nothing else; "clothing" is more than that to "clothe".
  for (const { word: written, rank, senses, base } of rows.toSorted(byBase)) {
    const word = written.toLowerCase();
    const isKnown = [word, word.replaceAll('-', '')].some((each) => Object.hasOwn(entries, each));
    if (!/^[a-z][a-z'-]+$/.test(word) || isKnown) continue;
    const uses = partsOfSpeech.get(word) ?? new Map<PartOfSpeech, number>();
    if (rank > MOST_WORDS && !(uses.size > 0 && isSpoken(word))) continue;
    if (isForm(word) && (base || /(?:ed|ing)$/.test(word))) continue;
    // "Hank" is a man; that it is a coil of wool too is known to few.
    const isOnlyName = names.has(word) && ![...uses.values()].some((count) => count > 0);
    const lines = isOnlyName ? [] : translate(word, withMarks(word, senses, uses), uses, chinese);
    if (lines.length > 0) add(word, lines);
  }
  // Towns and dishes that only the Chinese dictionary has.
  for (const [word] of partsOfSpeech) {
    const [best] = chinese.find(word, false);
    if (!best || !isSpoken(word) || Object.hasOwn(entries, word) || isForm(word)) continue;
    add(word, [`${best.pos ?? 'n.'} ${best.chinese}`]);
  }
  for (const word of names.keys()) if (!Object.hasOwn(entries, word)) add(word, []);

  for (const { word, phonetic } of rows) {
    const entry = Object.hasOwn(entries, word) ? entries[word] : undefined;
    const p = entry && !entry.p ? readPhonetic(phonetic) : '';
    if (entry && p) entry.p = p;
  }

  const forms: Record<string, string> = {};
  const addForm = (form: string, word: string) => {
    if (form !== word && !Object.hasOwn(forms, form)) forms[form] = word;
  };
  for (const [word, list] of irregular) {
    if (Object.hasOwn(entries, word)) for (const form of list) addForm(form, word);
  }
  for (const [word, { t }] of Object.entries(entries)) {
    for (const form of regularForms(word, partsOfSpeechIn(t))) {
      const isOther = /(?:er|est)$/.test(form) && Object.hasOwn(entries, form) && !isCompared(word);
      if (isSpoken(form) && !isOther) addForm(form, word);
    }
  }
  return { entries, forms };
}

if (process.argv[1] === import.meta.filename) {
  // Of "Polish" and "polish" the plain word comes first.
  const rows = readEnglishRows().sort(
    (a, b) => Number(/[A-Z]/.test(a.word)) - Number(/[A-Z]/.test(b.word)),
  );
  const partsOfSpeech = readPartsOfSpeech();
  const words = await buildWords(rows, partsOfSpeech);
  const wordBytes = writeGzippedJson('en-zh.json.gz', words);
  const phrases = buildPhrases(rows, partsOfSpeech, (word) =>
    [words.entries, words.forms].some((known) => Object.hasOwn(known, word)),
  );
  const phraseBytes = writeGzippedJson('en-phrases.json.gz', phrases);
  const count = (record: object) => Object.keys(record).length;
  console.log(
    `${count(words.entries)} words with ${count(words.forms)} forms, ${(wordBytes / 1e6).toFixed(1)} MB`,
  );
  console.log(`${count(phrases.entries)} phrases, ${(phraseBytes / 1e3).toFixed(0)} KB`);
}
