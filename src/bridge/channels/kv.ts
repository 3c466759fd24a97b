import { call, event } from '../channel';

export type KvRecord = Record<string, unknown>;

export interface KvValueChange {
  oldValue?: unknown;
  newValue?: unknown;
}

/** Every key that really changed. A new key has no old value, a removed one no new value. */
export interface KvChange {
  readonly area: string;
  readonly changes: Record<string, KvValueChange>;
}

export const kv = {
  get: call<[area: string, keys: readonly string[] | null], KvRecord>('kv:get'),
  set: call<[area: string, items: KvRecord], KvChange | null>('kv:set'),
  remove: call<[area: string, keys: readonly string[]], KvChange | null>('kv:remove'),
  clear: call<[area: string], KvChange | null>('kv:clear'),
  onChanged: event<[change: KvChange]>('kv:changed'),
};
