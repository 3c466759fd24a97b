/*
 * Runs the queue player on a real queue store, with fakes for the podcast player, navigation,
 * opener and reader. What the fakes are asked to do goes into one `events` list, so tests check
 * the order across them as well as the calls. Storage is renewed before each test, because the
 * store would otherwise share it between them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import type { StoredItem } from '../../../src/reader/records';
import { createObservable } from '../../../src/state/observable';
import {
  createQueueStore,
  type PlayedItem,
  type PlayerStatus,
  type PlayQueueEntry,
  type PodcastPlayer,
} from '../listening';
import { createQueuePlayer } from './queuePlayer';

const entry = (key: string, kind: PlayQueueEntry['kind'] = 'episode'): PlayQueueEntry => ({
  kind,
  key,
  title: key,
  sourceTitle: '',
  image: null,
  durationSec: null,
});

beforeEach(() => void installMemoryStorage());

/**
 * Keys in `missing` fail in two ways: the reader finds no item, and the opener tells a problem and
 * answers false.
 */
async function started(missing: readonly string[] = []) {
  const events: string[] = [];
  const status = createObservable<Partial<PlayerStatus>>({ item: null });
  let end = () => {};
  const player = {
    status,
    play(item: PlayedItem) {
      events.push(`play ${item.key}`);
      // The queue player learns what is heard from this status, not from the call to `play`.
      status.patch({ item });
    },
    onEnd(listener: () => void) {
      end = listener;
    },
  };
  // Tests set `media` here to stand on a study page; undefined means another page is shown.
  const page = { media: undefined as unknown };
  const store = createQueueStore();
  await store.ready;
  const control = createQueuePlayer({
    store,
    isBusy: () => false,
    player: player as unknown as PodcastPlayer,
    navigation: { get: () => ({ page }) as never, back: () => void events.push('back') },
    opener: {
      canOpen: () => true,
      async open(place, _spot, tell) {
        const id = 'id' in place ? place.id : 'key' in place ? place.key : '';
        if (missing.includes(id)) {
          tell?.('没有这个文件');
          return false;
        }
        events.push(`open ${place.kind} ${id}`);
        return true;
      },
    },
    reader: {
      // Only b is prepared, which makes it the one episode here that can be studied.
      item: async (key) =>
        missing.includes(key)
          ? null
          : ({ key, prepState: key === 'b' ? 'done' : null } as StoredItem),
      prepAhead: async (keys) => void events.push(`prepare ${keys}`),
    },
    tell: (text) => void events.push(text),
  });
  const endItem = () => {
    end();
    // Going on runs through several promises that `end` doesn't return, so this gives them time to
    // settle.
    return vi.waitFor(async () => {});
  };
  return { events, control, store, page, end: endItem };
}

test('goes on by itself until the queue is empty, and prepares what comes', async () => {
  const { events, control, store, end } = await started();
  store.addAll([entry('a'), entry('b')]);
  await control.next();
  await end();
  // Nothing is left in the queue, so this end starts nothing and b stays the current entry.
  await end();
  expect(events).toEqual(['prepare a,b', 'prepare b', 'play a', 'play b']);
  expect(store.get()).toMatchObject({ now: { key: 'b' }, next: [], played: [{ key: 'a' }] });
});

test('what was queued while it played is not played again', async () => {
  const { events, control, store, end } = await started();
  store.setPrepAhead(false);
  await control.play(entry('b'));
  store.addAll(['a', 'b', 'c'].map((key) => entry(key)));
  // The playing b is also queued, so it is jumped to first and the queue then advances to a.
  await end();
  await end();
  await end();
  expect(events).toEqual(['play b', 'play a', 'play c']);
});

test('leads back to episodes, and not to what is heard without a subscription', async () => {
  const { control, store } = await started();
  // A preview isn't left behind as played, so `played` stays empty after the first step and holds
  // just a after the second.
  await control.play(entry('preview:chapter'));
  store.addAll([entry('a'), entry('b')]);
  await control.next();
  expect(store.get().played).toEqual([]);
  await control.next();
  expect(store.get().played).toMatchObject([{ key: 'a' }]);
});

test('leaves out what is gone or can’t be opened, and tells it beside what follows', async () => {
  const { events, control, store } = await started(['a', 'film']);
  store.setPrepAhead(false);
  store.addAll([entry('a'), entry('c'), entry('film', 'local'), entry('d')]);
  await control.next();
  // The missing a is forgotten and c started before the text is told. `splice` also empties the
  // list for the next check.
  expect(events.splice(0)).toEqual(['play c', '这一集找不到了']);
  expect(store.get()).toMatchObject({ now: { key: 'c' }, played: [] });
  await control.next();
  expect(events.splice(0)).toEqual(['play d', '没有这个文件']);
  // An entry that was chosen directly has nothing to go on to, so the problem is told and nothing
  // plays.
  await control.play(entry('film', 'local'));
  expect(events).toEqual(['没有这个文件']);
});

test('what is skipped by quick presses stands in the order of its turns', async () => {
  const { control, store } = await started();
  await control.play(entry('x'));
  store.addAll(['a', 'b', 'c'].map((key) => entry(key)));
  // The second press comes while a is still being looked up. The queue has then moved on to b, so
  // a counts as passed, ahead of x, and its late lookup no longer plays it.
  await Promise.all([control.next(), control.next()]);
  expect(store.get()).toMatchObject({ now: { key: 'b' }, played: [{ key: 'a' }, { key: 'x' }] });
});

test('while the learner studies, what can be studied is studied too', async () => {
  const { events, control, store, page, end } = await started();
  store.setPrepAhead(false);
  store.addAll([entry('b'), entry('a'), entry('film', 'local')]);
  page.media = {};
  const media = Object.assign(new EventTarget(), { paused: false });
  await control.next();
  control.studied.set({ entry: entry('b'), media: media as never });
  // The podcast player's end is ignored on a study page; there the studied media's own `ended`
  // moves the queue.
  await end();
  expect(events).toEqual(['open episode b']);
  // The next entry, a, can't be studied, so the study page is left by Back before a is heard.
  media.dispatchEvent(new Event('ended'));
  await vi.waitFor(() => expect(events.slice(1)).toEqual(['back', 'play a']));
});

test('on a study without its page only what is chosen is studied', async () => {
  const { events, control, store } = await started();
  store.setPrepAhead(false);
  store.addAll([entry('b')]);
  const media = Object.assign(new EventTarget(), { paused: false });
  control.studied.set({ entry: entry('a'), media: media as never });
  // Although b could be studied, it follows by itself and no study page is shown, so it is only
  // heard. Choosing it afterwards opens its study, since something is still being studied.
  media.dispatchEvent(new Event('ended'));
  await vi.waitFor(() => expect(events).toEqual(['play b']));
  await control.play(entry('b'));
  expect(events.slice(1)).toEqual(['open episode b']);
});
