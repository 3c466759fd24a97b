import { statfs } from 'node:fs/promises';

/** What a job fails with when nothing more can be written. */
export const DISK_FULL = 'disk-full';

export async function freeBytes(folder: string): Promise<number> {
  const { bavail, bsize } = await statfs(folder);
  return bavail * bsize;
}

/** Programs only tell it in words. */
export const isDiskFull = (error: unknown): boolean =>
  error instanceof Error &&
  (error.message === DISK_FULL ||
    /ENOSPC|no space left on device|not enough space on the disk/i.test(error.message));
