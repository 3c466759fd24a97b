// no-i18n: the analyser's parts of speech
// Writes kanaPrices.generated.json: what words and their neighbours cost in lines without kanji. It reads our
// lines with kanji, writes them in kana, and makes dearer what the analyser finds there wrongly, and cheaper
// what it misses, until it finds the same words in both.
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import type { ViterbiNode } from 'kuromoji';
import { analyse, createAnalyser, createOtherWords, tokenizeLine } from '../../src/text/analyser';
import { type PricedLattice, placeOf } from '../../src/text/analyser/cheapestWords';
import { wordsByContext } from '../../src/text/analyser/impossiblePairs';
import {
  inflectionOf,
  type KanaPriceRows,
  kindOf,
  lengthOf,
} from '../../src/text/analyser/kanaPrices';
import { ADDED_WORD_IDS } from '../../src/text/analyser/latticeBuilder';
import { hasKanji, isHiragana, katakanaToHiragana } from '../../src/text/kana';
import type { RawJmdictEntry } from '../../src/text/lookup/jmdict';
import { isPos, type Token } from '../../src/text/token';
import { GAP } from '../../src/text/writtenApart';
import { commonKanaNouns } from '../cards/kanaNouns';
import { readLines } from '../cards/lines';
import { nodeAnalyser } from '../nodeAnalyser';

const ROOT = fileURLToPath(new URL('../..', import.meta.url));
const FILE = `${ROOT}src/text/analyser/kanaPrices.generated.json`;

const ROUNDS = 8;
/** By so much a price changes at a time. */
const STEP = 150;
/** So much cheaper than any other the right words must be. */
const MARGIN = 500;
/** A smaller difference decides nothing. */
const LEAST = 30;
/** Where a word's features name its base form, behind the word itself. */
const BASE_FORM = 7;
/** Every tenth line only tells how well the prices do. */
const TRIAL = 10;

const { dictionaries } = await nodeAnalyser();
const analyser = createAnalyser(dictionaries, createOtherWords);
const contexts = wordsByContext(dictionaries);
const kinds = [...new Set(contexts.map(kindOf))];
const kindOfContext = new Map(contexts.map((word) => [word.context, kinds.indexOf(kindOf(word))]));
const wordOf = new Map(contexts.map((word) => [word.context, word]));
const inflections = new Map(contexts.map((word) => [word.context, inflectionOf(word)]));

interface TrueWord {
  readonly start: number;
  readonly end: number;
  readonly token: Token;
}

/** A clause in kana, and the words that it has. */
interface KanaClause {
  readonly text: string;
  readonly words: readonly TrueWord[];
}

/** How a line is written in kana: whether its phrases stand apart, and whether it has no katakana either. */
interface Spelling {
  readonly isApart: boolean;
  readonly isHiragana: boolean;
}

const SPELLINGS: readonly Spelling[] = [
  { isApart: false, isHiragana: false },
  { isApart: true, isHiragana: false },
  { isApart: true, isHiragana: true },
];

const kanaOf = ({ surface, reading }: Token) => (hasKanji(surface) ? reading : surface);

const opensPhrase = (token: Token, before: Token | undefined) =>
  !isPos(
    token,
    '助詞',
    '助動詞',
    '記号',
    '名詞-接尾',
    '名詞-非自立',
    '動詞-接尾',
    '動詞-非自立',
    '形容詞-非自立',
  ) &&
  !isPos(before, '接頭詞', '名詞') &&
  before !== undefined;

function clausesOf(line: string, spelling: Spelling): readonly KanaClause[] {
  if (spelling.isHiragana && !/[ァ-ヶ]/.test(line)) return [];
  const clauses: KanaClause[] = [];
  let text = '';
  let words: TrueWord[] = [];
  // Rules for everyday speech build on what the analyser makes of it: lines in kana keep their words.
  const tokens = hasKanji(line) ? tokenizeLine(analyser, line) : analyse(analyser, line);
  for (const [at, token] of tokens.entries()) {
    const kana = spelling.isHiragana ? katakanaToHiragana(kanaOf(token)) : kanaOf(token);
    if (!kana || hasKanji(kana)) return [];
    if (spelling.isApart && text && opensPhrase(token, tokens[at - 1])) text += GAP;
    words.push({ start: text.length, end: text.length + kana.length, token });
    text += kana;
    if (/[、。]$/.test(kana) || at === tokens.length - 1) {
      clauses.push({ text, words });
      [text, words] = ['', []];
    }
  }
  return clauses;
}

/** Each of them is a noun to one and an adverb to another. */
const ALIKE = ['名詞', '副詞', '接頭詞', '連体詞', '感動詞', '接続詞', 'フィラー'];

/** かった is no form of 刈る where the line has 買う. */
const lastOf = (lemma: string) => lemma.at(-1);
const lemmas = new Map<number, string>();
function lemmaOf({ name }: ViterbiNode): string {
  const id = Number(name);
  const lemma =
    lemmas.get(id) ??
    analyser.addedWords[id - ADDED_WORD_IDS]?.token.lemma ??
    dictionaries.token_info_dictionary.getFeatures(name).split(',')[BASE_FORM] ??
    '';
  lemmas.set(id, lemma);
  return lemma;
}

type Likeness = 'same' | 'whole' | 'like' | undefined;

/** Whether a word of the lattice is one that the clause has, or several nouns in one. */
function likenessOf({ words }: KanaClause, node: ViterbiNode): Likeness {
  const start = node.start_pos - 1;
  const end = start + node.surface_form.length;
  const found = words.filter((word) => word.start >= start && word.end <= end);
  const [first] = found;
  if (first?.start !== start || found.at(-1)?.end !== end) return undefined;
  const { pos = '', detail = '' } = wordOf.get(node.left_id) ?? {};
  if (found.length > 1) {
    const isCompound = found.every(({ token }) => isPos(token, '名詞', '接頭詞'));
    return isCompound && ALIKE.includes(pos) ? 'whole' : undefined;
  }
  const isInflected = pos === '動詞' || pos === '形容詞';
  if (isInflected && lastOf(lemmaOf(node)) !== lastOf(first.token.lemma)) return undefined;
  if (isPos(first.token, `${pos}-${detail}`, ...(detail === '*' ? [pos] : []))) return 'same';
  return first.token.pos === pos || (ALIKE.includes(pos) && isPos(first.token, ...ALIKE))
    ? 'like'
    : undefined;
}

/** Prices by what they are for, each with its changes weighted by when they came. */
function createPrices() {
  const places = new Map<string, number>();
  const prices: number[] = [];
  const changes: number[] = [];
  let time = 1;
  return {
    placeOf(name: string): number {
      const place = places.get(name) ?? places.size;
      if (place === places.size) {
        places.set(name, place);
        prices.push(0);
        changes.push(0);
      }
      return place;
    },
    get: (place: number) => prices[place] ?? 0,
    change(place: number, by: number) {
      prices[place] = (prices[place] ?? 0) + by;
      changes[place] = (changes[place] ?? 0) + by * time;
    },
    nextClause: () => time++,
    forget() {
      prices.fill(0);
      changes.fill(0);
      time = 1;
    },
    /** Over all rounds: the last clauses would weigh too much. */
    average() {
      for (const [place, change] of changes.entries()) {
        prices[place] = Math.round((prices[place] ?? 0) - change / time);
      }
    },
    all: () => Array.from(places, ([name, place]) => [name, prices[place] ?? 0] as const),
  };
}

const prices = createPrices();
/** The price of each kind behind each other. */
const neighbours = kinds.flatMap((before) =>
  kinds.map((after) => prices.placeOf(`neighbours ${before} ${after}`)),
);
const besideOf = (before: Choice, after: Choice) =>
  neighbours[before.kind * kinds.length + after.kind] ?? 0;

/** A word that a clause may have, and which prices it has. */
interface Choice {
  readonly node: ViterbiNode;
  readonly kind: number;
  readonly own: readonly number[];
  readonly isTrue: boolean;
  cost: number;
  before?: Choice;
}

function choicesOf(clause: KanaClause) {
  const lattice = analyser.getLattice(clause.text) as PricedLattice;
  const likeness = new Map(
    lattice.nodes_end_at.flatMap((nodes = []) =>
      nodes.map((node) => [node, likenessOf(clause, node)] as const),
    ),
  );
  // Where the very word is known, no other stands for it.
  const known = new Set(
    Array.from(likeness, ([{ start_pos }, its]) => (its === 'same' ? start_pos : undefined)),
  );
  const isTrue = (node: ViterbiNode) =>
    !node.surface_form ||
    /^(?:same|whole)$/.test(likeness.get(node) ?? '') ||
    (likeness.get(node) === 'like' && !known.has(node.start_pos));
  return Array.from(lattice.nodes_end_at, (nodes = []) =>
    nodes.map((node): Choice => {
      const { surface_form: surface, left_id: context } = node;
      const kind = kindOfContext.get(context) ?? 0;
      const own = isHiragana(surface)
        ? [
            prices.placeOf(`words ${inflections.get(context)} ${surface}`),
            prices.placeOf(`lengths ${kinds[kind]} ${lengthOf(surface)}`),
          ]
        : [];
      return { node, kind, own, isTrue: isTrue(node), cost: 0 };
    }),
  );
}

type Choices = ReturnType<typeof choicesOf>;

/** The cheapest words, the end of the clause first; nothing where the right ones aren't known. */
function findPath(choices: Choices, isTrueOnly = false, margin = 0): readonly Choice[] {
  const costs = dictionaries.connection_costs.buffer;
  for (const each of choices.slice(1).flat()) {
    each.cost = Number.POSITIVE_INFINITY;
    each.before = undefined;
    if (isTrueOnly && !each.isTrue) continue;
    const { node, own } = each;
    let price = node.cost - (each.isTrue ? 0 : margin);
    for (const place of own) price += prices.get(place);
    for (const before of choices[node.start_pos - 1] ?? []) {
      const beside =
        (costs[placeOf(costs, before.node.right_id, node.left_id)] ?? 0) +
        prices.get(besideOf(before, each));
      const cost = before.cost + beside + price;
      if (cost >= each.cost) continue;
      each.cost = cost;
      each.before = before;
    }
  }
  const path: Choice[] = [];
  for (let each = choices.at(-1)?.[0]; each; each = each.before) path.push(each);
  return path;
}

const changePrices = (path: readonly Choice[], by: number) => {
  for (const [at, each] of path.entries()) {
    for (const place of each.own) prices.change(place, by);
    const before = path[at + 1];
    if (before) prices.change(besideOf(before, each), by);
  }
};

function learnFrom(clause: KanaClause) {
  const choices = choicesOf(clause);
  const found = findPath(choices, false, MARGIN);
  prices.nextClause();
  if (found.every(({ isTrue }) => isTrue)) return;
  const right = findPath(choices, true);
  if (right.length < 2) return;
  changePrices(right, -STEP);
  changePrices(found, STEP);
}

const readRows = (name: string) =>
  readFileSync(new URL(`japanese/${name}.txt`, import.meta.url), 'utf8')
    .split('\n')
    .filter((row) => row && !row.startsWith('#'));
const examples = readRows('examples')
  .flatMap((row) => row.slice(row.indexOf(': ') + 2).split(' / '))
  .map((line) => line.replace(/[｛｝]/g, ''));
const FRAMES = [
  ['この', 'はいいね。'],
  ['そこに', 'がある。'],
  ['', 'を見た。'],
  ['もう', 'だよ。'],
] as const;
const dictionary: readonly RawJmdictEntry[] = JSON.parse(
  gunzipSync(readFileSync(`${ROOT}dict/jmdict-lite.json.gz`)).toString(),
);
const nouns = commonKanaNouns(dictionary).map(([[noun = '']], at) =>
  (FRAMES[at % FRAMES.length] ?? FRAMES[0]).join(noun),
);
const lines = [
  ...new Set([...examples, ...readRows('everydayLines'), ...readLines(ROOT), ...nouns]),
].filter((line) => /^[ぁ-ゖァ-ヺー一-\u9fff々、。！？…「」]+$/.test(line));
const clauses = lines.map((line) => SPELLINGS.flatMap((spelling) => clausesOf(line, spelling)));
const trial = clauses.filter((_, at) => at % TRIAL === 0).flat();

/** How many of the trial's clauses have the right words. */
const countRight = () =>
  trial.filter((clause) => findPath(choicesOf(clause)).every(({ isTrue }) => isTrue)).length;

function learnFromAll(some: readonly KanaClause[]) {
  prices.forget();
  for (let round = 0; round < ROUNDS; round++) for (const clause of some) learnFrom(clause);
  prices.average();
}

const before = countRight();
learnFromAll(clauses.filter((_, at) => at % TRIAL !== 0).flat());
const right = countRight();
// What our own lines have must stay: they count more than once.
const own = new Set(readLines(ROOT));
learnFromAll([...clauses, ...clauses.filter((_, at) => own.has(lines[at] ?? ''))].flat());

const rows: Record<keyof KanaPriceRows, string[]> = { words: [], lengths: [], neighbours: [] };
for (const [name, price] of prices.all()) {
  const [table = 'words', ...what] = name.split(' ');
  if (Math.abs(price) >= LEAST)
    rows[table as keyof KanaPriceRows].push(`${what.join(' ')} ${price}`);
}
writeFileSync(
  FILE,
  `${JSON.stringify(Object.fromEntries(Object.entries(rows).map(([table, its]) => [table, its.sort().join('\n')])), null, 1)}\n`,
);
console.log(
  `kanaPrices.generated.json: ${rows.words.length} words. Of ${trial.length} unseen clauses ${before} were right, and ${right} are.`,
);
