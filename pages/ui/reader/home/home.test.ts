/*
 * Checks two pure steps that decide which items become cards: collapsing a source's day into one
 * card, and thinning out a source after some of its items were hidden.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { ReaderItem } from '../../../../src/reader/records';
import {
  markNotInterested,
  NOTHING_HIDDEN,
  unmarkNotInterested,
  withoutHidden,
} from './notInterested';
import { collapseSameDay } from './oneCardADay';

const HOUR = 3_600_000;
/**
 * The source is the first letter of the key, and hours count from the epoch in UTC, so 47 is 23:00
 * on the second day.
 */
const item = (key: string, hours: number | null) =>
  ({ key, sourceKey: key[0], publishedAt: hours === null ? null : hours * HOUR }) as ReaderItem;

// Puts the time zone back, so one test's zone does not reach the next.
afterEach(() => vi.unstubAllEnvs());

test('shows the newest item of each source and day, and how many stand behind it', () => {
  const items = [
    ...[item('a5', 47), item('b1', 46), item('a4', 42), item('a3', 41)],
    ...[item('a2', 39), item('a1', null), item('a0', null)],
  ];
  const cards = (zone: string) => {
    vi.stubEnv('TZ', zone);
    return collapseSameDay(items).map(({ key, more }) => `${key}+${more}`);
  };
  // Hours 24 to 47 are one day here, so a4, a3 and a2 stand behind a5. Items without a date are
  // not collapsed with each other.
  expect(cards('UTC')).toEqual(['a5+3', 'b1+0', 'a1+0', 'a0+0']);
  // Where a day begins at 15 o'clock UTC, and where it begins two hours later.
  expect(cards('Asia/Tokyo')).toEqual(['a5+3', 'b1+0', 'a1+0', 'a0+0']);
  // The day begins at hour 41, which still takes in a3 but leaves a2 at 39 to the day before.
  expect(cards('Asia/Bangkok')).toEqual(['a5+2', 'b1+0', 'a2+0', 'a1+0', 'a0+0']);
});

test('shows less of a source with each of its items that was hidden', () => {
  const items = [...'123456'].map((number) => item(`a${number}`, 1));
  const left = (prefs: typeof NOTHING_HIDDEN) => withoutHidden(items, prefs).map(({ key }) => key);
  const once = markNotInterested('a1', 'a')(NOTHING_HIDDEN);
  // One hidden item leaves every second of a2 to a6.
  expect(left(once)).toEqual(['a2', 'a4', 'a6']);
  const twice = markNotInterested('a2', 'a')(once);
  // Two hidden items leave every third of a3 to a6.
  expect(left(twice)).toEqual(['a3', 'a6']);
  // Undoing has to restore the earlier value in full, the count for the source included.
  expect(unmarkNotInterested('a2', 'a')(twice)).toEqual(once);
  expect(unmarkNotInterested('a1', 'a')(once)).toEqual(NOTHING_HIDDEN);
});
