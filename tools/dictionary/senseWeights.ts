// Writes how much each kind of evidence says about what a word means in its line
// (src/text/englishLookup/senseWeights.generated.json), learned from our example lines. Each line is
// compared with the others of its word, never with itself.
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import type { EnglishDict } from '../../src/text/englishLookup/englishDictionary';
import {
  type ExampleFile,
  exampleReader,
  type Likenesses,
} from '../../src/text/englishLookup/exampleLines';
import { evidenceOf, findCandidates, scoreSenses } from '../../src/text/englishLookup/senseOrder';
import { wordUseIn } from '../../src/text/englishLookup/wordUse';
import { readExamples } from './senseExamples';

const fileAt = (path: string) => fileURLToPath(new URL(`../../${path}`, import.meta.url));
const read = (name: string): unknown =>
  JSON.parse(gunzipSync(readFileSync(fileAt(`dict/${name}`))).toString());

/** So many parts: a line is compared with those of other parts, for each sense alike. */
const PARTS = 4;
const ROUNDS = 20;

interface Example {
  /** For each sense what speaks for it, the right one first. */
  readonly senses: readonly (readonly number[])[];
  readonly part: number;
  /**
   * Common senses are met more often than these lines have them: a word's second one about a third as
   * often as its first.
   */
  readonly weight: number;
}

function readEvidence(): Example[] {
  const dict = read('en-zh.json.gz') as EnglishDict;
  const file = read('en-senses.json.gz') as ExampleFile;
  const readers = Array.from({ length: PARTS }, (_, part) => {
    const withoutPart = ([definition = '', ...lines]: readonly string[]) => [
      definition,
      ...lines.filter((_, at) => at % PARTS !== part),
    ];
    const senses = Object.entries(file.senses).map(([word, own]) => [
      word,
      Object.fromEntries(
        Object.entries(own)
          .map(([sense, lines]) => [sense, withoutPart(lines)] as const)
          .filter(([, lines]) => lines.length > 1),
      ),
    ]);
    return exampleReader({ ...file, senses: Object.fromEntries(senses) });
  });
  const counts = new Map<string, number>();
  return readExamples().flatMap(({ word, sense, line, start }) => {
    const at = counts.get(`${word} ${sense}`) ?? 0;
    counts.set(`${word} ${sense}`, at + 1);
    const part = at % PARTS;
    const entry = Object.hasOwn(dict.entries, word) ? dict.entries[word] : undefined;
    const use = entry && wordUseIn(line, start);
    const likenesses: Likenesses = readers[part]?.(word, line, start) ?? {};
    if (!use || !likenesses[sense] || Object.keys(likenesses).length < 2) return [];
    const scores = scoreSenses(entry.t, use);
    const candidates = findCandidates(word, entry, use, likenesses);
    const evidence = (likeness: readonly number[]) => {
      const [best] = candidates
        .filter((each) => each.likeness === likeness)
        .sort((a, b) => b.fit - a.fit);
      return best ? evidenceOf(best, scores[best.place] ?? 0) : [];
    };
    const right = likenesses[sense];
    const senses = Object.keys(file.senses[word] ?? {});
    return {
      senses: [right, ...Object.values(likenesses).filter((each) => each !== right)].map(evidence),
      part,
      weight: (1 + senses.indexOf(sense)) ** -1.5,
    };
  });
}

const totalOf = (weights: readonly number[], evidence: readonly number[]) =>
  evidence.reduce((sum, value, at) => sum + value * (weights[at] ?? 0), 0);

/** Logistic regression: each example moves the weights towards its answer. */
function learn(examples: readonly Example[]): number[] {
  const size = examples[0]?.senses[0]?.length ?? 0;
  const spread = Array.from({ length: size }, (_, at) =>
    Math.sqrt(
      examples.reduce((sum, { senses }) => sum + (senses[0]?.[at] ?? 0) ** 2, 0) / examples.length,
    ),
  );
  const weights = spread.map(() => 0);
  for (let round = 0; round < ROUNDS; round++) {
    for (const { senses, weight } of examples) {
      const totals = senses.map((each) => totalOf(weights, each));
      const most = Math.max(...totals);
      const odds = totals.map((total) => Math.exp(total - most));
      const sum = odds.reduce((a, b) => a + b);
      const step = (0.02 * weight) / (1 + round);
      for (const [place, evidence] of senses.entries()) {
        const change = step * (Number(place === 0) - (odds[place] ?? 0) / sum);
        for (const [at, value] of evidence.entries()) {
          weights[at] = (weights[at] ?? 0) + (change * value) / (spread[at] || 1) ** 2;
        }
      }
    }
  }
  return weights;
}

function measure(examples: readonly Example[], weights: readonly number[]) {
  const isRight = ({ senses }: Example) => {
    const [right = 0, ...others] = senses.map((each) => totalOf(weights, each));
    return others.every((other) => other < right);
  };
  const total = (list: readonly Example[]) => list.reduce((sum, { weight }) => sum + weight, 0);
  const right = examples.filter(isRight);
  return [right.length / examples.length, total(right) / total(examples)].map(
    (part) => `${(part * 100).toFixed(1)} %`,
  );
}

const examples = readEvidence();
const unseen = examples.filter(({ part }) => part === 0);
const told = measure(unseen, learn(examples.filter(({ part }) => part !== 0)));
const weights = learn(examples).map((weight) => Number(weight.toFixed(2)));
writeFileSync(
  fileAt('src/text/englishLookup/senseWeights.generated.json'),
  `${JSON.stringify(weights)}\n`,
);
console.log(
  `${examples.length} lines; of unseen ones ${told.join(', common senses counting more ')}`,
);
