/*
 * Reads the bytes of subtitle files, whether found in a folder or picked by the learner. Both ways
 * go through `readEach`, which reads all files at once and logs those that fail, so the result
 * keeps the order but may be shorter than the list given, or empty.
 */
import type { SubtitleInput } from '../../../src/local/subtitles';
import type { DesktopFile } from './filesAndFolders';
import type { FolderEntry } from './scanMediaFolder';

/** A subtitle file that the learner picked. It has no place in the source yet. */
export interface PickedSubtitle {
  readonly name: string;
  readonly bytes: Uint8Array;
  readonly file: DesktopFile;
}

/** Leaves out what cannot be read: the others still serve. */
async function readEach<Item extends { readonly path: string }, Result>(
  items: readonly Item[],
  read: (item: Item) => Promise<Result>,
): Promise<readonly Result[]> {
  const results = await Promise.all(
    items.map(async (item) => {
      try {
        // Wrapped in a list so that `flat` drops failures: [[a], [], [c]] becomes [a, c]. Without
        // this `await`, a rejection would get past the catch.
        return [await read(item)];
      } catch (error) {
        console.warn(`[Tessaline] 读不到字幕文件 ${item.path}：`, error);
        return [];
      }
    }),
  );
  return results.flat();
}

const bytesOf = async (file: DesktopFile) => new Uint8Array(await file.arrayBuffer());

export const readSubtitleEntries = (
  entries: readonly FolderEntry[],
): Promise<readonly SubtitleInput[]> =>
  readEach(entries, async ({ path, name, handle }) => ({
    path,
    name,
    bytes: await bytesOf(await handle.getFile()),
  }));

export const readPickedSubtitles = (
  files: readonly DesktopFile[],
): Promise<readonly PickedSubtitle[]> =>
  readEach(files, async (file) => ({ name: file.name, bytes: await bytesOf(file), file }));
