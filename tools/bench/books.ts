import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { strFromU8, strToU8, unzipSync } from 'fflate';
import { parseHTML } from 'linkedom';
import { bookFiles, type SampleBook } from '../../fixtures/bookFiles';
import { parseBookFile } from '../../src/reader/books';
import type { Measurement } from '../measurement';

const SENTENCES = [
  'The ship lay at the quay, and nobody was there.',
  '“Wait & see,” she said, and _looked_ at the sea.',
  'Il était tard; où aller ?',
];

/** A novel has some twenty chapters of five hundred lines. */
const novelOf = (chapters: number): SampleBook => ({
  title: 'The Quay',
  chapters: Array.from({ length: chapters }, (_, at) => ({
    title: `Chapter ${at + 1}`,
    paras: Array.from({ length: 500 }, (_, line) => `${line} ${SENTENCES[line % 3]}`),
  })),
});

function timeOf(work: () => unknown): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}

/** The best runs of both, taken in turn: whatever else the machine does meets both. */
function ratio(work: () => unknown, bare: () => unknown): number {
  const times = Array.from({ length: 15 }, () => [timeOf(work), timeOf(bare)] as const);
  return Math.min(...times.map(([time]) => time)) / Math.min(...times.map(([, time]) => time));
}

const epub = bookFiles.epub(novelOf(20));

/** What no reader of such a book can do without. */
function buildDocuments() {
  for (const [name, bytes] of Object.entries(unzipSync(epub))) {
    if (name.endsWith('.xhtml')) parseHTML(strFromU8(bytes));
  }
}

const textOf = (chapters: number) => bookFiles.txt(novelOf(chapters));

const DIALOGUE = '「誰だ？」\n　彼は港へ｜歩《ある》いて行った。誰もいない。\n';
const japaneseOf = (lines: number) => strToU8(DIALOGUE.repeat(lines));

const growthOf = (name: string, short: Uint8Array, long: Uint8Array) =>
  ratio(
    () => parseBookFile(name, long),
    () => parseBookFile(name, short),
  );

function usedBytes(): number {
  setFlagsFromString('--expose-gc');
  runInNewContext('gc')();
  return process.memoryUsage().heapUsed;
}

export const measurements: readonly Measurement[] = [
  {
    name: 'an EPUB, against unzipping it and building its documents',
    unit: '×',
    atMost: 1.5,
    measure: () => ratio(() => parseBookFile('a.epub', epub), buildDocuments),
  },
  {
    name: 'a text twice as long',
    unit: '×',
    atMost: 2.2,
    measure: () => growthOf('a.txt', textOf(40), textOf(80)),
  },
  {
    name: 'a Japanese text twice as long',
    unit: '×',
    atMost: 2.2,
    measure: () => growthOf('a.txt', japaneseOf(20_000), japaneseOf(40_000)),
  },
  {
    name: 'memory after a hundred books, against before',
    unit: '×',
    atMost: 1.1,
    measure() {
      parseBookFile('a.epub', epub);
      const before = usedBytes();
      for (let book = 0; book < 100; book++) parseBookFile('a.epub', epub);
      return usedBytes() / before;
    },
  },
];
