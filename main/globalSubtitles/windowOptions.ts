import type { BrowserWindowConstructorOptions } from 'electron';
import { BARE_WINDOW } from '../windows/titleBars';

const BARE_PANEL = {
  ...BARE_WINDOW,
  type: 'panel',
  webPreferences: { sandbox: true, contextIsolation: true, nodeIntegration: false },
} as const satisfies BrowserWindowConstructorOptions;

export const GLOBAL_WINDOW = {
  ...BARE_PANEL,
  width: 800,
  height: 160,
  hasShadow: false,
  focusable: true,
  title: 'tessaline-global',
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
  title: 'tessaline-backdrop',
} as const satisfies BrowserWindowConstructorOptions;
