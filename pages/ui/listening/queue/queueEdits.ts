// What can be done to the play queue, and what comes next in it.

import { without, withPlayed } from './playedEntriesKept';
import type { PlayQueueEntry, PlayQueueRecord } from './queueRecord';

export type Edit = (queue: PlayQueueRecord) => PlayQueueRecord;

const addAt =
  (place: 'front' | 'end', entry: PlayQueueEntry): Edit =>
  (queue) => {
    if (queue.now?.key === entry.key) return queue;
    const others = without(queue.next, entry.key);
    const next = place === 'front' ? [entry, ...others] : [...others, entry];
    return { ...queue, next, played: without(queue.played, entry.key) };
  };

export const addNext = (entry: PlayQueueEntry): Edit => addAt('front', entry);
export const addLast = (entry: PlayQueueEntry): Edit => addAt('end', entry);

/** Where the plus beside an episode puts it, and what it says when that waits there already. */
export const addByPlus = addLast;
export const PLUS_MOVES = '已在播放列表，挪到末尾 {s}';

/** A show's episodes follow each other as they stand in its list. */
export const addAll =
  (entries: readonly PlayQueueEntry[]): Edit =>
  (queue) =>
    entries.reduce((longer, entry) => addLast(entry)(longer), queue);

/** What plays goes on. */
export const remove =
  (key: string): Edit =>
  (queue) => {
    if (![...queue.next, ...queue.played].some((entry) => entry.key === key)) return queue;
    return { ...queue, next: without(queue.next, key), played: without(queue.played, key) };
  };

/** What it stood for is gone: it doesn't play either. */
export const forget =
  (key: string): Edit =>
  (queue) => {
    const rest = remove(key)(queue);
    return rest.now?.key === key ? { ...rest, now: null } : rest;
  };

/** Moves a coming entry to another place among the others. */
export const move =
  (from: number, to: number): Edit =>
  (queue) => {
    const entry = queue.next[from];
    if (from === to || !entry) return queue;
    const others = queue.next.toSpliced(from, 1);
    const place = Math.min(others.length, Math.max(0, to));
    return { ...queue, next: others.toSpliced(place, 0, entry) };
  };

/** `playing` stands for what plays where the queue doesn't know it. */
export const advance =
  (playing: PlayQueueEntry | null): Edit =>
  (queue) => {
    const [now, ...next] = queue.next;
    if (!now) return queue;
    return { ...queue, now, next, played: withPlayed(queue.played, queue.now ?? playing) };
  };

export const back: Edit = (queue) => {
  const [now, ...played] = queue.played;
  if (!now) return queue;
  const next = queue.now ? [queue.now, ...without(queue.next, queue.now.key)] : queue.next;
  return { ...queue, now, next, played };
};

export const jump =
  (key: string): Edit =>
  (queue) => {
    if (queue.now?.key === key) return queue;
    const now = [...queue.next, ...queue.played].find((entry) => entry.key === key);
    if (!now) return queue;
    const played = withPlayed(without(queue.played, key), queue.now);
    return { ...queue, now, next: without(queue.next, key), played };
  };

/** Something plays, whether it was queued or not. */
export const touch =
  (key: string): Edit =>
  (queue) => {
    const jumped = jump(key)(queue);
    if (jumped !== queue || !queue.now || queue.now.key === key) return jumped;
    return { ...queue, now: null, played: withPlayed(queue.played, queue.now) };
  };

/** Entries go by other keys now. */
export const rename =
  (newKeys: ReadonlyMap<string, string>): Edit =>
  (queue) => {
    const { now, next, played } = queue;
    if (![now, ...next, ...played].some((entry) => entry && newKeys.has(entry.key))) return queue;
    const renamed = (entry: PlayQueueEntry) => ({
      ...entry,
      key: newKeys.get(entry.key) ?? entry.key,
    });
    return {
      ...queue,
      now: now && renamed(now),
      next: next.map(renamed),
      played: played.map(renamed),
    };
  };

/** What plays goes on. */
export const clear: Edit = (queue) => ({ ...queue, now: null, next: [], played: [] });
/** What is said before. */
export const clearedText = ({ next }: PlayQueueRecord): string =>
  next.length > 0
    ? `接下来的 ${next.length} 集和放过的记录都会移除，正在放的不停。`
    : '放过的记录会移除，正在放的不停。';
