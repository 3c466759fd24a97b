/** How wide the learning panel is, in pixels. */
export const PANEL_WIDTH = 348;
/** The same beside a page that needs its room. */
export const SMALL_PANEL_WIDTH = 300;
