/*
 * Checks with a fake clock which scrolled lines are saved as the reading place. The stub reader
 * counts a scrolled line ahead of the current one, as lines read.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ArticleDoc, ScrolledPlace } from './aloud/articleReader';
import { createPlaceKeeper } from './placeKeeper';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a look far away is no place to go on at, unless the learner stays there', () => {
  let current = 200;
  let scrolled: ScrolledPlace | null = null;
  const saved: number[] = [];
  const keeper = createPlaceKeeper({
    reader: {
      get: () => ({}) as ArticleDoc,
      linesRead: () => (scrolled ? scrolled.line + 1 : current),
      scrolledTo(place) {
        scrolled = place;
      },
    },
    isJumping: () => false,
    save: async (_doc, read) => void saved.push(read),
  });
  // Takes lines counted from 1, while places count from 0. The clock moves before `keep`, so the
  // line has been in sight for that long.
  const scrollTo = (line: number, seconds: number) => {
    keeper.scrolledTo({ line: line - 1, isEnd: false });
    vi.advanceTimersByTime(seconds * 1000);
    keeper.keep();
  };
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

  // Something new is begun by who reads on.
  [current, scrolled] = [1, null];
  keeper.begin({ isGlance: true, isLookedUp: false });
  scrollTo(6, 5);
  scrollTo(12, 10);
  expect(saved.at(-1)).toBe(9);
  scrollTo(18, 5);
  // The 5, 10 and 5 seconds add up to the 20 for which a new article is only looked at.
  expect(saved.at(-1)).toBe(18);
});
