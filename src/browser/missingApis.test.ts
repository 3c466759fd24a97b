/*
 * Checks the dummies that stand in for absent members, both where they warn and where they throw.
 */
import { expect, test, vi } from 'vitest';
import { withMissingApis } from './missingApis';

interface Lacking {
  update(): unknown;
  deeper: { still: () => unknown };
}

const wrap = (dev: boolean) =>
  withMissingApis({ windows: { known: 1, absent: undefined } }, 'browser', dev) as unknown as {
    windows: Lacking & { known: number; absent?: unknown };
    offscreen: Lacking;
  };

test('a missing member says where it was used; a known absence stays absent', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const browser = wrap(false);
  expect(browser.windows.update()).toBeUndefined();
  expect(warn).toHaveBeenCalledWith('[Tessaline] 垫片没实现 browser.windows.update');
  // The key `absent` exists with the value undefined, which is enough to count as known.
  expect([browser.windows.known, browser.windows.absent]).toEqual([1, undefined]);
  // Awaiting reads `then`; were that a dummy too, the await would never end.
  expect(await browser.offscreen).toBeTypeOf('function');
  expect(() => wrap(true).offscreen.deeper.still()).toThrow(/browser\.offscreen\.deeper\.still$/);
});
