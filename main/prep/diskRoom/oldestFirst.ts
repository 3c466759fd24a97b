import { readdir, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { remove } from '../../data/remove';

/** Transcripts are small, and costly to make again. */
const KEEP = /\.(?:srt|vtt|wqsg)$|^language\.txt$/i;

interface FoundFile {
  readonly path: string;
  readonly bytes: number;
  readonly isKept: boolean;
}

/** Every file below a folder. What cannot be read counts as absent. */
async function filesBelow(folder: string): Promise<readonly FoundFile[]> {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
  const files = entries.filter((entry) => !entry.isDirectory());
  return Promise.all(
    files.map(async ({ parentPath, name }) => {
      const path = join(parentPath, name);
      const bytes = await stat(path).then(
        ({ size }) => size,
        () => 0,
      );
      return { path, bytes, isKept: KEEP.test(name) };
    }),
  );
}

const total = (files: readonly FoundFile[]) => files.reduce((sum, { bytes }) => sum + bytes, 0);

/** What a folder holds besides transcripts. */
export async function sizeOf(
  folder: string,
): Promise<{ readonly bytes: number; readonly files: readonly string[] }> {
  const files = (await filesBelow(folder)).filter(({ isKept }) => !isKept);
  return { bytes: total(files), files: files.map(({ path }) => path) };
}

export async function usageOf(
  roots: readonly string[],
): Promise<{ readonly audio: number; readonly text: number }> {
  const files = (await Promise.all(roots.map(filesBelow))).flat();
  const text = total(files.filter(({ isKept }) => isKept));
  return { audio: total(files) - text, text };
}

/** Deletes everything but the transcripts. */
export async function dropAudio(folder: string): Promise<void> {
  const { files } = await sizeOf(folder);
  await Promise.all(files.map(remove));
}

/**
 * Empties the folders that were used longest ago, until the rest fits; never the one used last, which
 * may be a film larger than the limit. Answers the bytes freed.
 */
export async function trimCache({
  roots,
  limit,
  busy,
  drop,
  onEvicted,
}: {
  readonly roots: readonly string[];
  readonly limit: number;
  readonly busy: (folder: string) => boolean;
  /** Deletes a folder's sound. False where it cannot. */
  readonly drop: (folder: string) => Promise<boolean>;
  readonly onEvicted: (folder: string) => void;
}): Promise<number> {
  const folders = await Promise.all(
    roots.map(async (root) => {
      const entries = await readdir(root, { withFileTypes: true }).catch(() => []);
      return Promise.all(
        entries
          .filter((entry) => entry.isDirectory())
          .map(async ({ name }) => {
            const folder = join(root, name);
            const usedAt = await stat(folder).then(
              ({ mtimeMs }) => mtimeMs,
              () => 0,
            );
            return { folder, usedAt, ...(await sizeOf(folder)) };
          }),
      );
    }),
  );
  const oldestFirst = folders
    .flat()
    .filter(({ bytes }) => bytes > 0)
    .sort((a, b) => a.usedAt - b.usedAt);
  let left = oldestFirst.reduce((sum, { bytes }) => sum + bytes, 0);
  let freed = 0;
  for (const { folder, bytes } of oldestFirst.slice(0, -1)) {
    if (left <= limit) break;
    if (busy(folder) || !(await drop(folder))) continue;
    onEvicted(folder);
    left -= bytes;
    freed += bytes;
  }
  return freed;
}
