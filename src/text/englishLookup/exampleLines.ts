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
   * By word and sense, "n. 车牌" of "plate": what it is in English, then lines with ~ before the word.
   */
  readonly senses: Readonly<Record<string, Readonly<Record<string, readonly string[]>>>>;
}

export const isExampleFile = (file: unknown): file is ExampleFile =>
  isRecord(file) && isText(file.words) && isText(file.vectors) && isRecord(file.senses);

export const AXES = 100;
/** The letter of 0. */
const MIDDLE = 'c'.charCodeAt(0);

/** What stands around a word. */
export interface Company {
  /** What the line is about: the sum of its words, the near ones counting more. */
  readonly topic: Float32Array;
  /** The word itself, its neighbours and theirs; | stands for a mark or an end. */
  readonly neighbours: readonly string[];
}

/** These are met everywhere and tell no topic. */
const COMMONEST = 54;
const FALLING = 0.9;
const PLACES = [0, 1, -1, 2, -2];

/** Reads what stands around the word at `start`; without it, what the whole text is about. */
export type CompanyReader = (text: string, start?: number) => Company;

export function companyReader({ words, vectors }: ExampleFile): CompanyReader {
  const ranks = new Map(words.split(' ').map((word, rank) => [word, rank]));
  return (text, start = -1) => {
    const tokens = Array.from(
      straightQuotes(text.toLowerCase()).matchAll(/[\p{L}\d]+(?:'\p{L}+)?|[^\p{L}\d\s'"~-]+/gu),
      ({ 0: token, index }) => ({ token: /^[\p{L}\d]/u.test(token) ? token : '|', index }),
    );
    const at = tokens.findLastIndex(({ index }) => index <= start);
    const topic = new Float32Array(AXES);
    for (const [place, { token }] of tokens.entries()) {
      const rank = ranks.get(token) ?? 0;
      if (place === at || rank <= COMMONEST) continue;
      const letters = Array.from(
        { length: AXES },
        (_, axis) => vectors.charCodeAt(rank * AXES + axis) - MIDDLE,
      );
      const distance = at < 0 ? 0 : Math.abs(place - at) - 1;
      const weight = (Math.log(rank / COMMONEST) * FALLING ** distance) / Math.hypot(...letters);
      for (const [axis, letter] of letters.entries())
        topic[axis] = (topic[axis] ?? 0) + letter * weight;
    }
    const length = Math.hypot(...topic) || 1;
    return {
      topic: topic.map((each) => each / length),
      neighbours: at < 0 ? [] : PLACES.map((place) => tokens[at + place]?.token ?? '|'),
    };
  };
}

const cosine = (a: Float32Array, b: Float32Array) =>
  a.reduce((sum, each, axis) => sum + each * (b[axis] ?? 0), 0);

/** How much two words are met in the same company: 1 for the same word, some 0 where they have nothing in common. */
export type WordLikeness = (word: string, other: string) => number;

export function wordLikeness(file: ExampleFile): WordLikeness {
  const read = companyReader(file);
  const topics = new Map<string, Float32Array>();
  const topicOf = (word: string) => {
    const known = topics.get(word) ?? read(word).topic;
    topics.set(word, known);
    return known;
  };
  return (word, other) => cosine(topicOf(word), topicOf(other));
}

/** How much the topic is like that of others, and how often each neighbour is the same there. */
export function likeness(company: Company, others: readonly Company[]): readonly number[] {
  const mean = (of: (other: Company) => number) =>
    others.reduce((sum, other) => sum + of(other), 0) / Math.max(1, others.length);
  return [
    mean(({ topic }) => cosine(company.topic, topic)),
    ...PLACES.map((_, place) =>
      mean(({ neighbours }) => Number(neighbours[place] === company.neighbours[place])),
    ),
  ];
}

/**
 * By sense, what speaks for it: how rare it is, then how much nearer than those of the word's other
 * senses its definition is, and the lines in which the word means that.
 */
export type Likenesses = Readonly<Record<string, readonly number[]>>;

export type ExampleReader = (headword: string, line: string, start: number) => Likenesses;

export function exampleReader(file: ExampleFile): ExampleReader {
  const read = companyReader(file);
  return (headword, line, start) => {
    const senses = Object.hasOwn(file.senses, headword) ? file.senses[headword] : undefined;
    if (!senses) return {};
    const company = read(line, start);
    const found = Object.values(senses).map(([definition = '', ...lines]) => {
      const companies = lines.map((each) => read(each, each.indexOf('~') + 1));
      return [cosine(company.topic, read(definition).topic), ...likeness(company, companies)];
    });
    const usual = (at: number) =>
      found.reduce((sum, signs) => sum + (signs[at] ?? 0), 0) / found.length;
    return Object.fromEntries(
      Object.keys(senses).map((sense, place) => [
        sense,
        [Math.log(1 + place), ...(found[place] ?? []).map((sign, at) => sign - usual(at))],
      ]),
    );
  };
}
