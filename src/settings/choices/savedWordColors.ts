/** Marks under saved words. */
export const HIGHLIGHT_COLORS = {
  yellow: '#f5d90a',
  green: '#6fd66f',
  blue: '#5cb2ff',
  pink: '#f985b4',
  orange: '#ff9f43',
} as const;

export type HighlightColor = keyof typeof HIGHLIGHT_COLORS;

/** How much of the colour there is: the rest is the page's own. */
export const HIGHLIGHT_PERCENT = 42;
