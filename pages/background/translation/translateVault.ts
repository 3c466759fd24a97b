import {
  deleteDatabase,
  idbRequest,
  listDatabases,
  openDatabase,
} from '../../../src/storage/pageDatabase';

/** Where the configuration, with the user's key, is kept encrypted. */
export interface TranslateVault {
  get(): Promise<unknown>;
  set(value: unknown): Promise<void>;
}

/** An older release kept the configuration in a page database of this name. */
const OLD_DATABASE = 'kiv-translate';
const OLD_STORE = 'record';

async function readOldConfig(): Promise<unknown> {
  const database = await openDatabase(OLD_DATABASE, 1);
  try {
    if (!database.objectStoreNames.contains(OLD_STORE)) return undefined;
    const store = database.transaction(OLD_STORE).objectStore(OLD_STORE);
    return await idbRequest(store.get('config'));
  } finally {
    database.close();
  }
}

/** `entry` is the host's encrypted one. */
export function openTranslateVault(entry: TranslateVault): TranslateVault {
  let value: Promise<unknown> | undefined;

  /** Deletes the old configuration only once the new place holds it. */
  async function moveOldConfig(): Promise<unknown> {
    try {
      if (!(await listDatabases()).has(OLD_DATABASE)) return undefined;
      const old = await readOldConfig();
      if (old) await entry.set(old);
      await deleteDatabase(OLD_DATABASE);
      return old;
    } catch (error) {
      console.warn('[Tessaline] 旧的翻译配置读不出来：', error);
      return undefined;
    }
  }

  return {
    get() {
      value ??= moveOldConfig()
        .then((old) => old ?? entry.get())
        .catch((error: unknown) => {
          value = undefined;
          throw error;
        });
      return value;
    },
    async set(next) {
      await entry.set(next);
      value = Promise.resolve(next);
    },
  };
}
