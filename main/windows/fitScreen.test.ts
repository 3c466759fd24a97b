/*
 * Checks against a stubbed primary display that 1440 by 920 stays whole where there is room, and
 * that each side is cut to the work area where there isn't.
 */
import { type Display, screen } from 'electron';
import { expect, test, vi } from 'vitest';
import { fitScreen } from './fitScreen';

test.each([
  { screenOf: 'a desk', workAreaSize: { width: 1920, height: 1040 }, size: [1440, 920] },
  { screenOf: 'a laptop', workAreaSize: { width: 1280, height: 672 }, size: [1280, 672] },
])('a window fits the screen of $screenOf', ({ workAreaSize, size }) => {
  vi.spyOn(screen, 'getPrimaryDisplay').mockReturnValue({ workAreaSize } as Display);
  const { width, height } = fitScreen({ width: 1440, height: 920 });
  expect([width, height]).toEqual(size);
});
