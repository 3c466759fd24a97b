import { createObservable, type Observable } from '../../../../src/state/observable';
import { storageItem } from '../../../../src/storage/storageItem';
import type { Edit } from './queueEdits';
import * as edits from './queueEdits';
import {
  EMPTY_QUEUE,
  type PlayQueueEntry,
  type PlayQueueRecord,
  readPlayQueue,
} from './queueRecord';

/** What to hear or watch next. It outlives the application. */
export interface QueueStore extends Observable<PlayQueueRecord> {
  /** Settles once the stored queue was read. */
  readonly ready: Promise<void>;
  addNext(entry: PlayQueueEntry): void;
  addLast(entry: PlayQueueEntry): void;
  addByPlus(entry: PlayQueueEntry): void;
  addAll(entries: readonly PlayQueueEntry[]): void;
  remove(key: string): void;
  forget(key: string): void;
  move(from: number, to: number): void;
  jump(key: string): void;
  touch(key: string): void;
  /** Entries go by other keys now, given by the old ones. */
  rename(newKeys: ReadonlyMap<string, string>): void;
  clear(): void;
  /** Answers the entry whose turn it is now, or null where none follows. */
  advance(playing: PlayQueueEntry | null): PlayQueueEntry | null;
  back(): PlayQueueEntry | null;
  setAutoNext(isOn: boolean): void;
  setPrepAhead(isOn: boolean): void;
}

const RETRY_MS = 5000;

const stored = storageItem<unknown>('local:playQueue', { fallback: null });

export function createQueueStore(): QueueStore {
  const record = createObservable(EMPTY_QUEUE);
  /** What was done before the stored queue was here; it is then done to that one. */
  let early: readonly Edit[] | null = [];

  function write() {
    stored
      .setValue(record.get())
      .catch((error) => console.error('[Tessaline] 播放列表没存上：', error));
  }

  async function load(): Promise<void> {
    try {
      const read = readPlayQueue(await stored.getValue());
      const waiting = early ?? [];
      early = null;
      record.set(waiting.reduce((before, edit) => edit(before), read));
      if (waiting.length > 0) write();
    } catch (error) {
      console.error('[Tessaline] 播放列表没读出来：', error);
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
      await load();
    }
  }

  function change(edit: Edit): boolean {
    const before = record.get();
    const after = edit(before);
    if (early) early = [...early, edit];
    if (after === before) return false;
    record.set(after);
    if (!early) write();
    return true;
  }
  /** For what means the entries in sight: they are not the stored ones yet. */
  const changeStored = (edit: Edit) => early === null && change(edit);
  const step = (edit: Edit) => (changeStored(edit) ? record.get().now : null);

  return {
    ready: load(),
    get: record.get,
    subscribe: record.subscribe,
    addNext: (entry) => void change(edits.addNext(entry)),
    addLast: (entry) => void change(edits.addLast(entry)),
    addByPlus: (entry) => void change(edits.addByPlus(entry)),
    addAll: (entries) => void change(edits.addAll(entries)),
    remove: (key) => void change(edits.remove(key)),
    forget: (key) => void change(edits.forget(key)),
    move: (from, to) => void changeStored(edits.move(from, to)),
    jump: (key) => void change(edits.jump(key)),
    touch: (key) => void change(edits.touch(key)),
    rename: (newKeys) => void change(edits.rename(newKeys)),
    clear() {
      if (!early) change(edits.clear);
      else {
        early = [];
        record.set(EMPTY_QUEUE);
      }
    },
    advance: (playing) => step(edits.advance(playing)),
    back: () => step(edits.back),
    setAutoNext: (autoNext) => void change((before) => ({ ...before, autoNext })),
    setPrepAhead: (prepAhead) => void change((before) => ({ ...before, prepAhead })),
  };
}
