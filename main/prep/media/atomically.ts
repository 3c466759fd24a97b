import { rm } from 'node:fs/promises';
import { join, parse } from 'node:path';
import { move } from '../../data/move';

/** Keeps the extension, by which the converter chooses the container. */
function draftOf(file: string): string {
  const { dir, name, ext } = parse(file);
  return join(dir, `${name}.tmp${ext}`);
}

/** Lets `write` fill a draft, which then takes the file's place: no half file bears its name. */
export async function atomically(
  file: string,
  write: (draft: string) => Promise<unknown>,
): Promise<void> {
  const draft = draftOf(file);
  // Windows keeps a killed program's file locked for a moment.
  const removal = { recursive: true, force: true, maxRetries: 10, retryDelay: 200 };
  try {
    // A program that outlived a crash may still write to the old one.
    await rm(draft, removal);
    await write(draft);
    await move(draft, file);
  } catch (error) {
    await rm(draft, removal).catch((leftover) =>
      console.warn('[Tessaline] 临时文件没删掉：', draft, leftover),
    );
    throw error;
  }
}
