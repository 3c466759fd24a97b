// The play queue as a value, and what can be done to it.

import { isOneOf, isRecord } from '../../../../src/outsideData/checks';
import type { ReaderItem } from '../../../../src/reader/records';

const KINDS = ['episode', 'youtube', 'local'] as const;
const MOST_PLAYED = 50;

export interface PlayQueueEntry {
  /** An episode, a video of a subscription, or a film of this machine. */
  readonly kind: (typeof KINDS)[number];
  /** The item's key, or the film's id. */
  readonly key: string;
  readonly title: string;
  readonly sourceTitle: string;
  readonly image: string | null;
  readonly durationSec: number | null;
}

export interface PlayQueueRecord {
  readonly now: PlayQueueEntry | null;
  readonly next: readonly PlayQueueEntry[];
  /** The latest first. */
  readonly played: readonly PlayQueueEntry[];
  /** The next entry begins when one has ended. */
  readonly autoNext: boolean;
  /** The next episodes are transcribed before their turn. */
  readonly prepAhead: boolean;
}

export const EMPTY_QUEUE: PlayQueueRecord = {
  now: null,
  next: [],
  played: [],
  autoNext: true,
  prepAhead: true,
};

function readEntry(stored: unknown): PlayQueueEntry | null {
  if (!isRecord(stored) || !isOneOf(KINDS, stored.kind)) return null;
  const { kind, key, title, sourceTitle, image, durationSec } = stored;
  if (typeof key !== 'string' || typeof title !== 'string') return null;
  return {
    kind,
    key,
    title,
    sourceTitle: typeof sourceTitle === 'string' ? sourceTitle : '',
    image: typeof image === 'string' ? image : null,
    durationSec: typeof durationSec === 'number' ? durationSec : null,
  };
}

const readEntries = (stored: unknown) =>
  (Array.isArray(stored) ? stored : []).flatMap((entry) => readEntry(entry) ?? []);

export function readPlayQueue(stored: unknown): PlayQueueRecord {
  if (!isRecord(stored)) return EMPTY_QUEUE;
  return {
    now: readEntry(stored.now),
    next: readEntries(stored.next),
    played: readEntries(stored.played).slice(0, MOST_PLAYED),
    autoNext: stored.autoNext !== false,
    prepAhead: stored.prepAhead !== false,
  };
}

/** Articles are never queued. */
export function queueEntryOf(
  item: Pick<ReaderItem, 'kind' | 'key' | 'title' | 'sourceTitle' | 'durationSec'> &
    Pick<ReaderItem, 'imageUrl' | 'sourceImage'>,
): PlayQueueEntry | null {
  if (item.kind === 'article') return null;
  const { key, title, sourceTitle, imageUrl, sourceImage, durationSec } = item;
  return {
    kind: item.kind === 'video' ? 'youtube' : 'episode',
    key,
    title,
    sourceTitle,
    durationSec,
    image: imageUrl ?? sourceImage,
  };
}

const without = (entries: readonly PlayQueueEntry[], key: string) =>
  entries.filter((entry) => entry.key !== key);

const pushPlayed = (
  played: readonly PlayQueueEntry[],
  entry: PlayQueueEntry | null,
): readonly PlayQueueEntry[] =>
  entry ? [entry, ...without(played, entry.key)].slice(0, MOST_PLAYED) : played;

type Edit = (queue: PlayQueueRecord) => PlayQueueRecord;

const addAt =
  (place: 'front' | 'end', entry: PlayQueueEntry): Edit =>
  (queue) => {
    if (queue.now?.key === entry.key) return queue;
    const others = without(queue.next, entry.key);
    const next = place === 'front' ? [entry, ...others] : [...others, entry];
    return { ...queue, next, played: without(queue.played, entry.key) };
  };

export const addNext = (entry: PlayQueueEntry): Edit => addAt('front', entry);
export const addEnd = (entry: PlayQueueEntry): Edit => addAt('end', entry);
export const addAll =
  (entries: readonly PlayQueueEntry[]): Edit =>
  (queue) =>
    entries.reduce((longer, entry) => addEnd(entry)(longer), queue);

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
    return { ...queue, now, next, played: pushPlayed(queue.played, queue.now ?? playing) };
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
    const played = pushPlayed(without(queue.played, key), queue.now);
    return { ...queue, now, next: without(queue.next, key), played };
  };

/** Something plays, whether it was queued or not. */
export const touch =
  (key: string): Edit =>
  (queue) => {
    const jumped = jump(key)(queue);
    if (jumped !== queue || !queue.now || queue.now.key === key) return jumped;
    return { ...queue, now: null, played: pushPlayed(queue.played, queue.now) };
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

export const clear: Edit = (queue) => ({ ...queue, now: null, next: [], played: [] });

export function queueTotals({ now, next }: PlayQueueRecord): {
  readonly count: number;
  readonly seconds: number;
} {
  const entries = now ? [now, ...next] : next;
  const seconds = entries.reduce((sum, { durationSec }) => sum + (durationSec ?? 0), 0);
  return { count: entries.length, seconds };
}

export function queueDurationLabel(seconds: number): string {
  const total = Math.max(1, Math.round(seconds / 60));
  const [hours, minutes] = [Math.floor(total / 60), total % 60];
  if (hours === 0) return `约 ${minutes} 分`;
  return minutes === 0 ? `约 ${hours} 小时` : `约 ${hours} 小时 ${minutes} 分`;
}
