// Writes how much each kind of evidence says about what a word means in its line
// (src/text/englishLookup/senseWeights.generated.json), learned from our example lines. Each line is
// compared with others of its word, never with itself.
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import type { EnglishDict } from '../../src/text/englishLookup/englishDictionary';
import { type ExampleFile, exampleReader } from '../../src/text/englishLookup/exampleLines';
import { evidenceOf, findCandidates, kindOf } from '../../src/text/englishLookup/senseOrder';
import { wordUseIn } from '../../src/text/englishLookup/wordUse';
import { readExamples } from './senseExamples';

const fileAt = (path: string) => fileURLToPath(new URL(`../../${path}`, import.meta.url));
const read = (name: string): unknown =>
  JSON.parse(gunzipSync(readFileSync(fileAt(`dict/${name}`))).toString());

/** A line is compared with those of other parts, for each sense alike. */
const PARTS = 4;
const ROUNDS = 20;
/** Few weights are learnt: one word in four teaches them. */
const TEACHING = 4;

interface Example {
  /** For each sense what speaks for it, the right one first. */
  readonly senses: readonly (readonly number[])[];
  readonly isKeptAside: boolean;
  /**
   * Common senses are met more often than these lines have them: in novels and articles each was about
   * 0.4 times as frequent as the one before it.
   */
  readonly weight: number;
}

function readEvidence(): Example[] {
  const dict = read('en-zh.json.gz') as EnglishDict;
  const file = read('en-senses.json.gz') as ExampleFile;
  const readers = Array.from({ length: PARTS }, (_, part) => {
    const senses = Object.entries(file.senses).map(([word, own]) => [
      word,
      Object.fromEntries(
        Object.entries(own)
          .map(([sense, lines]) => [sense, lines.filter((_, at) => at % PARTS !== part)] as const)
          .filter(([, lines]) => lines.length > 0),
      ),
    ]);
    return exampleReader({ ...file, senses: Object.fromEntries(senses) });
  });
  const counts = new Map<string, number>();
  const places = new Map(Object.keys(file.senses).map((word, place) => [word, place]));
  return readExamples().flatMap(({ word, sense, line, start, isKeptAside }) => {
    const at = counts.get(`${word} ${sense}`) ?? 0;
    counts.set(`${word} ${sense}`, at + 1);
    if (!isKeptAside && (places.get(word) ?? 0) % TEACHING > 0) return [];
    const entry = Object.hasOwn(dict.entries, word) ? dict.entries[word] : undefined;
    const use = entry && wordUseIn(line, start);
    const read = readers[at % PARTS];
    if (!use || !read) return [];
    const likenesses = read(word, entry.h, line, start);
    const senses = [...likenesses.keys()].filter((each) => kindOf(each) === kindOf(sense));
    if (!senses.includes(sense) || senses.length < 2) return [];
    const candidates = findCandidates(word, entry, use, likenesses);
    const evidence = (meant: string) => {
      const [best] = candidates
        .filter((each) => each.sense === meant)
        .sort((a, b) => b.fit - a.fit);
      return best ? evidenceOf(best) : [];
    };
    return {
      senses: [sense, ...senses.filter((each) => each !== sense)].map(evidence),
      isKeptAside,
      weight: 0.4 ** senses.indexOf(sense),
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
const unseen = examples.filter(({ isKeptAside }) => isKeptAside);
const weights = learn(examples.filter(({ isKeptAside }) => !isKeptAside)).map((weight) =>
  Number(weight.toFixed(2)),
);
const told = measure(unseen, weights);
writeFileSync(
  fileAt('src/text/englishLookup/senseWeights.generated.json'),
  `${JSON.stringify(weights)}\n`,
);
console.log(
  `${examples.length} lines; of unseen ones ${told.join(', common senses counting more ')}`,
);
