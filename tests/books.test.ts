/*
 * Reads books through the page's bridge, first one from a library and then files from the disk.
 * The libraries come from the fixture world, and the files are written to a temporary folder and
 * handed over as the answer to the file dialog.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { bookFiles } from '../fixtures/bookFiles';
import { createFullWorld } from '../fixtures/world';
import type { Bridge } from '../src/bridge/channels';
import { launchApp } from './support/launchApp';

declare const tessaline: Bridge;

const paras = [Array(30).fill('Nobody was at the quay.').join(' ')];
const book = {
  title: 'The Quay',
  chapters: ['Chapter 1', 'Chapter 2'].map((title) => ({ title, paras })),
};

test('a page opens books of the libraries and books of its own', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'own-books-'));
  const files = ['quay.epub', 'scan.pdf'].map((name) => join(folder, name));
  // Both files get the same valid EPUB bytes. That scan.pdf is still refused with the reason pdf
  // shows that its name decides, not its content.
  for (const file of files) writeFileSync(file, bookFiles.epub(book));
  const world = await createFullWorld();
  const app = await launchApp({ env: world.env });
  const page = await app.page('app');

  const first = await page.evaluate(async () => {
    const shelf = await tessaline.reader.bookShelf('en', 1, 'alice');
    const [found] = shelf?.books ?? [];
    // If no book or text is found, this gives undefined, and the match below fails instead of the
    // page throwing.
    return found?.text && tessaline.reader.bookChapter(found.text, found.title, 1);
  });
  expect(first?.[0]).toMatch(/^“Curiouser and curiouser!” cried Alice/);

  // Has to come before the import, which opens the dialog and waits for its answer.
  await app.control('answerNextDialog', files);
  const imported = await page.evaluate(() => tessaline.reader.bookImport());
  expect(imported).toMatchObject({
    added: [{ title: 'The Quay', lang: 'en', format: 'epub' }],
    failed: [{ name: 'scan.pdf', reason: 'pdf' }],
  });
  // The outline is asked for by the id that the import gave the book, so it also shows that the
  // book was stored.
  const outline = await page.evaluate(async () => {
    const [local] = await tessaline.reader.localBooks();
    return tessaline.reader.bookOutline({ local: String(local?.id) }, '');
  });
  expect(outline?.map(({ title }) => title)).toEqual(['Chapter 1', 'Chapter 2']);

  expect(await app.close()).toBe(0);
  await world.close();
  rmSync(folder, { recursive: true });
});
