/*
 * Runs the trimming on real files in a temporary folder with a real store. Each case starts from
 * the same five prepared episodes, changes the settings or what was heard, trims once, and then
 * compares the remaining sound, the transcripts and the stored tasks.
 */
import { mkdirSync, mkdtempSync, readdirSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Feed } from '../../../src/reader/records';
import { openReaderStore, type ReaderStore } from '../../readerStore';
import { episodeFolder } from '../episodes';
import { readPrepSettings } from '../prepSettings';
import { createTrimming } from '.';

/**
 * Also the key under which the `keep1` setting is passed below.
 */
const SOURCE = 'rss:https://show.example/feed';
const keyOf = (episode: number) => `${SOURCE}#${episode}`;

/** The learner asked for it again. */
const heardBefore = 5;

let folder: string;
let store: ReaderStore;

/**
 * Five episodes of 10 bytes sound, the newest first; the higher, the longer unused. Each was prepared
 * when it was new, but the third one last of all.
 */
beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'tessaline-trimming-'));
  // Each reading of the clock is later than the last, so the order of saves is unambiguous.
  let now = 100;
  store = openReaderStore(join(folder, 'reader.sqlite'), () => ++now);
  const items = [1, 2, 3, 4, 5].map((episode) => ({
    guid: `${episode}`,
    title: `${episode}`,
    summary: '',
    transcripts: [],
    audioUrl: `https://show.example/${episode}.mp3`,
    publishedAt: 100 - episode,
  }));
  const feed: Feed = { kind: 'podcast', title: 'Show', description: '', items };
  await store.saveFeed(SOURCE, 'https://show.example/feed', feed, {});
  for (const episode of [1, 2, 3, 4, 5]) {
    const dir = episodeFolder(folder, keyOf(episode));
    mkdirSync(join(dir, 'aligned'), { recursive: true });
    // Five bytes each: `x.mp4` and `state.json` count as sound, 10 bytes, and the other three as
    // transcripts.
    for (const name of ['x.mp4', 'x.srt', 'x.std.vtt', 'x.wqsg', 'aligned/state.json']) {
      writeFileSync(join(dir, name), '01234');
    }
    // Set after the files are written, since adding them changes the folder's time. Episode 5 is
    // the oldest, 1 the latest used.
    utimesSync(dir, 1000 - episode, 1000 - episode);
  }
  // This order decides `keep1`: 2 was done before 1 and is replaced, while 3 was done after it and
  // stays.
  for (const episode of [5, 4, 2, 1, 3]) {
    // Heard before its task is saved, so the later request protects it from `deleteFinished`.
    if (episode === heardBefore) store.savePosition(keyOf(episode), 99, 100);
    store.saveTask(keyOf(episode), { step: 'done', state: 'done', lines: 7 });
  }
});
afterEach(() => {
  // Closed first, because Windows won't delete a database file that is still open.
  store.close();
  rmSync(folder, { recursive: true, force: true });
});

// All sound takes 50 bytes. With a limit of about 32, dropping 5 leaves 40, 4 is busy, and
// dropping 3 leaves 30, which fits.
test.each([
  { what: 'nothing while there is room', desktop: {}, left: [1, 2, 3, 4, 5] },
  { what: 'what was used longest ago', desktop: { cacheGB: 0.000_000_032 }, left: [1, 2, 4] },
  { what: 'all but what was used last', desktop: { cacheGB: 0.000_000_001 }, left: [1, 4] },
  { what: 'what newer ones of a show have replaced', keep1: true, desktop: {}, left: [1, 3, 4] },
  { what: 'what was heard to the end', finished: 2, desktop: {}, left: [1, 3, 4, 5] },
  {
    what: 'nothing that was only heard, if it shall stay',
    finished: 2,
    desktop: { deleteFinished: false },
    left: [1, 2, 3, 4, 5],
  },
])('deletes $what, never a transcript, and nothing in use', async (row) => {
  const { desktop, keep1 = false, finished, left } = row;
  if (finished) store.savePosition(keyOf(finished), 99, 100);
  const trimming = createTrimming({
    store,
    downloader: { abandon: async () => {} },
    mediaDir: folder,
    fixedDir: join(folder, 'fixed'),
    settings: () => readPrepSettings(desktop, { [SOURCE]: { keep1 } }, 'ja'),
    // Episode 4 is in use in every case, so it must survive even where age or a newer episode
    // would condemn it.
    busyFolders: () => new Set([episodeFolder(folder, keyOf(4))]),
    modelBytes: async () => 3,
    changed: () => {},
  });
  await trimming.trim();

  const kept = [1, 2, 3, 4, 5].filter((episode) =>
    readdirSync(episodeFolder(folder, keyOf(episode))).includes('x.mp4'),
  );
  expect(kept).toEqual(left);
  for (const episode of [1, 2, 3, 4, 5]) {
    expect(readdirSync(episodeFolder(folder, keyOf(episode)))).toContain('x.std.vtt');
    const isHere = left.includes(episode);
    // Eviction saves a task without `lines`; the 7 must outlast it.
    expect(store.task(keyOf(episode))).toMatchObject({
      lines: 7,
      ...(isHere ? { state: 'done' } : { step: 'download', errorCode: 'evicted' }),
    });
  }
  expect(await trimming.itemBytes(keyOf(4))).toBe(25);
});
