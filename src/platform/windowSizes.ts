// How large windows are, in pixels.

export const FIRST_SIZE = { width: 1440, height: 920 } as const;
export const SMALLEST_SIZE = { minWidth: 720, minHeight: 560 } as const;

/** At first, where the screen is large enough. */
export const PANEL_WINDOW_SIZE = { width: 400, height: 860 };
