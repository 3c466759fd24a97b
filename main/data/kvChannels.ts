import { ipcMain } from 'electron';
import { kv as channels } from '../../src/bridge/channels/kv';
import { isOneOf, isRecord, isText, isTextList } from '../../src/outsideData/checks';
import type { ListEdit } from '../../src/state/listEdit';
import { createAnswer, type HostIpc, tellWindows } from '../bridge/hostChannels';
import type { KvChange, KvStore } from './kv';

/** The areas open to pages. `main` holds the host's own records. */
const isArea = (area: unknown): area is string => isOneOf(['local', 'sync', 'session'], area);
/** A bare key would be taken letter by letter, so it is refused. */
const isKeysOrNull = (keys: unknown): keys is string[] | null => keys === null || isTextList(keys);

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
  const answer = createAnswer(ipc);
  const told = (change: KvChange | null) => {
    broadcastKv(change);
    return change;
  };

  answer(channels.get, [isArea, isKeysOrNull], kv.get);
  answer(channels.getTexts, [isArea, isKeysOrNull], kv.getTexts);
  answer(channels.set, [isArea, isRecord], (area, items) => told(kv.set(area, items)));
  answer(channels.remove, [isArea, isTextList], (area, keys) => told(kv.remove(area, keys)));
  answer(channels.findInList, [isArea, isText, isTextList], kv.findInList);
  answer(channels.editList, [isArea, isText, isListEdit], (area, key, edit) =>
    told(kv.editList(area, key, edit)),
  );
  answer(channels.clear, [isArea], (area) => told(kv.clear(area)));
}
