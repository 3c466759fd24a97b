/*
 * Tests the rules behind the welcome page without rendering it: when kept languages are applied,
 * who is welcomed, and how the wall shares out its cells. Storage is installed in memory before
 * each test, and times are passed in as numbers, so no clock has to be faked.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import { shouldWelcome } from './firstStart';
import { keepWelcomePick, type Languages, restoreWelcomePick } from './keptWhileSigningIn';
import { layOut, wallCells } from './wall/layOut';

beforeEach(installMemoryStorage);

const FRENCH: Languages = { studyLang: 'fr', nativeLang: 'en' };

// The last row is one millisecond past the 600,000 for which a pick counts.
test.each([
  { name: 'after the sign-in', isSignedIn: true, afterMs: 60_000, applied: [[FRENCH]] },
  { name: 'not without one', isSignedIn: false, afterMs: 60_000, applied: [] },
  { name: 'not much later', isSignedIn: true, afterMs: 600_001, applied: [] },
])('the languages of the welcome page are applied $name', async (row) => {
  const apply = vi.fn(async () => {});
  await keepWelcomePick(FRENCH, 1000);
  await restoreWelcomePick(row.isSignedIn, apply, 1000 + row.afterMs);
  expect(apply.mock.calls).toEqual(row.applied);
  // Once only.
  await restoreWelcomePick(true, apply, 1000);
  // A signed-in call removes the pick even when it is too old, so the second call adds nothing.
  // Without a sign-in the pick stays, and the second call applies it.
  expect(apply).toHaveBeenCalledTimes(row.isSignedIn ? row.applied.length : 1);
});

test.each([
  [{ isSeen: false, wasSeenBefore: false, sourceCount: 0 }, true],
  [{ isSeen: true, wasSeenBefore: false, sourceCount: 0 }, false],
  [{ isSeen: false, wasSeenBefore: true, sourceCount: 0 }, false],
  [{ isSeen: false, wasSeenBefore: false, sourceCount: 1 }, false],
])('only somebody new is welcomed: %o', (here, isNew) => {
  expect(shouldWelcome(here)).toBe(isNew);
});

test('each show goes to the lane that is shortest so far', () => {
  const shows = ['a', 'b', 'c', 'd'].map((title) => {
    return { kind: 'podcast', title, url: title, why: '' } as const;
  });
  // Round((400 + 16) / 205) gives 2 lanes, each (400 - 16) / 2 = 192 wide. English adds a demo
  // card in second place, which makes five cells. The first goes to the lane that begins at -190,
  // the demo to the other.
  const { laneWidth, lanes } = layOut(wallCells('en', [], shows), 400);
  expect(laneWidth).toBe(192);
  expect(lanes.map(({ left, top, cells }) => [left, top, cells.length])).toEqual([
    [0, -70, 2],
    [208, -190, 3],
  ]);
  // A wall without a width has no lanes at all.
  expect(layOut([], 0).lanes).toEqual([]);
});
