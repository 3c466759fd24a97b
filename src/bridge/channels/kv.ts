import type { ListEdit } from '../../state/listEdit';
import { call, event } from '../channel';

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

export const kv = {
  get: call<[area: string, keys: readonly string[] | null], KvRecord>('kv:get'),
  /** The same, each value as the JSON text that is stored: a long list travels far cheaper so. */
  getTexts: call<[area: string, keys: readonly string[] | null], Record<string, string>>(
    'kv:getTexts',
  ),
  set: call<[area: string, items: KvRecord], KvChange | null>('kv:set'),
  remove: call<[area: string, keys: readonly string[]], KvChange | null>('kv:remove'),
  clear: call<[area: string], KvChange | null>('kv:clear'),
  /** Entries of a stored list. Long lists need not travel for the sake of a few of them. */
  findInList: call<[area: string, key: string, ids: readonly string[]], readonly unknown[]>(
    'kv:findInList',
  ),
  editList: call<[area: string, key: string, edit: ListEdit], KvChange | null>('kv:editList'),
  onChanged: event<[change: KvChange]>('kv:changed'),
};
