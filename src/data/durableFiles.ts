import { closeSync, copyFileSync, fsyncSync, openSync, renameSync, rmSync } from 'node:fs';
import { dirname } from 'node:path';

/** Waits until a file's content is on the disk itself. */
export function syncFile(file: string): void {
  // Windows cannot sync a handle that is open for reading only.
  const handle = openSync(file, 'r+');
  try {
    fsyncSync(handle);
  } finally {
    closeSync(handle);
  }
}

/** Makes renames inside a folder last. Windows cannot open a folder, and needs no such step. */
export function syncFolder(folder: string): void {
  try {
    const handle = openSync(folder, 'r');
    try {
      fsyncSync(handle);
    } finally {
      closeSync(handle);
    }
  } catch {}
}

/** Copies a file over another one, which is whole at every moment: the old one or the new one. */
export function replaceWithCopy(source: string, target: string): void {
  const copy = `${target}.tmp-${process.pid}`;
  try {
    copyFileSync(source, copy);
    syncFile(copy);
    renameSync(copy, target);
  } catch (error) {
    rmSync(copy, { force: true });
    throw error;
  }
  syncFolder(dirname(target));
}
