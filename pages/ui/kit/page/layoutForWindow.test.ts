/*
 * Pins the limits of the layout: 999 against 1000 wide for sidebar and docking, 819 against 820
 * high for `compact`, and 1280 as wide enough for the 348 panel.
 */
import { expect, test } from 'vitest';
import { layoutForWindow } from './layoutForWindow';

test.each([
  { size: [999, 900], sidebar: 'hidden', panel: { mode: 'drawer' }, compact: false },
  { size: [1000, 819], sidebar: 'fixed', panel: { mode: 'docked', width: 300 }, compact: true },
  { size: [1280, 820], sidebar: 'fixed', panel: { mode: 'docked', width: 348 }, compact: false },
] as const)('a window of $size px', ({ size: [width, height], ...layout }) => {
  expect(layoutForWindow(width, height)).toEqual(layout);
});
