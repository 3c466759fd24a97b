import { join } from 'node:path';
import { isRecord } from '../../src/outsideData/checks';
import { type KvStore, openKvStore } from '../data/kv';
import { addReaderData } from '../readerStore';
import { PERSONAL_AREAS, personalItems } from './personalData';

const idOf = (entry: unknown) =>
  isRecord(entry) && typeof entry.id === 'string' ? entry.id : JSON.stringify(entry);

/** Lists are joined. Of anything else, such as settings, the account has its own. */
function joinValues(theirs: unknown, added: unknown): unknown {
  if (!Array.isArray(theirs) || !Array.isArray(added)) return theirs ?? added;
  const known = new Set(theirs.map(idOf));
  return [...theirs, ...added.filter((entry) => !known.has(idOf(entry)))];
}

/** Adds what a person has to an account that has a folder already. Doing it again changes nothing. */
export function addPersonalData(
  from: { readonly store: KvStore; readonly folder: string },
  folder: string,
): void {
  const account = openKvStore(join(folder, 'kv.sqlite'));
  try {
    for (const area of PERSONAL_AREAS) {
      const theirs = account.get(area, null);
      const joined = Object.entries(personalItems(from.store, area)).map(
        ([key, value]) => [key, joinValues(theirs[key], value)] as const,
      );
      account.set(area, Object.fromEntries(joined));
    }
  } finally {
    account.close();
  }
  addReaderData(join(from.folder, 'reader.sqlite'), join(folder, 'reader.sqlite'));
}
