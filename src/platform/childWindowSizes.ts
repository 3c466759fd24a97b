// The application's page opens these windows, and the host gives them their frame. In pixels.

export const MINI_PLAYER_SIZE = { width: 360, height: 310 };
/** At first, where the screen is large enough. */
export const PANEL_WINDOW_SIZE = { width: 400, height: 860 };
