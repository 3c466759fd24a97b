/** So many entries that were played stand below the queue, and can be gone back to. */
export const HISTORY_LENGTH = 50;
