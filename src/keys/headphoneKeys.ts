/** What the keys of headphones do, and those that keyboards have for players. */
export const HEADPHONE_KEYS = {
  /** From line to line while something is studied. */
  studied: { previoustrack: 'prev', nexttrack: 'next' },
  /** From episode to episode while it is only heard. */
  heard: { previoustrack: 'previous', nexttrack: 'next' },
} as const;
