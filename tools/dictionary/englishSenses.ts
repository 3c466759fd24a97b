// Writes src/text/gloss/englishSenses.generated.ts: which English sense a Japanese word has where it
// means this or that in Chinese, unless that is the first sense anyway. Run it after the scripts that
// write to dict/, and where rows changed in src/text/gloss.
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import { collocations } from '../../src/text/gloss/collocations';
import { readSenses } from '../../src/text/gloss/exampleSenses';
import { GRAMMAR_ROWS } from '../../src/text/gloss/grammarRows';
import { MEANINGS_BY_NEIGHBOUR } from '../../src/text/gloss/meaningsByNeighbour';
import { buildJmdictIndex, type JmdictEntry, lookupJmdict } from '../../src/text/lookup';
import { senseMatcher } from './senseMatch';

const pathOf = (path: string) => fileURLToPath(new URL(`../../${path}`, import.meta.url));
const target = pathOf('src/text/gloss/englishSenses.generated.ts');
const index = buildJmdictIndex(
  JSON.parse(gunzipSync(readFileSync(pathOf('dict/jmdict-lite.json.gz'))).toString()),
);
const { entries: table } = JSON.parse(readFileSync(pathOf('dict/zh-gloss.json'), 'utf8')) as {
  entries: Record<string, readonly string[]>;
};

/**
 * Words come as "lemma|reading" or as the lemma alone, which leaves the reading empty.
 */
const entryOf = (word: string): JmdictEntry | undefined => {
  const [lemma = '', reading = ''] = word.split('|');
  return lookupJmdict(index, { lemma, reading, pos: '' });
};

/** A word with its Chinese, and the nouns that it goes with then; none where it mostly means that. */
type Use = readonly [word: string, chinese: string | undefined, nouns?: readonly string[]];

/**
 * An empty row becomes a single empty cell. `usesOf` makes a use with empty Chinese of it, which
 * the loop over `uses` drops.
 */
const cellsOf = (rows: string) =>
  rows.split('\n').map((row) => row.split('/').map((cell) => cell.trim()));

/**
 * Gives one use for each word between spaces, with only the first of the Chinese words between
 * commas. Nouns are runs of kanji and katakana; a single katakana doesn't count. Where there are
 * none the list is empty, not undefined, so the use isn't taken for the usual meaning.
 */
function usesOf(words = '', before = '', after = '', chinese = ''): readonly Use[] {
  const nouns = `${before} ${after}`.match(/[一-龯ァ-ヶー]{2,}|[一-龯]/g) ?? [];
  return words.split(' ').map((word): Use => [word, chinese.split(',')[0], nouns]);
}

const uses: readonly Use[] = [
  ...collocations().flatMap(({ verbs, nouns, zh }) =>
    verbs.map((verb): Use => [verb, zh.split(',')[0], nouns]),
  ),
  ...cellsOf(MEANINGS_BY_NEIGHBOUR).flatMap(([words, before, after, chinese]) =>
    usesOf(words, before, after, chinese),
  ),
  ...cellsOf(GRAMMAR_ROWS).flatMap(([words, , before, after, chinese]) =>
    usesOf(words, before, after, chinese),
  ),
  ...Object.entries(readSenses()).flatMap(([word, senses]) =>
    senses.flatMap(([chinese, , ...lines]) => {
      // Only what stands directly before a slash in an example line counts as a neighbour.
      const beside = lines.flatMap((line) => line.match(/[一-龯ァ-ヶー]+(?=\/)/g) ?? []);
      return chinese.split('/').map((each): Use => [word, each, beside]);
    }),
  ),
  ...Object.entries(table).map(([word, [chinese]]): Use => [word, chinese]),
];

/** As few words of the sense as tell it from those before it. */
function beginningOf(senses: JmdictEntry['senses'], at: number): string {
  const [gloss = ''] = senses[at] ?? [];
  const isTaken = (text: string) =>
    senses.slice(0, at).some((glosses) => glosses.some((each) => each.startsWith(text)));
  // Places where a word ends, except after a leading "to" or "to be", which tell nothing. If an
  // earlier sense has "to turn on", then "to turn off" is tried as "to turn", which is taken, and
  // then as "to turn off", which is free.
  const ends = [...gloss.matchAll(/(?<!^to|^to be)(?= |$)/g)].map((match) => match.index);
  const end = ends.find((place) => !isTaken(gloss.slice(0, place)));
  // If every beginning is taken, `end` is undefined and the whole gloss is returned.
  return gloss.slice(0, end);
}

const matcher = await senseMatcher();
const entries = new Map<string, { entry: JmdictEntry; nouns: Set<string>; isUsual: boolean }>();
for (const [word, chinese, nouns] of uses) {
  const entry = entryOf(word);
  // No 十一号 tells the eleventh from eleven days.
  if (!entry || !chinese || /^[一二三四五六七八九十]+号$/.test(chinese)) continue;
  // 乗れる goes by 乗る.
  if (entry.senses.length < 2 || entry.senses[0]?.[0]?.startsWith('to be able to')) continue;
  // The entry's first spelling, not the word as written in the source, so that different spellings
  // of an entry share one row for the same Chinese.
  const key = `${entry.kanji[0] ?? entry.kana[0]} / ${chinese}`;
  // The first use of a key settles the entry; later ones add their nouns to it.
  const known = entries.get(key) ?? { entry, nouns: new Set(), isUsual: false };
  entries.set(key, known);
  // Only uses from the gloss table come without a list of nouns.
  if (!nouns) known.isUsual = true;
  for (const noun of nouns ?? []) known.nouns.add(noun);
}
const rows = Array.from(entries, ([key, { entry, nouns, isUsual }]) => {
  // The neighbours are handed over in English, as the glosses of their own first sense; nouns that
  // aren't in the dictionary add nothing.
  const beside = [...nouns].flatMap((noun) => entryOf(noun.replace('~', ''))?.senses[0] ?? []);
  // The Chinese is cut out of the key again, two characters on from the slash. An `at` of 0 is the
  // first sense, which needs no row.
  const at = matcher.find(key.slice(key.indexOf('/') + 2), entry.senses, beside, isUsual);
  return at ? [`${key} / ${beginningOf(entry.senses, at)}`] : [];
}).flat();
// Sorting keeps the order of the rows independent of the order of the sources.
writeFileSync(
  target,
  `// no-i18n: study material: Japanese words and their Chinese glosses
/** Written by tools/dictionary/englishSenses.ts: \`word / Chinese / how the dictionary's sense begins\`. */
export const GENERATED_ROWS = \`
${rows.sort().join('\n')}
\`;
`,
);
console.log(`${rows.length} of ${entries.size} uses`);
