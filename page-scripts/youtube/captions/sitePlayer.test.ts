/*
 * Checks when the player posts a speed, with a stubbed element whose class test answers `isAd` for
 * any name.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { createSitePlayer } from './sitePlayer';

afterEach(() => void vi.unstubAllGlobals());

test('an advertisement keeps its own speed, and the video its own after it', () => {
  let isAd = false;
  const element = { classList: { contains: () => isAd }, querySelector: () => null };
  vi.stubGlobal('document', { getElementById: () => element });
  const post = vi.fn();
  const player = createSitePlayer(post);
  const postedAfter = (run: () => void) => {
    post.mockClear();
    run();
    // The view asks for the time again and again.
    player.now();
    // Two calls show that a speed is posted once, not at each look at the time.
    player.now();
    return post.mock.calls.map(([{ rate }]) => rate);
  };
  const setAd = (on: boolean) => () => {
    isAd = on;
  };
  expect(postedAfter(() => player.setRate(0.75))).toEqual([0.75]);
  expect(postedAfter(setAd(true))).toEqual([]);
  // The advertisement cleared the mark that the speed was set, so it is sent again.
  expect(postedAfter(setAd(false))).toEqual([0.75]);
  setAd(true)();
  expect(postedAfter(() => player.setRate(1.5))).toEqual([]);
  expect(postedAfter(setAd(false))).toEqual([1.5]);
});
