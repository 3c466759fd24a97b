// What the queue keeps of what was played, to go back to.
import type { PlayQueueEntry } from './queueRecord';

export const MOST_PLAYED = 50;

export const without = (
  entries: readonly PlayQueueEntry[],
  key: string,
): readonly PlayQueueEntry[] => entries.filter((entry) => entry.key !== key);

/** What was played last comes first, and once. */
export const withPlayed = (
  played: readonly PlayQueueEntry[],
  entry: PlayQueueEntry | null,
): readonly PlayQueueEntry[] =>
  entry ? [entry, ...without(played, entry.key)].slice(0, MOST_PLAYED) : played;
