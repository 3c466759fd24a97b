/*
 * Runs the scope operations together with the page databases, on an IndexedDB in memory and an
 * imitation of the host, and checks whose data ends up under which name. A change of the live
 * scope silences that host, so the tests call `restart` before they go on. This writes the new
 * owner to storage, from which `scopedDbName` derives its names, and then runs the sweep.
 */
import 'fake-indexeddb/auto';
import { beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../browser/memoryStorage';
import { deleteDatabase, idbRequest, listDatabases, openDatabase } from '../storage/pageDatabase';
import { type ScopeOperations, scopedDbName, scopeIndexedDb } from './scopedDatabases';

const BASE = 'tessaline-local';

/** The host's side: after a change of the live scope it answers nothing until the restart. */
function createHost() {
  const scopes = new Set<string>();
  let live: string | null = null;
  let isRestarting = false;
  // The flag is read when a call begins, so the call that switches scopes still succeeds and the
  // next one fails. Being async, the wrapper turns a refusal into a rejected promise.
  const answer =
    <Args extends readonly unknown[], Result>(run: (...args: Args) => Result) =>
    async (...args: Args) => {
      if (isRestarting) throw new Error('scope: 正在切换，稍后重试');
      return run(...args);
    };
  function moveTo(id: string) {
    scopes.add(id);
    live = id;
    isRestarting = true;
  }
  const operations: ScopeOperations = {
    live: answer(() => live),
    list: answer(() =>
      [...scopes]
        .filter((id) => id !== live)
        .map((id) => ({ id, signedOutAt: 1, expiredAt: null })),
    ),
    adopt: answer(moveTo),
    activate: answer((id, _now, { discardCurrent }) => {
      // A guest goes at any switch, another account only if the caller discards it. Otherwise the
      // scope stays in `list`, which keeps its databases from being swept.
      if (live && (live === '_guest' || discardCurrent)) scopes.delete(live);
      moveTo(id);
    }),
    rename: answer((from, to) => {
      if (scopes.has(to)) throw new Error('scope: 目标格子已存在');
      scopes.delete(from);
      // Renaming the live scope silences the host like a switch; another scope is renamed in
      // place.
      if (from === live) moveTo(to);
      else scopes.add(to);
    }),
    addTo: answer(() => {}),
    drop: answer((id) => void scopes.delete(id)),
    expire: answer(() => {}),
    hasPersonalData: answer(() => false),
  };
  return {
    operations,
    async restart() {
      isRestarting = false;
      // `scopedDbName` reads this item and doesn't ask the host, so names follow the old scope
      // until here.
      await browser.storage.local.set({ scopeOwner: live });
    },
  };
}

let host: ReturnType<typeof createHost>;
let scopes: ReturnType<typeof scopeIndexedDb>;

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  installMemoryStorage();
  for (const name of await listDatabases()) await deleteDatabase(name);
  host = createHost();
  scopes = scopeIndexedDb(host.operations);
});

/** The next start of the application, with the sweep that its background page runs. */
async function restart() {
  await host.restart();
  await scopes.sweepIdb();
}

async function writeAs(title: string) {
  const database = await openDatabase(await scopedDbName(BASE), 3, (created) => {
    created.createObjectStore('sources', { keyPath: 'id' }).createIndex('title', 'title');
    created.createObjectStore('positions');
  });
  const transaction = database.transaction(['sources', 'positions'], 'readwrite');
  // The title is the key here, but only a field in `sources`, where the id is 1 for everybody.
  // Requests of a transaction run in order, so waiting for the second one covers this one too.
  transaction.objectStore('positions').put(1500, title);
  await idbRequest(transaction.objectStore('sources').put({ id: 1, title }));
  database.close();
}

async function read(name: string) {
  const database = await openDatabase(name);
  const transaction = database.transaction(['sources', 'positions']);
  const titles = transaction.objectStore('sources').index('title').getAllKeys();
  // All requests are made before anything is awaited, because a transaction with none pending
  // finishes by itself.
  const found = await Promise.all([
    idbRequest(transaction.objectStore('sources').getAll()),
    idbRequest(transaction.objectStore('positions').getAllKeys()),
    idbRequest(titles),
  ]);
  database.close();
  return found;
}

/**
 * In the order of `read`: the rows of `sources`, the keys of `positions`, and the ids found
 * through the index. After `writeAs('ann')` that is one row, `ann` and 1.
 */
const dataOf = (title: string) => [[{ id: 1, title }], [title], [1]];

async function adoptAndWrite(id: string) {
  await scopes.adopt(id);
  await restart();
  await writeAs(id);
}

test("each account finds its own data, and a discarded guest's goes", async () => {
  await adoptAndWrite('_guest');
  expect(await scopes.hasPersonalData()).toBe(true);
  // The host is silent by the time `activate` sweeps, so that sweep only warns. The guest's
  // databases go with the sweep in `restart`.
  await scopes.activate('ann', 1, {});
  await restart();
  expect([...(await listDatabases())]).toEqual([]);

  await writeAs('ann');
  await scopes.activate('ben', 2, {});
  await restart();
  expect(await scopes.hasPersonalData()).toBe(false);
  await writeAs('ben');
  await scopes.activate('ann', 3, {});
  await restart();
  expect(await read(await scopedDbName(BASE))).toEqual(dataOf('ann'));

  // Dropping a scope that isn't live doesn't silence the host, so the sweep inside `drop` deletes
  // at once.
  await scopes.drop('ben');
  expect([...(await listDatabases())]).toEqual([`${BASE}:ann`]);
});

test('the data from before accounts goes along with its owner, also when a rename fails', async () => {
  await adoptAndWrite('_legacy');
  await scopes.rename('_legacy', 'ann');
  await restart();
  // The title is still the old one: the bare database stayed where it was, and only its recorded
  // owner changed.
  expect(await read(await scopedDbName(BASE))).toEqual(dataOf('_legacy'));

  await scopes.activate('ben', 1, {});
  await restart();
  await expect(scopes.rename('ben', 'ann')).rejects.toThrow('scope: 目标格子已存在');
  await scopes.activate('ann', 2, {});
  await restart();
  expect(await read(await scopedDbName(BASE))).toEqual(dataOf('_legacy'));
});

test('a renamed account takes a whole copy along and never touches an existing one', async () => {
  await adoptAndWrite('ann');
  for (const id of ['ben', 'cid']) {
    await scopes.activate(id, 1, {});
    await restart();
    await writeAs(id);
  }
  await expect(scopes.rename('cid', 'ben')).rejects.toThrow('scope: 目标格子已存在');
  expect(await read(`${BASE}:ben`)).toEqual(dataOf('ben'));
  // Unless it is to have both.
  for (const [id, name] of [
    ['ann', BASE],
    ['ben', `${BASE}:ben`],
  ] as const) {
    await scopes.addTo(id);
    // Both rows in `sources` have the id 1, so only the keys of `positions` can show that the two
    // sets of data were joined.
    expect((await read(name))[1]).toEqual([id, 'cid']);
  }

  await scopes.rename('cid', 'dee');
  await restart();
  expect(await scopedDbName(BASE)).toBe(`${BASE}:dee`);
  // This covers the index as well, since `read` looks up the ids through it.
  expect(await read(`${BASE}:dee`)).toEqual(dataOf('cid'));
  expect([...(await listDatabases())].sort()).toEqual([BASE, `${BASE}:ben`, `${BASE}:dee`]);
});

test('what accounts once shared goes to the one it names before anything is deleted', async () => {
  const shared = 'kiv-dictation';
  scopes = scopeIndexedDb(host.operations, [BASE, shared]);
  // A guest had the bare names, then Anna signed in, and Ben after her.
  await adoptAndWrite('_guest');
  for (const id of ['ann', 'ben']) {
    await scopes.activate(id, 1, {});
    await restart();
  }
  const database = await openDatabase(shared, 1, (created) => {
    created.createObjectStore('meta', { keyPath: 'name' });
    created.createObjectStore('points', { keyPath: 'key' });
  });
  const transaction = database.transaction(['meta', 'points'], 'readwrite');
  // Ben is live by now, so the note alone tells that this database is Ann's.
  transaction.objectStore('meta').put({ name: 'owner', value: 'ann' });
  await idbRequest(transaction.objectStore('points').put({ key: 'word' }));
  database.close();

  await restart();
  // The bare names are nobody's since the guest left, and the sweep deletes them. Ann's data
  // survives because it is copied to her name before that.
  expect([...(await listDatabases())]).toEqual([`${shared}:ann`]);
  expect(await scopes.hasPersonalData()).toBe(false);
  await scopes.activate('ann', 2, {});
  await restart();
  expect(await scopes.hasPersonalData()).toBe(true);

  const own = await openDatabase(await scopedDbName(shared));
  await idbRequest(own.transaction('points', 'readwrite').objectStore('points').clear());
  own.close();
  // The `meta` store with its note doesn't count as personal data.
  expect(await scopes.hasPersonalData()).toBe(false);
});
