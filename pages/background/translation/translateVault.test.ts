/*
 * Takes an old page database through its move into an entry, on an in-memory IndexedDB. The entry
 * first refuses to store and then accepts.
 */
import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { idbTransactionDone, listDatabases, openDatabase } from '../../../src/storage/pageDatabase';
import { openTranslateVault } from './translateVault';

test('an old configuration moves into the vault, and stays where it was until it can', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const old = await openDatabase('kiv-translate', 1, (database) => {
    database.createObjectStore('record');
  });
  const transaction = old.transaction('record', 'readwrite');
  transaction.objectStore('record').put({ apiKey: 'k' }, 'config');
  await idbTransactionDone(transaction);
  old.close();

  let stored: unknown = null;
  const get = async () => stored;
  // Stands for a host that can't encrypt. The vault catches this refusal and deletes nothing, so
  // `get` falls through to the entry's own null.
  const refuse = () => Promise.reject(new Error('no encryption'));
  expect(await openTranslateVault({ get, set: refuse }).get()).toBeNull();

  const vault = openTranslateVault({
    get,
    set: async (value) => {
      stored = value;
    },
  });
  expect(await vault.get()).toEqual({ apiKey: 'k' });
  expect(stored).toEqual({ apiKey: 'k' });
  expect([...(await listDatabases())]).toEqual([]);
  // A new value replaces the one that the first `get` remembered.
  await vault.set({ apiKey: '' });
  expect(await vault.get()).toEqual({ apiKey: '' });
});
