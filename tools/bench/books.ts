/*
 * Measures `parseBookFile` on generated books: its processor time against simpler work or a
 * shorter text, and the heap it leaves behind after many books. Both kinds of figures are taken
 * right after a garbage collection, so the collector has to be made reachable before anything is
 * measured.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { strFromU8, strToU8, unzipSync } from 'fflate';
import { parseHTML } from 'linkedom';
import { bookFiles, type SampleBook } from '../../fixtures/bookFiles';
import { parseBookFile } from '../../main/books/content';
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

// The flag shows only in contexts created after it is set, so `gc` is fetched from a new one
// instead of from the globals here.
setFlagsFromString('--expose-gc');
const clearMemory: () => void = runInNewContext('gc');

/** Processor time: what others take of the machine does not count, nor what ran before. */
function costOf(work: () => unknown): number {
  clearMemory();
  const before = process.cpuUsage();
  work();
  // Given the earlier reading, `cpuUsage` returns the difference, in microseconds.
  const { user, system } = process.cpuUsage(before);
  return user + system;
}

/** Both are run in turn. */
function ratio(work: () => unknown, bare: () => unknown): number {
  const costs = Array.from({ length: 25 }, () => [costOf(work), costOf(bare)] as const);
  // Of 25 sorted costs, number 12 has twelve on either side, so a few disturbed runs do not move
  // it. `map` makes a new array, and sorting leaves the pairs alone.
  const middle = (which: 0 | 1) => costs.map((pair) => pair[which]).sort((x, y) => x - y)[12] ?? 0;
  return middle(0) / middle(1);
}

const epub = bookFiles.epub(novelOf(20));

/** What no reader of such a book can do without. */
function buildDocuments() {
  // The documents are built and dropped, since only the cost of building them matters.
  for (const [name, bytes] of Object.entries(unzipSync(epub))) {
    if (name.endsWith('.xhtml')) parseHTML(strFromU8(bytes));
  }
}

const textOf = (chapters: number) => bookFiles.txt(novelOf(chapters));

const DIALOGUE = '「誰だ？」\n　彼は港へ｜歩《ある》いて行った。誰もいない。\n';
const japaneseOf = (lines: number) => strToU8(DIALOGUE.repeat(lines));

/**
 * The long text is divided by the short one. Time that grows with the length gives about 2, within
 * the limit of 2.2, while time that grows with its square would give about 4.
 */
const growthOf = (name: string, short: Uint8Array, long: Uint8Array) =>
  ratio(
    () => parseBookFile(name, long),
    () => parseBookFile(name, short),
  );

function usedBytes(): number {
  clearMemory();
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
      // One book is parsed before the first reading, so that what is set up only once does not
      // count as growth. From 50 MB the heap may then reach 55.
      parseBookFile('a.epub', epub);
      const before = usedBytes();
      for (let book = 0; book < 100; book++) parseBookFile('a.epub', epub);
      return usedBytes() / before;
    },
  },
];
