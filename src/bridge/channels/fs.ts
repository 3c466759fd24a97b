/*
 * Describes how pages ask the host for files and folders by path, and hear of media and opened
 * paths. Each entry holds only its kind, name and types.
 */
import { call, event, lastingEvent } from '../channel';

export type FsErrorName = 'NotAllowedError' | 'NotFoundError' | 'NotReadableError';

/**
 * Failure arrives as a value, so `ok` must be tested before `value` can be read.
 */
export type FsResult<T> =
  { readonly ok: true; readonly value: T } | { readonly ok: false; readonly error: FsErrorName };

export interface FileStat {
  readonly size: number;
  /** Milliseconds since the epoch, with fractions. */
  readonly mtime: number;
  readonly dir: boolean;
}

export interface DirEntry {
  readonly name: string;
  readonly dir: boolean;
}

export type PickKind = 'folder' | 'files' | 'subs';

/**
 * `Bridge` replaces the page's view of `dropped` with one taking `File` objects; changing its
 * arguments here leaves that signature as it was.
 */
export const fs = {
  pick: call<[kind: PickKind], readonly string[] | null>('fs:pick'),
  list: call<[path: string], FsResult<readonly DirEntry[]>>('fs:list'),
  stat: call<[path: string], FsResult<FileStat>>('fs:stat'),
  read: call<[path: string], FsResult<Uint8Array<ArrayBuffer>>>('fs:read'),
  mediaUrl: call<[path: string], FsResult<string>>('fs:mediaUrl'),
  reveal: call<[path: string], FsResult<void>>('fs:reveal'),
  saveText: call<[name: string, text: string], boolean>('fs:saveText'),
  /** The bridge script turns dropped file objects into their paths on disk. */
  dropped: call<[paths: readonly string[]], readonly string[]>('fs:dropped'),
  onMediaMissing: lastingEvent<[token: string]>('media:missing'),
  onOpen: event<[paths: readonly string[]]>('open-paths'),
};
