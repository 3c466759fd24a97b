import { createHash } from 'node:crypto';
import { stat, utimes } from 'node:fs/promises';

/** Nothing for a missing file and for a folder. */
export const sizeOf = (file: string): Promise<number | undefined> =>
  stat(file).then(
    (found) => (found.isFile() ? found.size : undefined),
    () => undefined,
  );

export const isFilled = async (file: string): Promise<boolean> => ((await sizeOf(file)) ?? 0) > 0;

/** The name of the folder for what is made of a user's file. A changed file is another one. */
export async function folderNameOf(file: string): Promise<string> {
  const { size, mtimeMs } = await stat(file);
  return createHash('sha1').update(`${file}|${size}|${mtimeMs}`).digest('hex').slice(0, 16);
}

/** What was used last is the last to be deleted. */
export const touch = (folder: string): Promise<void> =>
  utimes(folder, new Date(), new Date()).catch(() => undefined);
