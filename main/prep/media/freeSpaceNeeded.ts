import { statfs } from 'node:fs/promises';

/** What a job fails with when nothing more can be written. */
export const DISK_FULL = 'disk-full';

async function freeBytes(folder: string): Promise<number> {
  const { bavail, bsize } = await statfs(folder);
  return bavail * bsize;
}

export const hasRoomFor = async (bytes: number, folder: string): Promise<boolean> =>
  (await freeBytes(folder)) >= bytes;

/** A copy with other sound may be larger than its film. */
export const hasRoomForCopy = (filmBytes: number, folder: string): Promise<boolean> =>
  hasRoomFor(filmBytes * 1.2, folder);

/** So little is left that a program can't have written what it should. */
export const isNearlyFull = async (folder: string): Promise<boolean> =>
  !(await hasRoomFor(1_000_000, folder).catch(() => true));

/** Programs only tell it in words, and some of them end as if all were well. */
export const tellsFullDisk = (text: string): boolean =>
  /ENOSPC|no space left on device|not enough space on the disk|disk is full/i.test(text);

export const isDiskFull = (error: unknown): boolean =>
  error instanceof Error && (error.message === DISK_FULL || tellsFullDisk(error.message));
