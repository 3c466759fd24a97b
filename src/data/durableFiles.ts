import {
  closeSync,
  copyFileSync,
  fsyncSync,
  openSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { open, rename, rm } from 'node:fs/promises';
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

/** `write` fills a draft beside the file, which then takes its place. */
function replace(file: string, draft: string, write: (draft: string) => void): void {
  try {
    write(draft);
    syncFile(draft);
    renameSync(draft, file);
  } catch (error) {
    rmSync(draft, { force: true });
    throw error;
  }
  syncFolder(dirname(file));
}

/** Writes a file that is whole at every moment: the old one or the new one. */
export const replaceFile = (file: string, text: string): void =>
  replace(file, `${file}.tmp-${process.pid}`, (draft) => writeFileSync(draft, text));

/**
 * Copies a file over another one, which is whole at every moment too. Databases are large: what a
 * killed run left of a copy is written over by the next.
 */
export const replaceWithCopy = (source: string, target: string): void =>
  replace(target, `${target}.tmp`, (draft) => copyFileSync(source, draft));

let largeDrafts = 0;

/** The same for a large file, while other work goes on. */
export async function replaceLargeFile(file: string, text: string): Promise<void> {
  const draft = `${file}.tmp-${process.pid}-${++largeDrafts}`;
  try {
    const handle = await open(draft, 'w');
    try {
      await handle.writeFile(text);
      await handle.sync();
    } finally {
      await handle.close();
    }
    await rename(draft, file);
  } catch (error) {
    await rm(draft, { force: true });
    throw error;
  }
}
