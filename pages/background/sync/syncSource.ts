import type { ItemRef } from './syncApi';

/** An item as it stands on this machine. */
export interface SyncEntry extends ItemRef {
  readonly value: unknown;
  /** When it was last changed here, in milliseconds; 0 when nobody noted it. */
  readonly at: number;
}

/** What another device did to an item. */
export interface SyncChange extends ItemRef {
  /** Null deletes the item. */
  readonly value: unknown;
  /**
   * Whether the item (undefined where there is none) is still the one that the change was judged
   * by. What the user did meanwhile must stay.
   */
  readonly isCurrent: (local: unknown) => boolean;
}

/** An item after a change was carried out; its value is undefined once it is gone. */
export interface SettledItem extends ItemRef {
  readonly value: unknown;
}

export interface SyncReading {
  /** The kinds that take part. One that could not be read stays out: its items would look deleted. */
  readonly kinds: readonly string[];
  readonly entries: readonly SyncEntry[];
  /** Those of the kinds that only take in what others did. Deletions are still sent. */
  readonly withheld?: readonly string[];
  /** Tells the user what could not be read. */
  readonly problem?: string;
  readonly rounds?: SyncRounds;
}

/** Kinds whose database can be older than what the sync remembers of it. */
export interface SyncRounds {
  readonly kinds: readonly string[];
  /** The number of the last round that it has seen. */
  readonly last: number;
  /** Begins a new one, whose number is higher than the given one as well. */
  start(remembered: number): Promise<number>;
}

/** This machine's side of the sync. */
export interface SyncSource {
  read(): Promise<SyncReading>;
  /** Whether a received value may be stored here. */
  valid(kind: string, value: unknown): boolean;
  /** What may leave this machine of a value; undefined when all of it stays. */
  outgoing(kind: string, value: unknown): unknown;
  /** Whether an item's `at` tells no moment but a place: the furthest one wins. */
  hasPositions(kind: string): boolean;
  /** Answers what stands here now. Changes that no longer fit are left out. */
  apply(changes: readonly SyncChange[]): Promise<readonly SettledItem[]>;
  /** Puts the settings of the signed-out user aside. */
  saveGuestSettings(): Promise<void>;
  restoreGuestSettings(): Promise<void>;
}
