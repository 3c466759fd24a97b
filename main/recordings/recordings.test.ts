/*
 * Runs the store on a real temporary folder, with a clock that the tests set by hand and a limit
 * of seven days. `open` makes a new store over the same folder, which acts as a restart because
 * nothing is held in memory yet. Disk failures are staged by putting a folder where the index
 * belongs, or by cutting its text short.
 */
import { mkdir, mkdtemp, readdir, rename, rm, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createShadowStore } from './recordingStore';

const DAY = 24 * 3600 * 1000;
const sound = new Uint8Array([1, 2, 3]);

let folder: string;
let time: number;
/**
 * The clock is passed as a function, so a store that is already open follows later changes of
 * `time`.
 */
const open = () =>
  createShadowStore(
    folder,
    () => 7,
    () => time,
  );

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'shadow-'));
  time = 0;
});
afterEach(() => rm(folder, { recursive: true, force: true }));

test('keeps the newest three takes of a line for a week, also over a restart', async () => {
  for (const key of ['d', 'c', 'b', 'a']) {
    await open().save(key, sound, 1.4, 'line', [1.7, 0.456, 'loud']);
    // `d` and `c` are recorded at 0, `b` and `a` at 1. The fourth save has to drop one, and `c` is
    // the oldest.
    if (key === 'c') time += 1;
  }
  const store = open();
  // Of two that were recorded at once, the smaller key counts as older.
  expect((await store.takesOf('line')).map(({ key }) => key)).toEqual(['d', 'a', 'b']);
  expect(await store.load('c')).toBeNull();
  expect((await store.list()).find(({ key }) => key === 'a')).toEqual({
    key: 'a',
    recordedAt: 1,
    durationMs: 1,
    sentence: 'line',
    levels: [1, 0.46, 0],
  });
  // Three recordings and the index.
  expect(await readdir(folder)).toHaveLength(4);

  time = 7 * DAY;
  // `d` is now exactly seven days old and goes; `a` and `b` are one millisecond younger and stay
  // until the next step.
  expect(await store.clean()).toBe(1);
  expect(await store.load('a')).toEqual(Buffer.from(sound));
  time += 1;
  expect([await store.clean(), await store.clean()]).toEqual([2, 0]);
  expect(await readdir(folder)).toEqual(['index.json']);
});

test('a take counts as the newest also after a clock that ran ahead was set back', async () => {
  const store = open();
  time = DAY;
  for (const key of ['1', '2', '3']) await store.save(key, sound, 1, 'line');
  time = 0;
  // Stored with `DAY + 1`. With the plain clock value 0 it would sort as the oldest of four and be
  // dropped at once.
  await store.save('4', sound, 1, 'line');
  expect((await store.takesOf('line')).map(({ key }) => key)).toEqual(['2', '3', '4']);
  expect(await store.load('4')).not.toBeNull();
});

test('a take that cannot be stored costs none of the earlier ones', async () => {
  const store = open();
  for (const key of ['1', '2', '3']) await store.save(key, sound, 1, 'line');
  // Nothing can be written where a folder stands.
  await rm(join(folder, 'index.json'));
  await mkdir(join(folder, 'index.json', 'full'), { recursive: true });
  // The list is already in memory, so it is the write of the index that fails, not the read.
  await expect(store.save('4', sound, 1, 'line')).rejects.toThrow();
  expect(await store.takesOf('line')).toHaveLength(3);
  // `1` is the take that a successful fourth save would have dropped.
  expect(await store.load('1')).not.toBeNull();
});

test('a moment in which the index cannot be read costs no recording', async () => {
  await open().save('a', sound, 1);
  const index = join(folder, 'index.json');
  await rename(index, `${index}.held`);
  await mkdir(index); // nothing can be read where a folder stands
  // A new store, because one that had read the index before would not notice that it is gone.
  const store = open();
  await expect(store.save('b', sound, 1)).rejects.toThrow();
  await rm(index, { recursive: true });
  await rename(`${index}.held`, index);
  // The same store again: the failed read must not have been remembered as an empty list.
  await store.save('b', sound, 1);
  expect((await open().list()).map(({ key }) => key)).toEqual(['a', 'b']);
});

test('reads what is whole in a damaged index', async () => {
  const takes = [
    { key: 'a', recordedAt: 'soon', durationMs: 1 },
    { key: 'b', recordedAt: 0, durationMs: 2 },
  ];
  await writeFile(join(folder, 'index.json'), JSON.stringify({ takes }));
  // `a` is dropped for its time, which is no number. `b` has no sentence and is found under its
  // own key.
  expect((await open().takesOf('b')).map(({ key }) => key)).toEqual(['b']);
});

test('recordings that no index names any more go with their time', async () => {
  await open().save('a', sound, 1);
  await writeFile(join(folder, 'index.json'), '{"takes": [');
  const store = open();
  // The list is read first, since that is when the damaged index is met. The sound file is still
  // there afterwards.
  expect([await store.list(), (await readdir(folder)).length]).toEqual([[], 2]);
  // Real file times lie far ahead of the test clock, which stands at 0, so they are set back to
  // match it.
  for (const name of await readdir(folder)) await utimes(join(folder, name), 0, 0);
  await store.clean();
  expect(await readdir(folder)).toHaveLength(2);
  time = 7 * DAY;
  await store.clean();
  // The sweep spares `index.json`, so an empty folder shows that the damaged index had been put
  // aside under another name and aged like the recording.
  expect(await readdir(folder)).toEqual([]);
});
