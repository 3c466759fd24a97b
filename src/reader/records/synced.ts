/** Kept with the account and synced. */
export type ReaderSetting = Readonly<Record<string, unknown>>;

/** An item that the account sync carries: a subscription, a position, a setting, a known phrase. */
export interface SyncRowChange {
  readonly kind: string;
  readonly key: string;
  /** Null deletes. */
  readonly value: Readonly<Record<string, unknown>> | null;
}

export interface SyncRow extends SyncRowChange {
  readonly value: Readonly<Record<string, unknown>>;
  /** When it was changed, in milliseconds. */
  readonly at: number;
}

export interface SyncRowPage {
  readonly rows: readonly SyncRow[];
  /** To be given with the next question; null at the end. */
  readonly next: string | null;
}
