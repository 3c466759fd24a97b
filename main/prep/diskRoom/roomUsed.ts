// How much room downloads take, besides their transcripts.
import { readdir, stat } from 'node:fs/promises';
import { join } from 'node:path';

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
