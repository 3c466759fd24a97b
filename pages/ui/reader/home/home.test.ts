import { expect, test } from 'vitest';
import type { ReaderItem } from '../../../../src/reader/records';
import {
  applyFeedPrefs,
  FEED_PREFS_DEFAULT,
  markNotInterested,
  unmarkNotInterested,
} from './feedPrefs';
import { collapseSameDay, updatedLabel } from './homeCells';

const HOUR = 3_600_000;
const item = (key: string, hours: number | null) =>
  ({ key, sourceKey: key[0], publishedAt: hours === null ? null : hours * HOUR }) as ReaderItem;

test('shows the newest item of each source and day, and how many stand behind it', () => {
  const items = [
    ...[item('a5', 47), item('b1', 46), item('a4', 42), item('a3', 41)],
    ...[item('a2', 39), item('a1', null), item('a0', null)],
  ];
  const cards = (offset: number) =>
    collapseSameDay(items, offset).map(({ key, more }) => `${key}+${more}`);
  expect(cards(0)).toEqual(['a5+3', 'b1+0', 'a1+0', 'a0+0']);
  // Where a day begins at 15 o'clock UTC, and where it begins two hours later.
  expect(cards(-540)).toEqual(['a5+3', 'b1+0', 'a1+0', 'a0+0']);
  expect(cards(-420)).toEqual(['a5+2', 'b1+0', 'a2+0', 'a1+0', 'a0+0']);
});

test.each([
  [47, '今天更新'],
  [23, '昨天更新'],
  [-25, '3 天前更新'],
])('says how long ago a show had something new: %i hours', (hours, label) => {
  expect(updatedLabel(hours * HOUR, 30 * HOUR, 0)).toBe(label);
});

test('shows less of a source with each of its items that was hidden', () => {
  const items = [...'123456'].map((number) => item(`a${number}`, 1));
  const left = (prefs: typeof FEED_PREFS_DEFAULT) =>
    applyFeedPrefs(items, prefs).map(({ key }) => key);
  const once = markNotInterested('a1', 'a')(FEED_PREFS_DEFAULT);
  expect(left(once)).toEqual(['a2', 'a4', 'a6']);
  const twice = markNotInterested('a2', 'a')(once);
  expect(left(twice)).toEqual(['a3', 'a6']);
  expect(unmarkNotInterested('a2', 'a')(twice)).toEqual(once);
  expect(unmarkNotInterested('a1', 'a')(once)).toEqual(FEED_PREFS_DEFAULT);
});
