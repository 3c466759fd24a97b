/*
 * Plays both sides of a file that is still being downloaded: the test writes to disk and reports
 * progress as a download would, while streams read the same file as a player would. A stream keeps
 * the entry that it found when it was made, so the order of `update`, `stream` and `finish` or
 * `fail` decides what it hears.
 */
import { appendFileSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { createGrowingFiles } from './growingFiles';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-growing-'));
afterAll(() => rmSync(folder, { recursive: true, force: true }));

const textOf = (stream: ReadableStream<Uint8Array<ArrayBuffer>>) => new Response(stream).text();

test('a player gets what is there at once, and the rest when it arrives', async () => {
  const file = join(folder, 'episode.mp3');
  const growing = createGrowingFiles();
  const isEnough = growing.reached(file, 4);
  growing.update(file, 0, 0);
  expect(growing.get(file)).toBeNull();
  growing.update(file, 0, 10);
  const reader = growing.stream(file, 1, 8).getReader();
  const first = reader.read();

  // The bytes must be on disk before `update` reports them, because it wakes readers that look
  // there at once.
  writeFileSync(file, '01234');
  growing.update(file, 5, 10);
  expect(await isEnough).toBe(true);
  expect(growing.get(file)).toEqual({ total: 10, received: 5 });
  expect(`${Buffer.from((await first).value ?? [])}`).toBe('1234');
  const second = reader.read();
  appendFileSync(file, '56789');
  growing.finish(file);
  // The end is included: from position 5 to 8 that is four bytes, and the `9` stays out.
  expect(`${Buffer.from((await second).value ?? [])}`).toBe('5678');
  expect((await reader.read()).done).toBe(true);
  expect(growing.get(file)).toBeNull();
  expect(await textOf(growing.stream(file, 8, 9))).toBe('89');
});

test('a player hears why nothing comes any more', async () => {
  const file = join(folder, 'broken.mp3');
  writeFileSync(file, '0');
  const growing = createGrowingFiles(50);
  growing.update(file, 1, 10);
  await expect(textOf(growing.stream(file, 0, 9))).rejects.toThrow('download-stalled');
  expect(await growing.reached(file, 5)).toBe(false);
  const cut = textOf(growing.stream(file, 0, 9));
  growing.fail(file);
  await expect(cut).rejects.toThrow('download-failed');
  // The failed entry is gone, so this stream knows only the disk. It gives up after ten waits of
  // 50 ms without a new byte.
  await expect(textOf(growing.stream(file, 0, 9))).rejects.toThrow('file-truncated');
});
