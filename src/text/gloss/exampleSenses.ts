// no-i18n: Chinese glosses
// Which of its senses a word has in its line, by what its neighbours call for and by our example lines.
import { lazy } from '../../state/lazy';
import type { Token } from '../token';
import {
  alike,
  type LineReader,
  lineAround,
  lineReader,
  vectorOf,
  type WordVectors,
} from './exampleLines';
import file from './exampleSenses.generated.json';

/** How much each kind of evidence says. */
export interface SenseWeights {
  /** For what a line has in common with one in which the word has the sense. */
  readonly lines: readonly number[];
  /** For the rest, as `evidenceFor` lists it. */
  readonly senses: readonly number[];
}

/** Its Chinese as `接（电话）/应（门）`, the vector of what that is in English, and lines that have it. */
export type KnownSense = readonly [chinese: string, vector: string, ...lines: readonly string[]];

export interface ExampleFile extends WordVectors {
  /** The commonest sense first. */
  readonly senses: Readonly<Record<string, readonly KnownSense[]>>;
  readonly weights: SenseWeights;
}

const withoutNotes = (chinese: string) => chinese.replace(/（[^）]*）|…/g, '');
/** Characters that say little alone: 上 is in 上传 and in 赶上. */
const EMPTY = /[的了地着得上下来去出起到不]/g;

/** How much two Chinese words have in common: 1 where they are the same. */
function sameness(one: string, other: string): number {
  if (one === other || withoutNotes(one) === withoutNotes(other)) return 1;
  const [a, b] = [one, other].map((text) => new Set(withoutNotes(text).replace(EMPTY, '')));
  const shared = a && b ? [...a].filter((character) => b.has(character)).length : 0;
  return (1.8 * shared) / ((a?.size ?? 0) + (b?.size ?? 0) || 1);
}

/** The place of the sense that says the same as the Chinese; -1 where none does. */
export function placeOf(chinese: string, senses: readonly KnownSense[]): number {
  const found = senses.map(([sense]) =>
    Math.max(...sense.split('/').map((each) => sameness(chinese, each))),
  );
  const most = Math.max(...found);
  return most > 0 ? found.indexOf(most) : -1;
}

/** What speaks for a sense. */
export interface Evidence {
  /** For each line with the sense, what it has in common with this one. */
  readonly lines: readonly (readonly number[])[];
  /** How rare the sense is, whether the word usually has it, and how near the topic is to what it is. */
  readonly sense: readonly number[];
}

export function evidenceFor(
  reader: LineReader,
  line: string,
  senses: readonly KnownSense[],
  usual: number,
): readonly Evidence[] {
  const company = reader.read(line);
  return senses.map(([, vector, ...lines], at) => ({
    lines: lines.map((each) => reader.compare(company, reader.read(each))),
    sense: [Math.log(1 + at), Number(at === usual), alike(company.topic, vectorOf(vector))],
  }));
}

export const weigh = (weights: readonly number[], values: readonly number[]): number =>
  values.reduce((sum, value, at) => sum + value * (weights[at] ?? 0), 0);

/** One line that is much like this one says more than several that are a little. */
export function scoreOf({ lines, sense }: Evidence, weights: SenseWeights): number {
  const sum = lines.reduce((total, line) => total + Math.exp(weigh(weights.lines, line)), 0.5);
  return Math.log(sum / (lines.length + 0.5)) + weigh(weights.senses, sense);
}

const known = file as unknown as ExampleFile;
const reader = lazy(() => lineReader(known));

export const readSenses = () => known.senses;

/** So much likelier than the usual sense another one must be: most lines have the usual one. */
export const SURE = 2;

/**
 * The Chinese of the sense that the word has in its line, where our examples tell it from the usual one.
 *
 * @param spellings The first that has examples counts.
 * @param usual What the word mostly means.
 */
export function senseByExamples(
  tokens: readonly Token[],
  { tokenStart, tokenEnd }: { readonly tokenStart: number; readonly tokenEnd: number },
  spellings: readonly string[],
  usual: string,
): readonly string[] {
  const word = spellings.find((spelling) => Object.hasOwn(known.senses, spelling));
  const senses = (word && known.senses[word]) || [];
  const place = placeOf(usual, senses);
  // 暇すぎる is "too", and no time goes by.
  if (place < 0) return [];
  const line = lineAround(tokens, tokenStart, tokenEnd);
  const scores = evidenceFor(reader(), line, senses, place).map((each) =>
    scoreOf(each, known.weights),
  );
  const most = Math.max(...scores);
  const isTold = most - (scores[place] ?? 0) >= SURE;
  return isTold ? (senses[scores.indexOf(most)]?.[0].split('/') ?? []) : [];
}
