import { join, parse } from 'node:path';
import { flushFile } from '../../data/durableFiles';
import { move } from '../../data/move';
import { remove } from '../../data/remove';

/** Room for its ending has to be left in a name of 255 bytes, and in a path of 260 letters. */
const MOST_LETTERS = 80;

/**
 * Keeps the extension, by which the converter chooses the container, and the end of a long name, by
 * which the copies of one film differ.
 */
function draftOf(file: string): string {
  const { dir, name, ext } = parse(file);
  return join(dir, `${name.slice(-MOST_LETTERS)}.tmp${ext}`);
}

/** Lets `write` fill a draft, which then takes the file's place: no half file bears its name. */
export async function atomically(
  file: string,
  write: (draft: string) => Promise<unknown>,
): Promise<void> {
  const draft = draftOf(file);
  try {
    // A program that outlived a crash may still write to the old one.
    await remove(draft);
    await write(draft);
    // After a power cut a film or an episode would end in the middle, and count as whole.
    await flushFile(draft);
    await move(draft, file);
  } catch (error) {
    await remove(draft).catch((leftover) =>
      console.warn('[Tessaline] 临时文件没删掉：', draft, leftover),
    );
    throw error;
  }
}
