/*
 * Checks that `baseDuration` gives the same number whether the token is in milliseconds or
 * seconds.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { baseDuration } from './motion';

afterEach(() => vi.unstubAllGlobals());

// A build shortens what the tokens say.
test.each(['180ms', '.18s'])('a movement of %s takes 180 milliseconds', (written) => {
  // Ignores its element, so an empty object will do below.
  vi.stubGlobal('getComputedStyle', () => ({ getPropertyValue: () => written }));
  expect(baseDuration({} as Element)).toBe(180);
});
