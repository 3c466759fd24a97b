import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import type { DirEntry } from '../../src/bridge/channels/fs';
import { leadsToFolder } from './leadsToFolder';

/** A folder's entries in the file system's order. A link counts as what it points to. */
export async function list(folder: string): Promise<DirEntry[]> {
  const entries = await readdir(folder, { withFileTypes: true });
  return Promise.all(
    entries.map(async (entry) => ({
      name: entry.name,
      dir: entry.isSymbolicLink()
        ? await leadsToFolder(join(folder, entry.name))
        : entry.isDirectory(),
    })),
  );
}
