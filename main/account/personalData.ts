import { join } from 'node:path';
import type { KvRecord, KvStore } from '../data/kv';
import { hasSources } from '../readerStore';
import { classOf } from './whatStaysAtSignOut';

/** The areas that can hold a person's keys. */
export const PERSONAL_AREAS = ['local', 'sync', 'main'] as const;

/** What an area of a store holds that belongs to a person, not to the machine. */
export function personalItems(store: KvStore, area: string): KvRecord {
  const items = Object.entries(store.get(area, null));
  return Object.fromEntries(items.filter(([key]) => classOf(area, key) !== 'device'));
}

const isEmpty = (value: unknown) =>
  !value || (typeof value === 'object' && Object.keys(value).length === 0);

/** Whether a person has left anything of their own in an account's folder. */
export const holdsPersonalData = (store: KvStore, folder: string): boolean =>
  PERSONAL_AREAS.some((area) =>
    Object.values(personalItems(store, area)).some((value) => !isEmpty(value)),
  ) || hasSources(join(folder, 'reader.sqlite'));
