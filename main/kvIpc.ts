/*
 * Opens the key-value store to pages. A reader checks the area and the arguments of each call
 * before the store is touched, and gives null to make the call fail. Calls that write tell the
 * change to all windows and return it to the caller as well; calls that read just return what the
 * store gives.
 */
import { ipcMain } from 'electron';
import { kv as channels } from '../src/bridge/channels/kv';
import type { KvChange, KvStore } from '../src/data/kv';
import { isRecord, isTextList } from '../src/outsideData/checks';
import type { ListEdit } from '../src/state/listEdit';
import { answerCall, type HostIpc, tellWindows } from './hostChannels';

/** The areas open to pages. `main` holds the host's own records. */
const AREAS: readonly unknown[] = ['local', 'sync', 'session'];

/** What may stand beside the area. A bare key would be taken letter by letter, so it is refused. */
const ARGUMENT_OK = {
  get: (keys: unknown) => keys === null || isTextList(keys),
  set: isRecord,
  remove: isTextList,
  // Clearing needs no second argument; the parameter lets `read` call all checks alike.
  clear: (_ignored: unknown) => true,
} as const;

/**
 * Each part may be left out. Entries of `put` are checked for a text `id` and nothing else, and
 * `most` may be zero or negative.
 */
const isListEdit = (edit: unknown): edit is ListEdit =>
  isRecord(edit) &&
  (edit.put === undefined ||
    (Array.isArray(edit.put) &&
      edit.put.every((entry) => isRecord(entry) && typeof entry.id === 'string'))) &&
  (edit.remove === undefined || isTextList(edit.remove)) &&
  (edit.most === undefined || Number.isSafeInteger(edit.most));

/** Tells every window of the application, the one that made the change too. */
export function broadcastKv(change: KvChange | null): void {
  if (change) tellWindows(channels.onChanged, change);
}

export function registerKvIpc(kv: KvStore, ipc: HostIpc = ipcMain): void {
  // The cast rests on these two checks. Arguments after the second pass unchecked, but the calls
  // below take out no more than two.
  const read =
    <Args extends readonly unknown[]>(method: keyof typeof ARGUMENT_OK) =>
    (args: readonly unknown[]) =>
      AREAS.includes(args[0]) && ARGUMENT_OK[method](args[1]) ? (args as unknown as Args) : null;
  // The windows are told before the caller has its answer. A null change is returned too, though
  // no window hears of it.
  const told = (change: KvChange | null) => {
    broadcastKv(change);
    return change;
  };

  answerCall(ipc, channels.get, { read: read('get') }, ([area, keys]) => kv.get(area, keys));
  answerCall(ipc, channels.getTexts, { read: read('get') }, ([area, keys]) =>
    kv.getTexts(area, keys),
  );
  answerCall(ipc, channels.set, { read: read('set') }, ([area, items]) =>
    told(kv.set(area, items)),
  );
  answerCall(ipc, channels.remove, { read: read('remove') }, ([area, keys]) =>
    told(kv.remove(area, keys)),
  );
  // Builds a new tuple of exactly three, because it is spread into the store's method: a fourth
  // argument from a page ends here.
  const readForList =
    <What>(isFine: (what: unknown) => what is What) =>
    ([area, key, what]: readonly unknown[]): [string, string, What] | null =>
      typeof area === 'string' && AREAS.includes(area) && typeof key === 'string' && isFine(what)
        ? [area, key, what]
        : null;
  answerCall(ipc, channels.findInList, { read: readForList(isTextList) }, (args) =>
    kv.findInList(...args),
  );
  answerCall(ipc, channels.editList, { read: readForList(isListEdit) }, (args) =>
    told(kv.editList(...args)),
  );
  answerCall(ipc, channels.clear, { read: read('clear') }, ([area]) => told(kv.clear(area)));
}
