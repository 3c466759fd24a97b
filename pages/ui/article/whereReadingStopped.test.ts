/*
 * Checks when a reading place is saved, and how it gives way to one from another machine.
 * `openText` builds a keeper around a stub reader and one stored item, and its helpers move the
 * fake clock or change that item as another machine would.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { StoredItem } from '../../../src/reader/records';
import type { ArticleDoc, ScrolledPlace } from './aloud/articleReader';
import { createPlaceKeeper } from './whereReadingStopped';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A text whose current line is `current`, counted from 1. */
function openText(current: number) {
  let scrolled: ScrolledPlace | null = null;
  const saved: number[] = [];
  const doc = {} as ArticleDoc;
  const item = { positionSec: current, durationSec: 300 } as StoredItem;
  const keeper = createPlaceKeeper({
    reader: {
      get: () => doc,
      linesRead: () => (scrolled ? scrolled.line + 1 : current),
      scrolledTo(place) {
        scrolled = place;
      },
      goTo(line) {
        [current, scrolled] = [line + 1, null];
      },
    },
    isJumping: () => false,
    isBusy: () => false,
    stored: async () => item,
    save: async (_doc, read) => void saved.push(read),
  });
  return {
    keeper,
    saved,
    current: () => current,
    scrollTo(line: number, seconds: number) {
      keeper.scrolledTo({ line: line - 1, isEnd: false });
      vi.advanceTimersByTime(seconds * 1000);
      keeper.keep();
    },
    // Changes the item in place, since `stored` hands out this same object, and returns the
    // promise to be awaited.
    readElsewhere(positionSec: number) {
      Object.assign(item, { positionSec });
      return keeper.follow();
    },
  };
}

test('a look far away is no place to go on at, unless the learner stays there', () => {
  const { keeper, saved, scrollTo } = openText(200);
  keeper.begin({ isGlance: false, isLookedUp: false });
  keeper.keep();
  scrollTo(210, 5);
  scrollTo(225, 5);
  scrollTo(1, 10);
  expect(saved).toEqual([200, 210, 225]);
  // Page after page there, it is.
  scrollTo(8, 15);
  expect(saved.at(-1)).toBe(8);
  scrollTo(90, 5);
  scrollTo(9, 3);
  expect(saved.slice(3)).toEqual([8, 9]);
});

test('something new is begun by who reads on', () => {
  const { keeper, saved, scrollTo } = openText(1);
  keeper.begin({ isGlance: true, isLookedUp: false });
  scrollTo(6, 5);
  scrollTo(12, 10);
  // After 15 seconds it still counts as looking around; the next 5 end that.
  expect(saved).toEqual([]);
  scrollTo(18, 5);
  expect(saved).toEqual([18]);
});

test('what was read on another machine is never taken back by an article that still lies open', async () => {
  const { keeper, saved, current, scrollTo, readElsewhere } = openText(13);
  keeper.begin({ isGlance: true, isLookedUp: false, linesRead: 13 });
  scrollTo(14, 5);
  await readElsewhere(177);
  scrollTo(20, 5);
  expect([current(), ...saved]).toEqual([13, 14]);
  // Who comes back later finds the page there.
  vi.advanceTimersByTime(3_600_000);
  await readElsewhere(180);
  // After an hour without a touch the page does move. From then on 180 is the noted place, and 185
  // is close enough to be saved after 5 seconds.
  expect(current()).toBe(180);
  scrollTo(185, 5);
  expect(saved).toEqual([14, 185]);
});
