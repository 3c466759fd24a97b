import type { ListEdit } from '../state/listEdit';

export type KvRecord = Record<string, unknown>;

export interface KvValueChange {
  oldValue?: unknown;
  newValue?: unknown;
  /** In place of both, for a list of which only some entries changed. */
  edit?: ListEdit & { readonly growth: number };
}

/** Every key that really changed. A new key has no old value, a removed one no new value. */
export interface KvChange {
  readonly area: string;
  readonly changes: Record<string, KvValueChange>;
}
