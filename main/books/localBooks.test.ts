/*
 * Tests the store of brought books on a real temporary folder, made anew for each test. `open`
 * builds a store with the real parser; since a new store holds nothing in memory, opening another
 * one and listing shows what reached the disk. Some tests damage `index.json` in between, and the
 * last one kills a child process amid its imports and examines what it left.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { build } from 'esbuild';
import { strToU8 } from 'fflate';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { parseBookFile } from './content';
import { type BookFile, createLocalBooks, shelfLanguageOf } from './localBooks';

let dir: string;
beforeEach(() => {
  dir = mkdtempSync(join(tmpdir(), 'books-'));
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  rmSync(dir, { recursive: true, force: true });
  vi.restoreAllMocks();
});

/**
 * Counts up on each reading and isn't reset between tests, so later imports get a higher
 * `addedAt`.
 */
let now = 0;
const open = (detect: (text: string) => Promise<string | null> = async () => null) =>
  createLocalBooks({
    dir,
    parse: async (name, bytes) => parseBookFile(name, bytes),
    detect,
    now: () => ++now,
  });
const file = (name: string, text: string): BookFile => ({
  name,
  read: async () => strToU8(text) as Uint8Array<ArrayBuffer>,
});

// A failed file doesn't stop those after it. The answer `large` is reported without parsing, and a
// plain error without the code `ENOSPC` becomes `read`. The declared `pt-BR` is cut to `pt`
// without asking the detector.
test('keeps what can be read, says why the rest cannot, and knows a file again by its content', async () => {
  const books = open(async (text) => (text === 'Bonjour.' ? 'fr' : null));
  const { added, failed } = await books.importFiles([
    file('one.txt', 'Bonjour.'),
    { name: 'huge.epub', read: async () => 'large' },
    file('scan.pdf', ''),
    { name: 'gone.txt', read: () => Promise.reject(new Error('gone')) },
    file('two.html', '<html lang="pt-BR"><p>Text</p></html>'),
  ]);
  expect(added).toMatchObject([
    { title: 'one', lang: 'fr', format: 'txt', chars: 8 },
    { title: 'two', lang: 'pt', format: 'html' },
  ]);
  expect(failed).toEqual([
    { name: 'huge.epub', reason: 'large' },
    { name: 'scan.pdf', reason: 'pdf' },
    { name: 'gone.txt', reason: 'read' },
  ]);

  // The same bytes give the same id, so `uno` replaces the entry of `one` and moves in front of
  // `two`: two books, not three.
  const [first] = (await books.importFiles([file('uno.txt', 'Bonjour.')])).added;
  const listed = await open().list();
  expect(listed.map(({ title }) => title)).toEqual(['uno', 'two']);
  const id = String(first?.id);
  expect(await open().chapters(id)).toEqual([{ title: 'uno', paras: ['Bonjour.'] }]);
  await books.remove(id);
  expect([await books.chapters(id), await books.chapters('../index')]).toEqual([null, null]);
  expect(await open().list()).toHaveLength(1);
});

test('never takes a list that cannot be read for an empty one', async () => {
  writeFileSync(join(dir, 'index.json'), '[{"id":"0123456789abcdef"');
  await open().importFiles([file('one.txt', 'Text')]);
  expect(readdirSync(dir).filter((name) => name.includes('broken'))).toHaveLength(1);
  expect(await open().list()).toHaveLength(1);
});

test('finds books by their texts when their list is damaged', async () => {
  const { added } = await open().importFiles([file('one.txt', 'Bonjour.')]);
  writeFileSync(join(dir, 'index.json'), '');
  const { id, title, chars } = added[0] ?? {};
  // The title survives because it also stands in the stored chapters. The language is guessed
  // anew, which turns the null of the import into `fr`.
  expect(await open(async () => 'fr').list()).toMatchObject([{ id, title, chars, lang: 'fr' }]);
});

test('calls a book without any title by its first words when the list of them is damaged', async () => {
  await open().importFiles([file('port.txt', 'Le port était vide.\n\n'.repeat(1000))]);
  writeFileSync(join(dir, 'index.json'), '');
  const [book] = await open().list();
  expect(book?.title).toMatch(/^Le port était vide\. Le port/);
});

// A declared `en` is doubted: the detector may overrule it, and it stands only when nothing is
// detected. Any other shelf language, like `de`, wins over the detector.
test.each([
  ['en-US', null, 'en'],
  ['en-US', 'ja', 'ja'],
  ['de', 'en', 'de'],
])('takes a book that says "%s" and reads like "%s" for "%s"', async (code, detected, lang) => {
  const books = open(async () => detected);
  const { added } = await books.importFiles([file('a.html', `<html lang="${code}"><p>Text</p>`)]);
  expect(added).toMatchObject([{ lang }]);
});

test('tells both kinds of Chinese by their characters', async () => {
  const files = [file('a.txt', '他們說這個國家很難。'), file('b.txt', '他们说这个国家很难。')];
  const { added } = await open(async () => 'zh').importFiles(files);
  expect(added).toMatchObject([{ lang: 'zh-Hant' }, { lang: 'zh-Hans' }]);
});

test.each([
  ['en-GB', 'en'],
  ['zh_TW', 'zh-Hant'],
  ['zh-CN', 'zh-Hans'],
  ['jpn', null],
  ['', null],
])('puts "%s" on the shelf of %s', (code, language) => {
  expect(shelfLanguageOf(code)).toBe(language);
});

// Fifty books, five imports at a time, in a process that can be killed.
const IMPORTS = `
import { createLocalBooks } from './main/books/localBooks';
import { parseBookFile } from './main/books/content';

const books = createLocalBooks({
  dir: process.argv[2],
  parse: async (name, bytes) => parseBookFile(name, bytes),
  detect: async () => null,
});
let begun = 0;
const files = Array.from({ length: 50 }, (_, at) => ({
  name: at + '.txt',
  async read() {
    // Whoever ends this may come late.
    if (++begun > Number(process.argv[3]) + 10) await new Promise((go) => setTimeout(go, 60_000));
    return new TextEncoder().encode((at + ' The quay. ').repeat(20_000));
  },
}));
await Promise.all([0, 1, 2, 3, 4].map((part) =>
  books.importFiles(files.slice(part * 10, part * 10 + 10))));
`;

test('a killed application leaves each of fifty books whole or not there', async () => {
  const earlier = (await open().importFiles([file('earlier.txt', 'Here before.')])).added[0];
  const script = join(dir, 'imports.mjs');
  await build({
    stdin: { contents: IMPORTS, resolveDir: join(import.meta.dirname, '../..'), loader: 'ts' },
    outfile: script,
    bundle: true,
    platform: 'node',
    format: 'esm',
    logLevel: 'error',
  });
  const counts: number[] = [];
  // Each run waits until the index lists `killedAfter` new books and the earlier one. For 1, the
  // script stalls from its 12th read on, so it cannot finish before the kill. For 51, the wait
  // would need 52 entries where only 51 can exist, so that run ends by itself.
  for (const killedAfter of [1, 10, 30, 51]) {
    const run = spawn(process.execPath, [script, dir, `${killedAfter}`], { stdio: 'ignore' });
    // Listened for before the wait, since the last run exits during it and a later listener would
    // miss the event.
    const ended = once(run, 'exit');
    // Reads while the other process replaces the index; a half-written one would make `JSON.parse`
    // throw and fail the test.
    const listed = () => JSON.parse(readFileSync(join(dir, 'index.json'), 'utf8')).length as number;
    while (run.exitCode === null && listed() < killedAfter + 1) await pause(1);
    run.kill('SIGKILL');
    await ended;

    const books = open();
    const list = await books.list();
    expect(list).toContainEqual(earlier);
    for (const { id, chars } of list) {
      // A listed book whose text is missing gets length 0 here and fails the comparison with
      // `chars`.
      const chapters = (await books.chapters(id)) ?? [];
      const length = chapters.flatMap(({ paras }) => paras).join('').length;
      expect(length).toBe(chars);
    }
    counts.push(list.length);
  }
  expect(counts.at(-1)).toBe(51);
  expect(counts[0]).toBeLessThan(51);
  // Creating a store queues the removal of drafts ahead of its `list`, so they must be gone once
  // the list has come.
  expect(readdirSync(dir).filter((name) => name.includes('.tmp-'))).toEqual([]);
});
