// Small helpers over IndexedDB, where the pages keep what is too large for the key-value store.

type Upgrade = (database: IDBDatabase) => void;

/** Opens the connection at the first use. */
export type DatabaseOpener = () => Promise<IDBDatabase>;

/**
 * Awaiting this resumes while the request's transaction is still active, so another request may
 * follow at once. Waiting for something else in between lets the transaction commit.
 */
export function idbRequest<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

/**
 * Resolves at the commit. The success of a single request is not enough, as an abort later in the
 * transaction still undoes its write.
 */
export function idbTransactionDone(transaction: IDBTransaction): Promise<void> {
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    // The error event of a failed request bubbles up to its transaction, so this also covers
    // requests that nobody listens to.
    transaction.onerror = ({ target }) => {
      const { error: cause } = target as IDBRequest; // the transaction has its error only later
      reject(transaction.error ?? new Error('请求出错', { cause }));
    };
    transaction.onabort = () => reject(transaction.error ?? new Error('事务已中止'));
  });
}

/**
 * Without a version an existing database opens at the one it has, and a missing one is created at
 * version 1 with no stores. The promise resolves only when the upgrade is complete.
 */
export function openDatabase(
  name: string,
  version?: number,
  upgrade?: Upgrade,
): Promise<IDBDatabase> {
  const request = indexedDB.open(name, version);
  request.onupgradeneeded = () => upgrade?.(request.result);
  return idbRequest(request);
}

/**
 * The deletion waits until other connections are closed; those of `lazyDatabase` close themselves
 * when they hear of it.
 */
export async function deleteDatabase(name: string): Promise<void> {
  await idbRequest(indexedDB.deleteDatabase(name));
}

export async function listDatabases(): Promise<ReadonlySet<string>> {
  const databases = await indexedDB.databases();
  return new Set(databases.flatMap(({ name }) => name ?? []));
}

/** `except`: stores that don't count. */
export async function databaseHasData(name: string, except: readonly string[]): Promise<boolean> {
  // Opening a missing database would create it, so the name is looked up first.
  if (!(await listDatabases()).has(name)) return false;
  const database = await openDatabase(name);
  try {
    const stores = [...database.objectStoreNames].filter((store) => !except.includes(store));
    // A transaction over no stores throws.
    if (stores.length === 0) return false;
    const transaction = database.transaction(stores);
    const counts = stores.map((store) => idbRequest(transaction.objectStore(store).count()));
    return (await Promise.all(counts)).some((count) => count > 0);
  } finally {
    database.close();
  }
}

/** Keeps one connection, and gives way when another page changes or deletes the database. */
export function lazyDatabase(
  name: string | (() => Promise<string>),
  version: number,
  upgrade: Upgrade,
): DatabaseOpener {
  // Holds the promise and not the connection, so that calls made during the opening share it.
  let opening: Promise<IDBDatabase> | undefined;
  const open = async () =>
    openDatabase(typeof name === 'string' ? name : await name(), version, upgrade);

  return () => {
    if (opening) return opening;
    const current = open();
    const forget = () => {
      // A late event of an old connection must not drop the newer one that has taken its place.
      if (opening === current) opening = undefined;
    };
    opening = current;
    // A failed opening is forgotten too, so the next call tries again.
    current.then((database) => {
      database.onclose = forget;
      database.onversionchange = () => {
        // `close()` fires no close event, so the connection has to be forgotten here as well.
        forget();
        database.close();
      };
    }, forget);
    return current;
  };
}

/** The store in a transaction of its own. Use it before anything else is awaited. */
export async function idbStore(
  open: DatabaseOpener,
  store: string,
  mode: IDBTransactionMode,
): Promise<IDBObjectStore> {
  // A transaction without a pending request commits by itself, hence the caller's first request
  // must come straight after this.
  return (await open()).transaction(store, mode).objectStore(store);
}

export async function clearStore(open: DatabaseOpener, name: string): Promise<void> {
  const store = await idbStore(open, name, 'readwrite');
  store.clear();
  await idbTransactionDone(store.transaction);
}

/**
 * Works only during an upgrade of `to`, the one time when stores and indexes can be created.
 */
function copyShape(from: IDBDatabase, to: IDBDatabase, stores: readonly string[]) {
  const transaction = from.transaction(stores);
  for (const name of stores) {
    const source = transaction.objectStore(name);
    const { keyPath, autoIncrement } = source;
    const target = to.createObjectStore(name, { keyPath, autoIncrement });
    for (const indexName of source.indexNames) {
      const { keyPath: indexPath, unique, multiEntry } = source.index(indexName);
      target.createIndex(indexName, indexPath, { unique, multiEntry });
    }
  }
}

/**
 * Both reads share a transaction and come in key order, so the key at a position belongs to the
 * value there. The writing transaction begins after them, or it would commit while they are
 * awaited.
 */
async function copyStore(from: IDBDatabase, to: IDBDatabase, name: string) {
  const source = from.transaction(name).objectStore(name);
  const [keys, values] = await Promise.all([
    idbRequest(source.getAllKeys()),
    idbRequest(source.getAll()),
  ]);
  const transaction = to.transaction(name, 'readwrite');
  const target = transaction.objectStore(name);
  values.forEach((value, index) => {
    // A store with a key path finds the key in the value, and `put` throws if it gets another. A
    // record with the same key is replaced.
    target.put(value, target.keyPath === null ? keys[index] : undefined);
  });
  await idbTransactionDone(transaction);
}

/** Where the copy stands already, it keeps what only it has. */
export async function copyDatabase(from: string, to: string): Promise<void> {
  const source = await openDatabase(from);
  try {
    const stores = [...source.objectStoreNames];
    // The upgrade runs only where the target's version is lower than the source's, as with a new
    // database.
    const target = await openDatabase(to, source.version, (database) => {
      const missing = stores.filter((store) => !database.objectStoreNames.contains(store));
      if (missing.length > 0) copyShape(source, database, missing);
    });
    try {
      for (const store of stores) await copyStore(source, target, store);
    } finally {
      target.close();
    }
  } finally {
    source.close();
  }
}
