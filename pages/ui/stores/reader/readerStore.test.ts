/*
 * Drives the reader store with a fake bridge and fake timers. `started` builds both and waits for
 * the first load. The tests then act as the user through the store's methods, or as the host
 * through the listeners collected in `hear`, and move the clock on to let delayed loads happen.
 * What they check is the store's state and how often the bridge was asked.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Bridge } from '../../../../src/bridge/channels';
import type {
  ItemQuery,
  PositionRecord,
  ReaderItem,
  ReaderSource,
} from '../../../../src/reader/records';
import type { AppearanceSettings } from '../../../../src/settings/allDefaults';
import { createObservable } from '../../../../src/state/observable';
import { createReaderStore } from './readerStore';

const NOW = Date.UTC(2026, 5, 1);
const DAY_MS = 86_400_000;

/**
 * Unread and one day old unless told otherwise. The cast hides the fields left out: without
 * `positionSec` an item is missing from `continuing`, as undefined is not greater than 0.
 */
const item = (key: string, more: Partial<ReaderItem> = {}) =>
  ({
    key,
    kind: 'episode',
    readAt: null,
    publishedAt: NOW - DAY_MS,
    membersOnly: false,
    ...more,
  }) as ReaderItem;

// Has to come before the store is made, so that its delays pass only when a test moves the clock.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A host with a few items, and the store that follows it. */
async function started({
  items = [item('a'), item('b')],
  setting = null as Record<string, unknown> | null,
} = {}) {
  // `markRead` replaces this list, and later reads of the items see the new one.
  let stored = items;
  // The listener that the store registered last under each name; a test calls it to play an event
  // of the host.
  const hear: Record<string, (value?: unknown) => void> = {};
  const listenTo = (name: string) => (listener: (value?: unknown) => void) => {
    hear[name] = listener;
    return () => {};
  };
  // A test empties this very array to make the subscription disappear.
  const sources = [
    { key: 's', total: 10, unread: 5, membersTotal: 4, membersUnread: 3 },
  ] as ReaderSource[];
  const reader = {
    sources: vi.fn(async () => sources),
    continuing: async () => stored.filter(({ positionSec }) => positionSec > 0),
    async itemChanges(query: ItemQuery) {
      const items = stored.filter(
        ({ key, readAt }) => query.list !== 'unread' || readAt === null || query.keep.includes(key),
      );
      const put = items.map((placed, at) => ({ at, item: placed }));
      // The whole list comes in one answer, so these tests don't touch on lists that arrive in
      // parts.
      return { version: 1, isWhole: true, removed: [], put, hasMore: false };
    },
    item: vi.fn(async (key: string) => stored.find((each) => each.key === key) ?? null),
    article: async () => ({ text: 'A', images: [], full: true }),
    markRead: vi.fn(async (keys: readonly string[], isRead: boolean) => {
      stored = stored.map((each) =>
        keys.includes(each.key) ? { ...each, readAt: isRead ? NOW : null } : each,
      );
      // Marking is reported back as a change, so it sets off another load.
      hear.changed?.();
    }),
    markAllRead: vi.fn(async () => {}),
    refresh: vi.fn(async () => {
      throw new Error('offline');
    }),
    setting: async () => setting,
    saveSetting: async () => {},
    onChanged: listenTo('changed'),
    onPosition: listenTo('position'),
    onProgress: listenTo('progress'),
  };
  const appearance = createObservable({ hideMembers: false } as AppearanceSettings);
  const store = createReaderStore({
    reader: reader as unknown as Bridge['reader'],
    appearance,
    now: () => NOW,
  });
  // Lets the promises of the first load settle before the test begins.
  await vi.advanceTimersByTimeAsync(0);
  const keysOf = (list: 'items' | 'all' | 'continuing') => store.get()[list].map(({ key }) => key);
  return { store, reader, hear, appearance, sources, keysOf };
}

test('a burst of changes costs one load, and one more for what came during it', async () => {
  const { reader, hear } = await started();
  // Forgets the calls made at the start but keeps the implementation.
  reader.sources.mockClear();
  for (let burst = 0; burst < 10; burst++) {
    hear.changed?.();
    await vi.advanceTimersByTimeAsync(5);
  }
  // Now 119 ms have passed since the first change but only 74 since the last. Nothing was read, so
  // each change puts the load off anew.
  await vi.advanceTimersByTimeAsync(69);
  expect(reader.sources).toHaveBeenCalledTimes(0);
  // Two more changes arrive while the load is running. They share one further load, which makes
  // two in all.
  reader.sources.mockImplementationOnce(async () => {
    hear.changed?.();
    hear.changed?.();
    return [];
  });
  await vi.advanceTimersByTimeAsync(1000);
  expect(reader.sources).toHaveBeenCalledTimes(2);
});

test('an item that is opened counts as read and stays in the list until the view changes', async () => {
  const { store, reader, keysOf } = await started();
  await store.select('a');
  // Time enough for the load that marking the item as read set off; `a` must survive it.
  await vi.advanceTimersByTimeAsync(200);
  expect(store.get().detail?.readAt).toBe(NOW);
  expect(keysOf('items')).toEqual(['a', 'b']);
  reader.item.mockClear();
  await store.select('a');
  expect(reader.item).not.toHaveBeenCalled();

  // Not awaited yet, because the list has to be empty at once and not only after the new one was
  // read.
  const opening = store.show({ kind: 'source', key: 's' });
  // They belong to home.
  expect(keysOf('items')).toEqual([]);
  await opening;
  await store.show({ kind: 'today' });
  // Changing the view ended the exception for `a`, and as a read item it no longer belongs to
  // home.
  expect(keysOf('items')).toEqual(['b']);
});

test('an item whose text was refused can be opened again', async () => {
  const { store, reader } = await started();
  reader.item.mockRejectedValueOnce(new Error('busy'));
  await expect(store.select('a')).rejects.toThrow('busy');
  // Selecting the open item again reads nothing, so a failed opening must not leave its key
  // behind.
  expect(store.get().selected).toBeNull();
  await store.select('a');
  expect(store.get().detail?.key).toBe('a');
});

test('the list learns that the text of an opened article has come', async () => {
  // Read already, so that the load counted below isn't put down to marking it as read.
  const { store, reader } = await started({ items: [item('a', { kind: 'article', readAt: NOW })] });
  reader.item.mockResolvedValue({
    ...item('a', { kind: 'article', readAt: NOW }),
    articleText: null,
  } as never);
  await store.select('a');
  reader.sources.mockClear();
  await vi.advanceTimersByTimeAsync(1000);
  expect(reader.sources).toHaveBeenCalledTimes(1);
});

test('a subscription that is gone leads home, and the item of one closes', async () => {
  const { store, reader, sources, hear } = await started();
  await store.select('a');
  // The next reading of the open item finds nothing, which closes it.
  reader.item.mockResolvedValueOnce(null as never);
  hear.changed?.();
  await vi.advanceTimersByTimeAsync(200);
  expect(store.get().selected).toBeNull();

  await store.show({ kind: 'source', key: 's' });
  expect(store.get().view).toEqual({ kind: 'source', key: 's' });
  sources.length = 0;
  hear.changed?.();
  await vi.advanceTimersByTimeAsync(200);
  expect(store.get().view).toEqual({ kind: 'today' });
});

// `viewLayout` goes before the older `layout`, of which only `grid` counts, for both places. An
// old `list` is passed over like a missing record, leaving home as a grid and subscriptions as
// lists.
test.each([
  [{ layout: 'grid' }, ['grid', 'grid']],
  [{ layout: 'list' }, ['grid', 'list']],
  [{ viewLayout: 'list', layout: 'grid' }, ['list', 'list']],
  [null, ['grid', 'list']],
])('lays out the lists as %o says', async (setting, layouts) => {
  const { store } = await started({ setting });
  expect([store.get().layout, store.get().sourceLayout]).toEqual(layouts);
});

test('leaves out what only members can play', async () => {
  const { store, appearance, keysOf } = await started({
    items: [item('open'), item('paid', { membersOnly: true })],
  });
  expect(store.get().sources[0]).toMatchObject({ total: 10, unread: 5 });
  appearance.patch({ hideMembers: true });
  await vi.advanceTimersByTimeAsync(0);
  // The members' share is taken off: 10 - 4 = 6 in total and 5 - 3 = 2 unread.
  expect(store.get().sources[0]).toMatchObject({ total: 6, unread: 2 });
  expect([keysOf('items'), keysOf('all')]).toEqual([['open'], ['open']]);
});

test('what "mark all as read" marked can be taken back', async () => {
  const { store, reader } = await started({
    items: [item('new'), item('undated', { publishedAt: null }), item('old', { publishedAt: 0 })],
  });
  await store.markAllRead();
  // An item without a date counts as new; one published at 0 is too old to be marked, and so to be
  // taken back.
  expect(store.get().undoRead).toEqual(['new', 'undated']);
  await store.undoAllRead();
  expect(reader.markRead).toHaveBeenLastCalledWith(['new', 'undated'], false);
  expect(store.get().undoRead).toBeNull();
});

test('a saved position only touches the lists that hold its item', async () => {
  const { store, hear, keysOf } = await started({
    items: [item('a', { positionSec: 1 }), item('b', { positionSec: 1 })],
  });
  const listener = vi.fn();
  store.subscribe(listener);
  const position: PositionRecord = {
    key: 'other',
    positionSec: 9,
    durationSec: 60,
    readAt: NOW,
    finishedAt: null,
    atLine: 3,
    listChanged: false,
  };
  hear.position?.(position);
  // No list holds `other`, so subscribers aren't even told.
  expect(listener).not.toHaveBeenCalled();
  hear.position?.({ ...position, key: 'b' });
  // Both were begun, and the one just played moves to the front. In `all` it keeps its place, 1,
  // and only its position changes.
  expect(keysOf('continuing')).toEqual(['b', 'a']);
  expect(store.get().all[1]).toMatchObject({ key: 'b', positionSec: 9 });
});

test('a refresh that fails is over all the same', async () => {
  const { store } = await started();
  // The error still reaches the caller; only the flag is cleared.
  await expect(store.refresh()).rejects.toThrow('offline');
  expect(store.get().refreshing).toBe(false);
});

test('lists that could not be read are read again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The item is read, so home doesn't show it and it can only come from the subscription's list.
  const { store, reader, keysOf } = await started({ items: [item('a', { readAt: NOW })] });
  reader.sources.mockRejectedValueOnce(new Error('busy'));
  await store.show({ kind: 'source', key: 's' });
  expect(keysOf('items')).toEqual([]);
  // No event asks for this load: the store tries again by itself within 11 seconds.
  await vi.advanceTimersByTimeAsync(11_000);
  expect(keysOf('items')).toEqual(['a']);
});
