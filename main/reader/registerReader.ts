/*
 * Opens the reader store of one account folder and answers the channels for settings, known
 * entries and sync over it. Each call's raw arguments first go through a read function that gives
 * a typed tuple or null, and only then reach the store. Changes made by the learner also ask for a
 * sync, while rows that arrive from the sync do not.
 */
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { ipcMain } from 'electron';
import { reader as channels } from '../../src/bridge/channels/reader';
import type { ReaderSetting, SyncRowChange } from '../../src/reader/records';
import { isRecord } from '../../src/state/checks';
import { answerCall, type HostIpc } from '../hostChannels';
import { openReaderStore, type ReaderStore, startLibraryThread } from './store';

interface ReaderDeps {
  /** The live account's folder. */
  readonly dir: string;
  /** The built worker threads; without them their work is done here. */
  readonly threadDir?: string;
  /** Asks the account sync to run soon. */
  readonly syncSoon: () => void;
  readonly ipc?: HostIpc;
}

/**
 * A null value is accepted, but a missing one is not: undefined fails both checks.
 */
const isSyncRowChange = (value: unknown): value is SyncRowChange =>
  isRecord(value) &&
  typeof value.kind === 'string' &&
  typeof value.key === 'string' &&
  (value.value === null || isRecord(value.value));

/** Opens the live account's reader and answers its channels. */
export function registerReader({ dir, threadDir, syncSoon, ipc = ipcMain }: ReaderDeps): {
  readonly store: ReaderStore;
  close(): void;
} {
  const file = join(dir, 'reader.sqlite');
  // This is only called after openReaderStore has opened the database, so the thread finds a file
  // that is up to date.
  const startLibrary = (dir: string) =>
    startLibraryThread(() => new Worker(join(dir, 'library.js'), { workerData: file }));
  const store = openReaderStore(
    file,
    Date.now,
    threadDir ? () => startLibrary(threadDir) : undefined,
  );
  const readText = ([text]: readonly unknown[]): [string] | null =>
    typeof text === 'string' ? [text] : null;

  answerCall(ipc, channels.setting, { read: readText }, ([name]) => store.setting(name));
  answerCall(
    ipc,
    channels.saveSetting,
    {
      read: ([name, fields]): [string, ReaderSetting] | null =>
        typeof name === 'string' && isRecord(fields) ? [name, fields] : null,
    },
    ([name, fields]) => {
      // Fields that aren't given keep their stored values: { a: 1, b: 2 } saved with { b: 3 }
      // becomes { a: 1, b: 3 }. The merge is one level deep, so a nested record is replaced whole.
      store.saveSetting(name, { ...store.setting(name), ...fields });
      syncSoon();
    },
  );
  answerCall(ipc, channels.known, {}, () => store.known());
  answerCall(
    ipc,
    channels.setKnown,
    {
      read: ([key, isKnown]): [string, boolean] | null =>
        typeof key === 'string' && typeof isKnown === 'boolean' ? [key, isKnown] : null,
    },
    ([key, isKnown]) => {
      store.setKnown(key, isKnown);
      syncSoon();
    },
  );
  answerCall(ipc, channels.syncRead, {}, () => store.syncRead());
  answerCall(
    ipc,
    channels.syncApply,
    {
      read: ([changes]): [readonly SyncRowChange[]] | null =>
        Array.isArray(changes) && changes.every(isSyncRowChange) ? [changes] : null,
    },
    async ([changes]) => {
      // The rows are applied first, then the sources they removed are taken out one after another;
      // the call is answered when the last one is gone.
      for (const key of store.syncApply(changes).removed) await store.removeSource(key);
    },
  );
  // Handing over close by itself works because it reaches its database and thread through its
  // closure, not through this.
  return { store, close: store.close };
}
