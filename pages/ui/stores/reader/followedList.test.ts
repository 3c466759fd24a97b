/*
 * Plays the page's followed list against the real `createItemChanges`, so that both ends are
 * tested together. The test changes `stored`, the host compares, and the page must end up with the
 * same list. `travelled` counts the items that were sent, which shows that unchanged ones stay at
 * home.
 */
import { expect, test } from 'vitest';
import { createItemChanges } from '../../../../main/readerStore/items/itemChanges';
import type { ItemQuery, ReaderItem } from '../../../../src/reader/records';
import { createFollowedList } from './followedList';

/** The same numbers in every run. */
function createDice(seed: number) {
  let state = seed;
  return (sides: number) => {
    // The product can pass 2^53 and be rounded, but it is rounded alike in each run. The state
    // stays below 2^31, so a roll lies between 0 and `sides - 1`.
    state = (state * 1_103_515_245 + 12_345) % 2_147_483_648;
    return Math.floor((state / 2_147_483_648) * sides);
  };
}

const ALL: ItemQuery = { list: 'all' };

/**
 * Undefined where a later reading ended this one before it yielded anything.
 */
async function lastOf<T>(lists: AsyncIterable<T>): Promise<T | undefined> {
  let last: T | undefined;
  for await (const list of lists) last = list;
  return last;
}

test('the page has the host’s list after any change, and only what changed has travelled', async () => {
  const dice = createDice(7);
  let nextKey = 0;
  const create = () => ({ key: String(nextKey++), readAt: null }) as ReaderItem;
  let stored: ReaderItem[] = Array.from({ length: 1500 }, create);
  const readList = ({ list }: ItemQuery) => (list === 'source' ? stored.slice(0, 10) : stored);
  let travelled = 0;
  const start = () => createItemChanges(readList, () => dice(1_000_000));
  let host = start();
  const read = createFollowedList(async (query, version) => {
    // `host` is looked up at each call, so a new one can take over while `read` keeps its state.
    const changes = await host(query, version);
    travelled += changes.put.length;
    return changes;
  });

  const beginning = await read(ALL).next();
  expect(beginning.value).toHaveLength(400);
  // What changed since belongs to the next reading, which goes on where this one was left.
  stored = stored.with(3, create());
  expect(await lastOf(read(ALL))).toEqual(stored);
  // The 1500 items of the start and the one put in at place 3.
  expect(travelled).toBe(1501);

  for (let round = 0; round < 60; round++) {
    const most = round % 10 === 0 ? 900 : 5;
    // Counts down to 0 inclusive, so a round makes at least one change: 1 to 5, or up to 900 in
    // each tenth round.
    for (let change = dice(most); change >= 0; change--) {
      const at = dice(stored.length);
      const item = stored[at] as ReaderItem;
      const kind = dice(4);
      if (kind === 0) stored = stored.toSpliced(at, 0, create());
      else if (kind === 1) stored = stored.toSpliced(at, 1);
      else if (kind === 2) stored = stored.with(at, { ...item, readAt: dice(1000) });
      else stored = stored.toSpliced(at, 1).toSpliced(dice(stored.length), 0, item);
    }
    // Its thread may die, and another list may be read in between.
    if (round === 30) host = start();
    // The other list replaces the followed one, so the next reading of `ALL` sends null as its
    // version.
    if (round === 40) await lastOf(read({ list: 'source', key: 'a' }));
    expect(await lastOf(read(ALL))).toEqual(stored);
  }

  travelled = 0;
  stored = stored.with(3, { ...(stored[3] as ReaderItem), readAt: 1 });
  // The later reading ends the earlier, yet what either fetched is kept, so the item travels once.
  await Promise.all([lastOf(read(ALL)), lastOf(read(ALL))]);
  expect(await lastOf(read(ALL))).toEqual(stored);
  expect(travelled).toBe(1);
});

test('a long list is read to its end although another one was still being read', async () => {
  const stored = Array.from({ length: 1500 }, (_, key) => ({ key: String(key) }) as ReaderItem);
  const host = createItemChanges(
    () => stored,
    () => 0,
  );
  const read = createFollowedList(host);
  // Stopped after its beginning, this reading still has more to fetch when the other one starts.
  // It must give way, or the two would replace each other's list in turns.
  const left = read({ list: 'unread', keep: [] });
  await left.next();
  const [, shown] = await Promise.all([lastOf(left), lastOf(read({ list: 'source', key: 'a' }))]);
  expect(shown).toEqual(stored);
});
