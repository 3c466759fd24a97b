import { type KvChange, type KvStore, parseTexts } from '../data/kv';
import type { ClassOf } from './whatStaysAtSignOut';

const SWITCHING = 'kv: 正在切换账号，稍后重试';

/**
 * Joins the machine's store and the live account's store into one. `frozen` answers true once the
 * application is about to restart for another account: nothing may reach this account's store then.
 */
export function createScopedKv(
  root: KvStore,
  personal: KvStore,
  classOf: ClassOf,
  frozen: () => boolean,
): KvStore {
  const inRoot = (area: string, key: string) =>
    area === 'session' || classOf(area, key) === 'device';

  /** What a store holds by right. An interrupted clean-up may have left keys on the wrong side. */
  function ownTexts(store: KvStore, area: string): Record<string, string> {
    const entries = Object.entries(store.getTexts(area, null));
    return Object.fromEntries(entries.filter(([key]) => inRoot(area, key) === (store === root)));
  }

  function refuseWhileSwitching() {
    if (frozen()) throw new Error(SWITCHING);
  }

  /** Lets each store write its own keys. The two are separate files, so each half is whole alone. */
  function writeBoth<Entry>(
    area: string,
    entries: readonly Entry[],
    keyOf: (entry: Entry) => string,
    write: (store: KvStore, own: readonly Entry[]) => KvChange | null,
  ): KvChange | null {
    const forRoot = entries.filter((entry) => inRoot(area, keyOf(entry)));
    const forPersonal = entries.filter((entry) => !inRoot(area, keyOf(entry)));
    if (forPersonal.length > 0) refuseWhileSwitching();
    const rootChange = forRoot.length > 0 ? write(root, forRoot) : null;
    const personalChange = forPersonal.length > 0 ? write(personal, forPersonal) : null;
    if (!rootChange || !personalChange) return rootChange ?? personalChange;
    return { area, changes: { ...rootChange.changes, ...personalChange.changes } };
  }

  const storeOf = (area: string, key: string) => (inRoot(area, key) ? root : personal);

  function getTexts(area: string, keys: readonly string[] | null): Record<string, string> {
    if (area === 'session') return root.getTexts(area, keys);
    if (!keys) return { ...ownTexts(root, area), ...ownTexts(personal, area) };
    return {
      ...root.getTexts(
        area,
        keys.filter((key) => inRoot(area, key)),
      ),
      ...personal.getTexts(
        area,
        keys.filter((key) => !inRoot(area, key)),
      ),
    };
  }

  return {
    get: (area, keys) => parseTexts(getTexts(area, keys)),
    getTexts,
    set: (area, items) =>
      writeBoth(
        area,
        Object.entries(items),
        ([key]) => key,
        (store, own) => store.set(area, Object.fromEntries(own)),
      ),
    remove: (area, keys) =>
      writeBoth(
        area,
        keys,
        (key) => key,
        (store, own) => store.remove(area, own),
      ),
    clear(area) {
      if (area === 'session') return root.clear(area);
      refuseWhileSwitching();
      return personal.remove(area, Object.keys(ownTexts(personal, area)));
    },
    findInList: (area, key, ids) => storeOf(area, key).findInList(area, key, ids),
    editList(area, key, edit) {
      const store = storeOf(area, key);
      if (store === personal) refuseWhileSwitching();
      return store.editList(area, key, edit);
    },
    close() {
      personal.close();
      root.close();
    },
  };
}
