// Data from before accounts had folders of their own lies in the root store and beside it.

import { copyFileSync, existsSync, mkdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { DAY_MS } from '../../src/core/days';
import { syncFile, syncFolder } from '../data/durableFiles';
import { type KvStore, openKvStore } from '../data/kv';
import { moveSync } from '../data/move';
import { writePointer } from './dataOpenedAtStart';
import { PERSONAL_AREAS, personalItems } from './personalData';
import { LEGACY, migrationFolder, type ScopeFolders, writeJsonAtomic } from './scopeFolders';

const READER_FILES = [
  'reader.sqlite',
  'reader.sqlite-wal',
  'reader.sqlite-shm',
  'reader.sqlite.bak',
  'source-prefs.json',
];
const KEPT_FOR_MS = 7 * DAY_MS;

function copyInto(folder: string, userData: string, root: KvStore) {
  mkdirSync(folder, { recursive: true });
  for (const name of READER_FILES) {
    if (!existsSync(join(userData, name))) continue;
    copyFileSync(join(userData, name), join(folder, name));
    syncFile(join(folder, name));
  }
  const file = join(folder, 'kv.sqlite');
  const store = openKvStore(file);
  try {
    for (const area of PERSONAL_AREAS) store.set(area, personalItems(root, area));
  } finally {
    store.close();
  }
  syncFile(file);
  writeJsonAtomic(join(folder, 'meta.json'), { signedOutAt: null, expiredAt: null });
  syncFolder(folder);
}

/**
 * The first start with account folders: copies what there is into the legacy account's folder.
 * It counts from the moment `scope.json` is written; until then nothing old has been touched.
 */
export function migrateLegacy(
  userData: string,
  folders: ScopeFolders,
  root: KvStore,
  now: number,
): void {
  // The folder only appears with everything in it. When it is there, an earlier start came this
  // far, or `scope.json` was lost later on: what the root still holds is not newer.
  if (!existsSync(join(folders.pathOf(LEGACY), 'kv.sqlite'))) {
    const draft = migrationFolder(folders.accounts, now);
    try {
      copyInto(draft, userData, root);
      folders.remove(LEGACY);
      moveSync(draft, folders.pathOf(LEGACY));
    } catch (error) {
      rmSync(draft, { recursive: true, force: true });
      throw error;
    }
    syncFolder(folders.accounts);
  }
  writePointer(userData, { live: null, pendingDrop: [], migratedAt: now });
}

/** Takes away what has been copied. Nobody reads it there, so a failure can wait. */
export function cleanRoot(userData: string, root: KvStore, migratedAt: number, now: number): void {
  try {
    for (const area of PERSONAL_AREAS) root.remove(area, Object.keys(personalItems(root, area)));
    for (const name of READER_FILES) {
      const file = join(userData, name);
      const kept = `${file}.pre-scope`;
      if (existsSync(file)) moveSync(file, kept);
      if (now - migratedAt > KEPT_FOR_MS) rmSync(kept, { force: true });
    }
  } catch (error) {
    console.warn('[Tessaline] 搬走以后的旧记录没清掉，下次启动再试：', error);
  }
}
