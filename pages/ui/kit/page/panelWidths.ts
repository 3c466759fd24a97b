// How wide the panels beside a page are, in pixels.
import type { CSSProperties } from 'react';

/** The learning panel. */
export const PANEL_WIDTH = 348;
/** The same beside a page that needs its room. */
export const SMALL_PANEL_WIDTH = 300;
/** Both, for the stylesheet of a page that shows it before there is one. */
export const PANEL_WIDTHS_STYLE = {
  '--panel-width': `${PANEL_WIDTH}px`,
  '--small-panel-width': `${SMALL_PANEL_WIDTH}px`,
} as CSSProperties;

export const SIDEBAR_WIDTH = 232;
export const SETTINGS_WIDTH = 380;
