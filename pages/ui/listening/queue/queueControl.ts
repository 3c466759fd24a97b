import { createContext, useContext } from 'react';
import type { Observable, WritableObservable } from '../../../../src/state/observable';
import type { PlayedMedia } from '../../kit';
import type { PlayQueueEntry } from './queueRecord';
import type { QueueStore } from './queueStore';

/** What is heard, watched or studied, and what plays it. */
export interface PlayingEntry {
  readonly entry: PlayQueueEntry;
  readonly media: PlayedMedia;
}

/** The queue for players and lists: it also plays what it holds. */
export interface QueueControl {
  readonly store: QueueStore;
  /** The list is shown. */
  readonly isOpen: WritableObservable<boolean>;
  /** Rooms tell here what is studied or watched; null once that is over. */
  readonly studied: WritableObservable<PlayingEntry | null>;
  /** What plays, queued or not. */
  readonly current: Observable<PlayingEntry | null>;
  /** Pauses the current entry and goes on with it. */
  toggleCurrent(): void;
  /** These tell the learner themselves what can't be played. */
  play(entry: PlayQueueEntry): Promise<void>;
  next(): Promise<void>;
  previous(): Promise<void>;
}

/** Null where nothing can be queued. */
export const PlayQueueContext = createContext<QueueControl | null>(null);

export const usePlayQueue = (): QueueControl | null => useContext(PlayQueueContext);
