// The application's window, in pixels.

export const FIRST_SIZE = { width: 1440, height: 920 } as const;
export const SMALLEST_SIZE = { minWidth: 720, minHeight: 560 } as const;
