/*
 * Walks one followed address through a series of pages and compares the events told at each step.
 * `show` lets time pass, changes the address, checks it and empties `heard`, so every expectation
 * sees its own step alone. The steps build on each other and can't be reordered.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { followAddress } from './followAddress';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('tells what the address does, and once that the next video is late', () => {
  const heard: string[] = [];
  let shown: string | null = 'first';
  const address = followAddress(() => shown, {
    onVideo: () => heard.push('video'),
    onOther: () => heard.push('other'),
    onLate: () => heard.push('late'),
    onBack: (wasLate) => heard.push(wasLate ? 'back, late' : 'back'),
    onGone: () => heard.push('gone'),
  });
  /** After so many seconds. */
  const show = (next: string | null, seconds = 0) => {
    vi.advanceTimersByTime(seconds * 1000);
    shown = next;
    address.check();
    return heard.splice(0);
  };

  expect(show('first')).toEqual([]);
  expect([address.load('first'), address.load('first')]).toEqual([true, false]);
  expect([show('second'), show('second', 2), show('first')]).toEqual([
    ['other'],
    ['other'],
    ['back'],
  ]);
  // At 3 s the wait reaches `LATE_MS`. The third video starts a new wait but inherits the
  // lateness, so "late" isn't told twice.
  expect([show('second'), show('second', 3), show('third', 4), show('first')]).toEqual([
    ['other'],
    ['other', 'late'],
    ['other'],
    ['back, late'],
  ]);
  address.nothingToStudy();
  // Once nothing can be studied, even 9 s bring no "late".
  expect([show('second'), show('second', 9)]).toEqual([['other'], ['other']]);
  expect([show(null), show(null), show('second')]).toEqual([['gone'], [], ['video']]);
});
