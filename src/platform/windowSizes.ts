// How large windows are, in pixels.

export const FIRST_SIZE = { width: 1440, height: 920 } as const;
export const SMALLEST_SIZE = { minWidth: 720, minHeight: 560 } as const;

/** At first, where the screen is large enough. */
export const PANEL_WINDOW_SIZE = { width: 400, height: 860 };

/** In a window of their own. Where they stand beside the page, `panelWidths.ts` has their width. */
export const SETTINGS_WINDOW_SIZE = { width: 800, height: 600 };

/** Beside the icon in the system's bar. */
export const MINI_PLAYER_SIZE = { width: 360, height: 310 };
