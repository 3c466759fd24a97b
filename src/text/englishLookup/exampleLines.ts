// How much a line is like lines in which a word has a known sense.
import { isRecord, isText } from '../../outsideData/checks';
import { straightQuotes } from './wordForms';

/** Example lines, and what tells which words are met in the same company. */
export interface ExampleFile {
  /** The commonest first, with a blank between them. */
  readonly words: string;
  /** A letter from a to e for each word and axis: words of one topic have like letters. */
  readonly vectors: string;
  /**
   * By word and sense, "n. 车牌" of "plate", the lines in which it means that, with ~ before the word.
   */
  readonly senses: Readonly<Record<string, Readonly<Record<string, readonly string[]>>>>;
}

export const isExampleFile = (file: unknown): file is ExampleFile =>
  isRecord(file) && isText(file.words) && isText(file.vectors) && isRecord(file.senses);

export const AXES = 100;
/** The letter of 0. */
const MIDDLE = 'c'.charCodeAt(0);

/** What stands around a word. */
interface Company {
  /** What the whole line is about, then what stands before the word, and behind it. */
  readonly topics: Float32Array;
  /** The words beside it, with how much they count. */
  readonly neighbours: ReadonlyMap<string, number>;
}

/** These are met everywhere and tell no topic. */
export const COMMONEST = 54;
/** How much each further word counts for the topic, and beside the word. */
const FAR = 0.9;
const NEAR = 0.6;
export const MOST_NEIGHBOURS = 4;
/** How much each kind of likeness counts, the topic being 1: they were tried with our example lines. */
const SIDES = 0.5;
const NEIGHBOURS = 0.3;
const FORM = 0.15;

type Vectors = (word: string) => { readonly axes: Float32Array; readonly weight: number };

/** Words of one topic have like vectors, and rare words tell more. */
function vectorReader({ words, vectors }: ExampleFile): Vectors {
  const ranks = new Map(words.split(' ').map((word, rank) => [word, rank]));
  const nothing = { axes: new Float32Array(AXES), weight: 0 };
  const known = new Map<number, ReturnType<Vectors>>();
  return (word) => {
    const rank = ranks.get(word) ?? ranks.get(word.replace(/'.*/, '')) ?? 0;
    if (rank <= COMMONEST) return nothing;
    const found = known.get(rank);
    if (found) return found;
    const axes = Float32Array.from(
      { length: AXES },
      (_, axis) => vectors.charCodeAt(rank * AXES + axis) - MIDDLE,
    );
    const length = Math.hypot(...axes) || 1;
    const read = {
      axes: axes.map((each) => each / length),
      weight: Math.log(rank / COMMONEST),
    };
    known.set(rank, read);
    return read;
  };
}

const dot = (a: Float32Array, b: Float32Array) => {
  let sum = 0;
  for (let at = 0; at < a.length; at++) sum += (a[at] ?? 0) * (b[at] ?? 0);
  return sum;
};

/** @param isWhole Whether nothing else stands before and behind the text. */
function readCompany(vectorOf: Vectors, text: string, start: number, isWhole = true): Company {
  const tokens = Array.from(
    straightQuotes(text.toLowerCase()).matchAll(/[\p{L}\d]+(?:'\p{L}+)?|[^\p{L}\d\s'"~-]+/gu),
    ({ 0: token, index }) => ({ token: /^[\p{L}\d]/u.test(token) ? token : '|', index }),
  );
  const own = tokens.findLastIndex(({ index }) => index <= start);
  const topics = new Float32Array(3 * AXES);
  const add = (part: number, { axes, weight }: ReturnType<Vectors>, share: number) => {
    for (let axis = 0; axis < AXES; axis++) {
      const at = part * AXES + axis;
      topics[at] = (topics[at] ?? 0) + (axes[axis] ?? 0) * weight * share;
    }
  };
  for (const [at, { token }] of tokens.entries()) {
    if (at === own) continue;
    const between = Math.abs(at - own) - 1;
    add(0, vectorOf(token), FAR ** between);
    add(at < own ? 1 : 2, vectorOf(token), NEAR ** between);
  }
  for (const [part, share] of [1, SIDES, SIDES].entries()) {
    const topic = topics.subarray(part * AXES, (part + 1) * AXES);
    const length = Math.sqrt(dot(topic, topic) / share) || 1;
    for (let axis = 0; axis < AXES; axis++) topic[axis] = (topic[axis] ?? 0) / length;
  }
  const neighbours = new Map(isWhole ? [[`~${tokens[own]?.token}`, Math.sqrt(FORM)]] : []);
  for (const side of [-1, 1]) {
    for (let between = 0; between < MOST_NEIGHBOURS; between++) {
      const token = tokens[own + side * (between + 1)]?.token ?? (isWhole ? '|' : '');
      const name = `${side} ${token}`;
      if (token !== '' && !neighbours.has(name))
        neighbours.set(name, Math.sqrt(NEIGHBOURS) * NEAR ** between);
      // Before and behind a mark stands something else.
      if (token === '|' || token === '') break;
    }
  }
  return { topics, neighbours };
}

function likeness(one: Company, other: Company): number {
  let sum = dot(one.topics, other.topics);
  for (const [name, share] of one.neighbours) sum += share * (other.neighbours.get(name) ?? 0);
  return sum;
}

/** How much two words are met in the same company: 1 for the same word, some 0 where they have nothing in common. */
export type WordLikeness = (word: string, other: string) => number;

export function wordLikeness(file: ExampleFile): WordLikeness {
  const vectorOf = vectorReader(file);
  return (word, other) => dot(vectorOf(word).axes, vectorOf(other).axes);
}

/** Words for those that stand for many in the neighbours that call for a sense. */
const WILDCARDS: Readonly<Record<string, string>> = {
  '+': 'it',
  '#': 'ten',
  "one's": 'his',
  be: 'is',
  '-ing': 'going',
};

/** "The car was ~" is a piece of a line; a word alone may stand anywhere. */
function readClue(vectorOf: Vectors, neighbours: string): Company {
  const words = neighbours
    .split(' ')
    .filter((word) => !/^(?:\*|[A-Z]+)$/.test(word))
    .map((word) => WILDCARDS[word] ?? word);
  const text = words.includes('~') ? words.join(' ') : `${words.join(' ')} | ~`;
  return readCompany(vectorOf, text.replace('~', 'it'), text.indexOf('~'), false);
}

/** A line in which the word has a sense, or the neighbours that call for it. */
interface Example {
  readonly sense: string;
  readonly company: Company;
  /** How much it says alone. */
  readonly trust: number;
}

const LINE_TRUST = 1;
const CLUE_TRUST = 0.4;
const MOST_STEPS = 30;
const SMALL = 1e-6;

/** What stands around the word in all the lines together, each counting as much as its share. */
function mix(lines: readonly Example[], shares: Float32Array): Company {
  const topics = new Float32Array(3 * AXES);
  const neighbours = new Map<string, number>();
  for (const [at, { company }] of lines.entries()) {
    const share = shares[at] ?? 0;
    for (let axis = 0; axis < topics.length; axis++)
      topics[axis] = (topics[axis] ?? 0) + share * (company.topics[axis] ?? 0);
    for (const [name, own] of company.neighbours)
      neighbours.set(name, (neighbours.get(name) ?? 0) + share * own);
  }
  return { topics, neighbours };
}

/**
 * How much of a line each of the examples makes up, so that what many of them share counts once: ridge
 * regression, solved with conjugate gradients.
 */
function sharesOf(lines: readonly Example[], company: Company): Float32Array {
  const shares = new Float32Array(lines.length);
  const rest = Float32Array.from(lines, (line) => likeness(line.company, company));
  const step = rest.slice();
  let error = dot(rest, rest);
  for (let count = 0; count < MOST_STEPS && error > SMALL; count++) {
    const mixed = mix(lines, step);
    const moved = Float32Array.from(
      lines,
      (line, at) => likeness(line.company, mixed) + (step[at] ?? 0) / line.trust,
    );
    const length = error / dot(step, moved);
    for (const [at, value] of step.entries()) {
      shares[at] = (shares[at] ?? 0) + length * value;
      rest[at] = (rest[at] ?? 0) - length * (moved[at] ?? 0);
    }
    const left = dot(rest, rest);
    for (const [at, value] of rest.entries()) step[at] = value + (left / error) * (step[at] ?? 0);
    error = left;
  }
  return shares;
}

/** By sense, the commonest first, how much more of the line its examples make up than others. */
export type Likenesses = ReadonlyMap<string, number>;

/** Senses with the neighbours that call for them: "v. 躺" of "lie" with "~ down". */
type Clues = Readonly<Record<string, readonly string[]>>;

export type ExampleReader = (
  headword: string,
  clues: Clues | undefined,
  line: string,
  start: number,
) => Likenesses;

const glossesIn = (sense: string) => sense.slice(sense.indexOf(' ') + 1).split('；');
const markOf = (sense: string) =>
  sense
    .replace(/^v[ti]\./, 'v.')
    .split(' ', 1)
    .join();
const isSame = (sense: string, other: string) =>
  markOf(sense) === markOf(other) &&
  glossesIn(sense).some((gloss) => glossesIn(other).includes(gloss));

export function exampleReader(file: ExampleFile): ExampleReader {
  const vectorOf = vectorReader(file);
  const sensesOf = (headword: string) =>
    Object.hasOwn(file.senses, headword) ? (file.senses[headword] ?? {}) : {};

  function examplesOf(headword: string, clues: Clues): readonly Example[] {
    const senses = Object.entries(sensesOf(headword));
    const written = senses.flatMap(([sense, texts]) =>
      texts.map((text) => {
        const company = readCompany(vectorOf, text, text.indexOf('~') + 1);
        return { sense, company, trust: LINE_TRUST };
      }),
    );
    const called = Object.entries(clues).flatMap(([clue, neighbours]) => {
      const [sense] = senses.find(([each]) => isSame(each, clue)) ?? [];
      if (!sense) return [];
      return neighbours.map((each) => ({
        sense,
        company: readClue(vectorOf, each),
        trust: CLUE_TRUST,
      }));
    });
    return [...written, ...called];
  }

  /** A word is often looked up again at once. */
  let last: { readonly headword: string; readonly lines: readonly Example[] } | undefined;
  return (headword, clues = {}, text, start) => {
    if (last?.headword !== headword) last = { headword, lines: examplesOf(headword, clues) };
    const { lines } = last;
    const shares = sharesOf(lines, readCompany(vectorOf, text, start));
    const trusted = lines.reduce((sum, { trust }) => sum + trust, 0);
    const usual = shares.reduce((sum, share) => sum + share, 0) / trusted;
    const found = new Map(Object.keys(sensesOf(headword)).map((sense) => [sense, 0]));
    for (const [at, { sense, trust }] of lines.entries()) {
      found.set(sense, (found.get(sense) ?? 0) + (shares[at] ?? 0) - usual * trust);
    }
    return found;
  };
}
