import type { ListEdit } from '../../state/listEdit';
import type { KvChange, KvRecord } from '../../storage/kvChange';
import { call, event } from '../channel';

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
