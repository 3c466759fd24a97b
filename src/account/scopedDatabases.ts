// Each account on this machine has its own copy of the personal page databases, "<base>:<account>".
// One account keeps the bare names, from the time before accounts had scopes.
import type { Bridge } from '../bridge/channels';
import {
  copyDatabase,
  databaseHasData,
  deleteDatabase,
  idbRequest,
  listDatabases,
  openDatabase,
} from '../storage/pageDatabase';
import { storageItem } from '../storage/storageItem';

export type ScopeOperations = Bridge['scope'];

const GUEST = '_guest';

/** Put before an owner whose scope is gone while the data stays. */
const ORPHAN = '_orphan:';

/** Nobody's: to be deleted. */
const NOBODY = '';

/** The live scope, as the host wrote it when this run began. */
const liveOwnerItem = storageItem<string | null>('local:scopeOwner', { fallback: null });
/** Who owns the bare names: a scope, nobody or an orphan; null until the first scope claims them. */
const bareOwnerItem = storageItem<string | null>('local:scopeIdbOwner', { fallback: null });
/** A rename of that owner that the host may not have carried out yet. */
const renameItem = storageItem<{ readonly from: string; readonly to: string } | null>(
  'local:scopeIdbRename',
  { fallback: null },
);
/** Scopes whose databases go as soon as the scope is gone. */
const forgetItem = storageItem<readonly string[]>('local:scopeIdbForget', { fallback: [] });

/** What a database notes about itself, such as its `owner`. That is nobody's data. */
const NOTES = 'meta';

async function namedOwner(name: string): Promise<string | undefined> {
  const database = await openDatabase(name);
  try {
    if (!database.objectStoreNames.contains(NOTES)) return undefined;
    const owner = await idbRequest(database.transaction(NOTES).objectStore(NOTES).get('owner'));
    return owner?.value || undefined;
  } finally {
    database.close();
  }
}

const nameFor = (base: string, owner: string) => `${base}:${owner}`;

/** The name under which the live account keeps a personal database. */
export async function scopedDbName(base: string): Promise<string> {
  const [live, bareOwner, rename] = await Promise.all([
    liveOwnerItem.getValue(),
    bareOwnerItem.getValue(),
    renameItem.getValue(),
  ]);
  if (live === null) return base;
  // The first scope that runs claims the bare names, so until then they are this one's.
  const owner = rename ? (live === rename.from ? rename.from : rename.to) : (bareOwner ?? live);
  return live === owner ? base : nameFor(base, live);
}

/**
 * Settles once somebody owns the databases. What lies there before that counts as a person's from before
 * there were accounts.
 */
export async function whenOwned(): Promise<void> {
  const { promise, resolve } = Promise.withResolvers<void>();
  const stop = bareOwnerItem.watch((owner) => owner !== null && resolve());
  if ((await bareOwnerItem.getValue()) === null) await promise;
  stop();
}

export interface ScopedOperations extends ScopeOperations {
  /** Deletes the databases of scopes that are gone. */
  sweepIdb(): Promise<void>;
}

/** The host's scope operations, taking the page databases along. One call at a time. */
export function scopeIndexedDb(
  scopes: ScopeOperations,
  bases: readonly string[] = ['tessaline-local'],
): ScopedOperations {
  async function existingScopes(): Promise<ReadonlySet<string>> {
    const [live, listed] = [await scopes.live(), await scopes.list()];
    return new Set([...(live === null ? [] : [live]), ...listed.map(({ id }) => id)]);
  }

  const deleteAll = async (names: readonly string[]) => {
    for (const name of names) await deleteDatabase(name);
  };

  async function finishRename() {
    const rename = await renameItem.getValue();
    if (!rename) return;
    const existing = await existingScopes().catch(() => null);
    if (!existing) return; // the record waits for a better moment
    await bareOwnerItem.setValue(existing.has(rename.from) ? rename.from : rename.to);
    await renameItem.removeValue();
  }

  async function remember(id: string) {
    const forget = await forgetItem.getValue();
    await forgetItem.setValue([...forget.filter((other) => other !== id), id]);
  }

  async function unremember(id: string) {
    const forget = await forgetItem.getValue();
    await forgetItem.setValue(forget.filter((other) => other !== id));
  }

  async function forgetGone() {
    const forget = await forgetItem.getValue();
    if (forget.length === 0) return;
    await finishRename();
    const existing = await existingScopes();
    for (const id of forget.filter((each) => !existing.has(each))) {
      const owner = await bareOwnerItem.getValue();
      if (owner === id || owner === ORPHAN + id) await bareOwnerItem.setValue(NOBODY);
      if ((await bareOwnerItem.getValue()) === NOBODY) await deleteAll(bases);
      await deleteAll(bases.map((base) => nameFor(base, id)));
    }
    await forgetItem.removeValue();
  }

  /** Accounts once shared some databases. What lies there goes to the account that it names. */
  async function settleShared() {
    const existing = await listDatabases();
    for (const base of bases.filter((each) => existing.has(each))) {
      const owner = await namedOwner(base);
      const bareOwner = (await bareOwnerItem.getValue()) ?? (await scopes.live());
      if (owner === undefined || owner === bareOwner) continue;
      await copyDatabase(base, nameFor(base, owner));
      await deleteDatabase(base);
    }
  }

  async function settleBareOwner(live: string, existing: ReadonlySet<string>) {
    const owner = await bareOwnerItem.getValue();
    if (owner === null) return bareOwnerItem.setValue(live);
    const isGone = owner !== NOBODY && !owner.startsWith(ORPHAN) && !existing.has(owner);
    if (isGone) await bareOwnerItem.setValue(owner === GUEST ? NOBODY : ORPHAN + owner);
    if (owner === NOBODY || (isGone && owner === GUEST)) await deleteAll(bases);
  }

  async function sweepIdb() {
    await finishRename();
    await settleShared();
    await forgetGone();
    const live = await scopes.live();
    if (live === null) return;
    const existing = await existingScopes();
    await settleBareOwner(live, existing);
    for (const name of await listDatabases()) {
      const base = bases.find((each) => name.startsWith(nameFor(each, '')));
      if (base && !existing.has(name.slice(base.length + 1))) await deleteDatabase(name);
    }
  }

  async function sweepAfterDrop() {
    try {
      await sweepIdb();
    } catch (error) {
      console.warn('[Tessaline] 丢掉的格子的本地播放库这次没删成，下次启动再删：', error);
    }
  }

  /** Deletes the scope's databases with it, now or at the next start. */
  async function forgetting(id: string, run: () => Promise<void>) {
    await remember(id);
    try {
      await run();
    } catch (error) {
      await unremember(id);
      throw error;
    }
  }

  async function renameBareOwner(from: string, to: string) {
    await renameItem.setValue({ from, to });
    await bareOwnerItem.setValue(to);
    try {
      await scopes.rename(from, to);
    } catch (error) {
      await bareOwnerItem.setValue(from);
      await renameItem.removeValue();
      throw error;
    }
    await renameItem.removeValue();
  }

  async function renameWithCopies(from: string, to: string) {
    const databases = await listDatabases();
    const moved = bases.filter((base) => databases.has(nameFor(base, from)));
    const copies = moved.map((base) => nameFor(base, to));
    try {
      // What stands there is left from a copy that was interrupted.
      await deleteAll(copies);
      for (const base of moved) await copyDatabase(nameFor(base, from), nameFor(base, to));
      await scopes.rename(from, to);
    } catch (error) {
      await deleteAll(copies).catch(() => undefined);
      throw error;
    }
    // One that stays is found by the next sweep.
    await deleteAll(moved.map((base) => nameFor(base, from))).catch(() => undefined);
  }

  return {
    ...scopes,
    sweepIdb,

    async adopt(id) {
      await bareOwnerItem.setValue(id);
      await scopes.adopt(id);
    },

    async activate(id, now, options) {
      await finishRename();
      const live = await scopes.live();
      const isDiscarded =
        live !== null && live !== id && (live === GUEST || options.discardCurrent);
      const switchScope = () => scopes.activate(id, now, options);
      await (isDiscarded ? forgetting(live, switchScope) : switchScope());
      await sweepAfterDrop();
    },

    async rename(from, to) {
      await finishRename();
      // The host refuses to rename onto another account; that account's databases stay untouched.
      if ((await existingScopes()).has(to)) return scopes.rename(from, to);
      const isBareOwner = (await bareOwnerItem.getValue()) === from;
      await (isBareOwner ? renameBareOwner(from, to) : renameWithCopies(from, to));
    },

    async addTo(id) {
      await finishRename();
      const existing = await listDatabases();
      const isBareOwner = (await bareOwnerItem.getValue()) === id;
      for (const base of bases) {
        const name = await scopedDbName(base);
        if (existing.has(name)) await copyDatabase(name, isBareOwner ? base : nameFor(base, id));
      }
      await scopes.addTo(id);
    },

    async drop(id) {
      await forgetting(id, () => scopes.drop(id));
      await sweepAfterDrop();
    },

    async hasPersonalData() {
      await finishRename();
      if (await scopes.hasPersonalData()) return true;
      for (const base of bases) {
        if (await databaseHasData(await scopedDbName(base), [NOTES])) return true;
      }
      return false;
    },
  };
}
