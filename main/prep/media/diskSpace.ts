import { statfs } from 'node:fs/promises';

/** What a job fails with when nothing more can be written. */
export const DISK_FULL = 'disk-full';

export async function freeBytes(folder: string): Promise<number> {
  const { bavail, bsize } = await statfs(folder);
  return bavail * bsize;
}

/** Programs only tell it in words, and some of them end as if all were well. */
export const tellsFullDisk = (text: string): boolean =>
  /ENOSPC|no space left on device|not enough space on the disk|disk is full/i.test(text);

export const isDiskFull = (error: unknown): boolean =>
  error instanceof Error && (error.message === DISK_FULL || tellsFullDisk(error.message));
