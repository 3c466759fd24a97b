// The window that shows the current line outside the application, and the frosted panes behind it.
import type { BrowserWindowConstructorOptions, Rectangle } from 'electron';
import { isRecord } from '../src/state/checks';

const BARE_PANEL = {
  type: 'panel',
  frame: false,
  transparent: true,
  resizable: false,
  skipTaskbar: true,
  fullscreenable: false,
  minimizable: false,
  maximizable: false,
  show: false,
  webPreferences: { sandbox: true, contextIsolation: true, nodeIntegration: false },
} as const satisfies BrowserWindowConstructorOptions;

export const GLOBAL_WINDOW = {
  ...BARE_PANEL,
  width: 800,
  height: 160,
  hasShadow: false,
  focusable: true,
} as const satisfies BrowserWindowConstructorOptions;

/**
 * macOS blurs only whole windows, so the card and the row of tools get a pane each, of their own
 * size and right below the subtitle window.
 */
export const BACKDROP_WINDOW = {
  ...BARE_PANEL,
  width: 10,
  height: 10,
  vibrancy: 'hud',
  visualEffectState: 'active',
  roundedCorners: true,
  hasShadow: true,
  movable: false,
  focusable: false,
} as const satisfies BrowserWindowConstructorOptions;

/** Above the end of the work area, for a window that was never moved. */
export const BOTTOM_GAP = 48;

/** Of the work area's width. */
export const MIN_WIDTH_RATIO = 0.4;
export const DEFAULT_WIDTH_RATIO = 0.6;

/** Where a pane goes: `card` is a rectangle inside the subtitle window. */
export const backdropBounds = (
  window: Readonly<Pick<Rectangle, 'x' | 'y'>>,
  card: Readonly<Rectangle>,
): Rectangle => ({
  x: Math.round(window.x + card.x),
  y: Math.round(window.y + card.y),
  width: Math.max(1, Math.round(card.width)),
  height: Math.max(1, Math.round(card.height)),
});

/** A saved position. */
export const isPos = (value: unknown): value is { x: number; y: number } =>
  isRecord(value) && Number.isFinite(value.x) && Number.isFinite(value.y);

const isLength = (value: unknown) => Number.isFinite(value) && Number(value) > 0;

export const isRect = (value: unknown): value is Rectangle =>
  isPos(value) &&
  'width' in value &&
  isLength(value.width) &&
  'height' in value &&
  isLength(value.height);
