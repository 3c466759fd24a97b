// How wide the panels beside a page are, in pixels.

/** The learning panel. */
export const PANEL_WIDTH = 348;
/** The same beside a page that needs its room. */
export const SMALL_PANEL_WIDTH = 300;

export const SIDEBAR_WIDTH = 232;
export const SETTINGS_WIDTH = 380;
