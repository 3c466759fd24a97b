/*
 * Checks the edits of folders, the order in which sources are shown and the store that keeps the
 * layout. Layouts are compared as short text, so one string shows both the folders and the order
 * within them. The last test puts the store over a fake host whose record also changes from
 * outside, and fake timers let it pass the waiting time at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ReaderItem, ReaderSource } from '../../../../src/reader/records';
import {
  addFolder,
  moveFolder,
  moveSource,
  removeFolder,
  renameFolder,
  toggleFolder,
} from './folderEdits';
import { createSidebarLayoutStore } from './sidebarLayoutStore';
import { DEFAULT_SIDEBAR_LAYOUT, type SidebarLayout } from './sidebarRecord';
import { layoutSources, sourceSummaries } from './subscriptionOrder';

/** The source with the newest item first. */
const sources = [
  { key: 'a', title: 'う', unread: 0 },
  { key: 'b', title: 'イ', unread: 5 },
  { key: 'c', title: 'あ', unread: 2 },
];

/** "x[bc] a": folder x with b and c, then a. */
const shown = (layout: SidebarLayout) =>
  layoutSources(sources, layout)
    .map((entry) =>
      entry.type === 'source'
        ? entry.source.key
        : `${entry.folder.name}[${entry.sources.map(({ key }) => key).join('')}]`,
    )
    .join(' ');

/**
 * The name serves as the id too, so 'x' below means both.
 */
const withFolders = ['x', 'y'].reduce(
  (layout, name) => addFolder(layout, name, name),
  DEFAULT_SIDEBAR_LAYOUT,
);
const move = (layout: SidebarLayout, key: string, folder: string | null, before: string | null) =>
  moveSource(layout, sources, key, folder, before);

// Edits are nested where one needs the result of another: c goes into x, then b before c. When x
// is removed they keep that order outside, before a, which was never placed.
test.each([
  ['a new layout', withFolders, 'x[] y[] a b c'],
  ['into a folder', move(withFolders, 'b', 'x', null), 'x[b] y[] a c'],
  ['before another one', move(withFolders, 'c', null, 'a'), 'x[] y[] c a b'],
  ['a folder before another one', moveFolder(withFolders, 'y', 'x'), 'y[] x[] a b c'],
  ['by name', { ...withFolders, sort: 'name' }, 'x[] y[] c b a'],
  ['by unread', { ...withFolders, sort: 'unread' }, 'x[] y[] b c a'],
  ['an order of another version', { ...withFolders, sort: 'mood' }, 'x[] y[] a b c'],
  [
    'without the folder, its sources stay',
    removeFolder(move(move(withFolders, 'c', 'x', null), 'b', 'x', 'c'), 'x'),
    'y[] b c a',
  ],
  ['blanks are no name', renameFolder(withFolders, 'x', ' '), 'x[] y[] a b c'],
])('arranges the subscriptions: %s', (_what, layout, expected) => {
  expect(shown(layout)).toBe(expected);
});

test('sums up the sources in the order of the sidebar, with the newest item of each', () => {
  // The second item is the newest with 3. The one without a date comes last and must not replace
  // it.
  const items = [1, 3, 2, null].map((publishedAt) => ({ sourceKey: 'a', publishedAt }));
  // Folder x is closed here, yet its source c is still summed up, and first, as folders come
  // before loose sources.
  const summaries = sourceSummaries(
    sources as ReaderSource[],
    toggleFolder(move(withFolders, 'c', 'x', null), 'x'),
    items as ReaderItem[],
  );
  expect(summaries.map(({ key, latest, updatedAt }) => [key, latest, updatedAt])).toEqual([
    ['c', null, null],
    ['a', items[1], 3],
    ['b', null, null],
  ]);
});

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A host whose record other devices change too. */
function createHost(subs: unknown) {
  // The whole record of the host; the layout is its field "subs".
  let stored: Record<string, unknown> | null = { subs };
  let hear = () => {};
  return {
    setting: vi.fn(async () => stored),
    saveSetting: vi.fn(async (_name: string, fields: Record<string, unknown>) => {
      stored = { ...stored, ...fields };
      // A save is reported to the listener as well, so the store also hears of its own writes.
      hear();
    }),
    onChanged(listener: () => void) {
      hear = listener;
      return () => {};
    },
    sync(layout: SidebarLayout) {
      // Replaces the record whole, as if another device had written last: nothing that was saved
      // here before survives in it.
      stored = { subs: layout };
      hear();
    },
    layout: () => shown(stored?.subs as SidebarLayout),
  };
}

test('a change here keeps the folders that were made on other devices', async () => {
  // The first read fails once; later ones answer the record.
  const host = createHost(withFolders);
  // Until the record was read there is nothing to write over it.
  host.setting.mockRejectedValueOnce(new Error('busy'));
  // The failed read is logged, which is expected here, so the output is kept quiet.
  vi.spyOn(console, 'error').mockReturnValue();
  const store = createSidebarLayoutStore(host);
  store.change((layout) => move(layout, 'a', null, 'c'));
  // Long enough for the store to read again after the failure and to save the change that was
  // waiting.
  await vi.advanceTimersByTimeAsync(20_000);
  // The change was made before any read succeeded, yet the host still has folders x and y, with a
  // moved before c.
  expect([shown(store.get()), host.layout()]).toEqual(Array(2).fill('x[] y[] b a c'));

  // The change follows before any timer runs, so the store has to apply it to the record with z
  // and not to the layout it showed until now.
  host.sync(addFolder(withFolders, 'z', 'z'));
  store.change((layout) => toggleFolder(layout, 'x'));
  await vi.advanceTimersByTimeAsync(100);
  // Folder z is kept. The earlier move of a is gone, because the synced record did not have it.
  expect(host.layout()).toBe('x[] y[] z[] a b c');
  host.sync(moveFolder(withFolders, 'y', 'x'));
  await vi.advanceTimersByTimeAsync(100);
  // With no change made here, the store simply takes over what was synced.
  expect(shown(store.get())).toBe('y[] x[] a b c');
});
