/*
 * Checks with fake timers how items of several kinds are held back and passed on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { newestOfEach } from './newestOfEach';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('the first goes at once, then the newest of each kind, and none before what came earlier', () => {
  const heard: string[] = [];
  const tell = newestOfEach<string>(
    100,
    ([kind = '']) => kind,
    (item) => heard.push(item),
  );
  for (const item of ['a1', 'b1', 'a2', 'c1', 'a3', 'b2']) tell(item);
  // "c1" is the first of its kind, yet it waits, because "a2" came earlier and is still waiting.
  expect(heard).toEqual(['a1', 'b1']);
  vi.advanceTimersByTime(99);
  tell('c2');
  expect(heard).toEqual(['a1', 'b1']);
  vi.advanceTimersByTime(1);
  // Each kind stands where its newest item came: "c2" replaced "c1" and so goes last.
  expect(heard).toEqual(['a1', 'b1', 'a3', 'b2', 'c2']);
  vi.advanceTimersByTime(1000);
  tell('a4');
  expect(heard.slice(5)).toEqual(['a4']);
});
