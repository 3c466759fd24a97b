/*
 * Tests the queue at three levels: the pure edits, the store with its saved record, and the status
 * text of a row. Queues are written as short strings, which `read` turns into records and `write`
 * turns back, so an edit is checked by comparing two strings. The store tests run on memory
 * storage and fake timers, which lets them step through a failed read and what follows it.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import type { StoredItem } from '../../../../src/reader/records';
import type { StorageArea } from '../../../../src/storage/storageItem';
import { prepAheadKeys } from './askForNextEpisodes';
import { queueEntryStatus } from './entryStatus';
import * as queue from './queueEdits';
import {
  EMPTY_QUEUE,
  type PlayQueueEntry,
  type PlayQueueRecord,
  readPlayQueue,
} from './queueRecord';
import { createQueueStore } from './queueStore';
import { queueDurationLabel } from './queueTotals';

const entry = (key: string, more: Partial<PlayQueueEntry> = {}): PlayQueueEntry => ({
  kind: 'episode',
  key,
  title: key,
  sourceTitle: '',
  image: null,
  durationSec: null,
  ...more,
});
/**
 * Each character becomes a key: "bc" makes two entries, b and c.
 */
const entries = (keys: string) => [...keys].map((key) => entry(key));
/** "p|n|ed": p plays, n comes, e and d were played. */
const read = (text: string): PlayQueueRecord => {
  // Parts that are left out count as empty, and an empty first part means that nothing plays.
  const [now = '', next = '', played = ''] = text.split('|');
  return {
    ...EMPTY_QUEUE,
    now: now ? entry(now) : null,
    next: entries(next),
    played: entries(played),
  };
};
/**
 * Gives keys only, so titles, switches and other fields aren't compared.
 */
const write = ({ now, next, played }: PlayQueueRecord) =>
  [now ? [now] : [], next, played].map((list) => list.map(({ key }) => key).join('')).join('|');

describe('a queue', () => {
  // Each edit is a function from record to record. `queue.back` and `queue.clear` stand uncalled
  // because they are such functions themselves, while the others are first given a key, an entry
  // or indices.
  test.each([
    ['adds what plays', queue.addLast(entry('a')), 'a|bc|', 'a|bc|'],
    ['adds what waits already', queue.addLast(entry('b')), 'a|bc|', 'a|cb|'],
    ['adds what was played', queue.addNext(entry('d')), 'a|bc|de', 'a|dbc|e'],
    ['removes what was played', queue.remove('d'), 'a|bc|de', 'a|bc|e'],
    ['moves to the front', queue.move(2, 0), '|abcde|', '|cabde|'],
    ['moves beyond the end', queue.move(0, 9), '|abc|', '|bca|'],
    ['goes on', queue.advance(null), 'a|bc|d', 'b|c|ad'],
    ['goes on from what it did not know', queue.advance(entry('x')), '|bc|d', 'b|c|xd'],
    ['goes on at its end', queue.advance(entry('x')), 'a||', 'a||'],
    ['goes back', queue.back, 'a|b|cd', 'c|ab|d'],
    ['goes back from the first', queue.back, 'a|b|', 'a|b|'],
    ['jumps ahead', queue.jump('c'), 'a|bc|d', 'c|b|ad'],
    ['jumps back', queue.jump('d'), 'a|bc|d', 'd|bc|a'],
    ['hears of something else', queue.touch('x'), 'a|bc|d', '|bc|ad'],
    ['is cleared', queue.clear, 'a|bc|d', '||'],
  ])('%s', (_, edit, before, after) => {
    expect(write(edit(read(before)))).toBe(after);
  });

  // The first two are cut off before episodes are picked. The video a uses up a place, so b is
  // prepared and c isn't moved up to fill the gap.
  test('prepares episodes among the next two', () => {
    const next = [entry('a', { kind: 'youtube' }), entry('b'), entry('c')];
    expect(prepAheadKeys({ ...EMPTY_QUEUE, next })).toEqual(['b']);
    expect(prepAheadKeys({ ...EMPTY_QUEUE, next, prepAhead: false })).toEqual([]);
  });

  // Ten seconds still read as one minute, and a full hour drops its minutes.
  test.each([
    [10, '约 1 分'],
    [3540, '约 59 分'],
    [3600, '约 1 小时'],
    [3660, '约 1 小时 1 分'],
  ])('of %i seconds takes %s', (seconds, label) => {
    expect(queueDurationLabel(seconds)).toBe(label);
  });
});

describe('the stored queue', () => {
  let local: StorageArea;
  // Has to come before a store is created, so that the timers it sets can be moved forward by
  // hand.
  beforeEach(() => {
    vi.useFakeTimers();
    ({ local } = installMemoryStorage());
  });
  afterEach(() => void vi.useRealTimers());
  // Reads through `readPlayQueue`, so the tests see what a new store would make of the saved
  // value.
  const stored = async () => write(readPlayQueue((await local.get('playQueue')).playQueue));

  // The article and the null are dropped, 80 played entries are cut to 50, and an `autoNext` of 0,
  // which is no boolean, falls back to true.
  test('keeps what is fit for use', async () => {
    const played = Array.from({ length: 80 }, (_, index) => entry(String(index)));
    const next = [entry('a'), { kind: 'article', key: 'b', title: '' }, null];
    await local.set({ playQueue: { next, played, autoNext: 0 } });
    const { get, ready } = createQueueStore();
    await ready;
    expect([get().next, get().played.length, get().autoNext]).toEqual([[entry('a')], 50, true]);
  });

  // The first read fails, so these edits meet a queue that isn't known yet. Clearing then takes
  // away only y, which was added early, and not the saved entries. Once a|bc|d is read, adding x
  // gives a|bcx|d, and touching b gives b|cx|ad. Advancing before that returns null and leaves no
  // trace in the result.
  test('survives what is done before it was read', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    await local.set({ playQueue: read('a|bc|d') });
    vi.spyOn(local, 'get').mockRejectedValueOnce(new Error('busy'));
    const early = createQueueStore();
    early.addLast(entry('y'));
    early.clear();
    early.addLast(entry('x'));
    early.touch('b');
    expect(early.advance(null)).toBeNull();
    await vi.advanceTimersByTimeAsync(1000);
    // Until a read succeeds, nothing may be written, or the early queue would replace the saved
    // one.
    expect(await stored()).toBe('a|bc|d');
    await vi.advanceTimersByTimeAsync(5000);
    await early.ready;
    expect([write(early.get()), await stored()]).toEqual(['b|cx|ad', 'b|cx|ad']);
  });
});

describe('a row tells', () => {
  // With 1000 seconds, 4 are 0.4 percent and 998 are 99.8, yet the rows expect 1% and 99%:
  // something begun but unfinished shows neither 0 nor 100.
  const fresh = { finishedAt: null, positionSec: 0, durationSec: 1000 } as StoredItem;
  test.each([
    [{ finishedAt: 1 }, 3, '学完 · 收藏 3 句'],
    [{ prepState: 'queued' }, 0, '排队转写'],
    [{ positionSec: 4 }, 0, '1%'],
    [{ positionSec: 998 }, 0, '99%'],
    [{ prepState: 'done', hasTranscript: true }, 0, '有文稿'],
    [{ prepError: 'evicted' }, 0, '已转写'],
    [{}, 2, '收藏 2 句'],
    [{}, 0, undefined],
  ] as const)('%o with %i saved lines: %s', (item, saved, text) => {
    const stored = { ...fresh, ...item } as StoredItem;
    // The last row has nothing to tell, so the status is null and the text undefined.
    expect(queueEntryStatus({ kind: 'episode' }, stored, undefined, saved)?.text).toBe(text);
  });
});
