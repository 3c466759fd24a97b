import { closeSync, copyFileSync, fsyncSync, openSync, rmSync, writeFileSync } from 'node:fs';
import { open, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { move, moveSync } from './move';
import { remove } from './remove';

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

/** The same for large files, which take their time. One that a virus scanner holds has to do as it is. */
export async function flushFile(file: string): Promise<void> {
  const handle = await open(file, 'r+').catch(() => null);
  try {
    await handle?.sync();
  } finally {
    await handle?.close();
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
export function replaceWithDraft(
  file: string,
  draft: string,
  write: (draft: string) => void,
): void {
  try {
    write(draft);
    syncFile(draft);
    moveSync(draft, file);
  } catch (error) {
    rmSync(draft, { force: true });
    throw error;
  }
  syncFolder(dirname(file));
}

/** `replaceFile` for those who cannot wait. */
export const replaceFileSync = (file: string, text: string): void =>
  replaceWithDraft(file, `${file}.tmp-${process.pid}`, (draft) => writeFileSync(draft, text));

/**
 * Copies a file over another one, which is whole at every moment too. Databases are large: what a
 * killed run left of a copy is written over by the next.
 */
export const replaceWithCopy = (source: string, target: string): void =>
  replaceWithDraft(target, `${target}.tmp`, (draft) => copyFileSync(source, draft));

let drafts = 0;

/** Writes a file that is whole at every moment: the old one or the new one. */
export async function replaceFile(file: string, content: string | Uint8Array): Promise<void> {
  // The file's own name may be as long as the disk allows.
  const draft = join(dirname(file), `tessaline.tmp-${process.pid}-${++drafts}`);
  try {
    await writeFile(draft, content, { flush: true });
    await move(draft, file);
  } catch (error) {
    await remove(draft);
    throw error;
  }
  // Like `syncFolder`: else a power cut could take the new file's name.
  const folder = await open(dirname(file)).catch(() => null);
  await folder?.sync().catch(() => undefined);
  await folder?.close();
}
