import { createHash } from 'node:crypto';
import { mkdir, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { replaceFile } from '../data/durableFiles';

const PREFIX = 'data:image/jpeg;base64,';
/** Larger pictures are no thumbnails. */
const SIZE_LIMIT = 512 * 1024;

const thumbFile = (dir: string, key: string): string =>
  join(dir, `${createHash('sha1').update(key).digest('hex')}.jpg`);

const hasContent = (file: string): Promise<boolean> =>
  stat(file).then(
    (found) => found.isFile() && found.size > 0,
    () => false,
  );

/** The file of a picture that was kept, or null. */
export async function findThumb(dir: string, key: string): Promise<string | null> {
  const file = thumbFile(dir, key);
  return (await hasContent(file)) ? file : null;
}

/** The picture behind a data address; raises for what is none. */
export function readImage(address: string): Buffer {
  const bytes = Buffer.from(address.slice(PREFIX.length), 'base64');
  if (bytes.length === 0 || bytes.length >= SIZE_LIMIT) throw new Error('library: 截帧大小不对');
  return bytes;
}

export const isJpegAddress = (value: unknown): value is string =>
  typeof value === 'string' && value.startsWith(PREFIX);

/** A reader always gets a whole file, also while it is saved anew. */
export async function saveThumb(dir: string, key: string, bytes: Uint8Array): Promise<void> {
  await mkdir(dir, { recursive: true });
  const file = thumbFile(dir, key);
  try {
    await replaceFile(file, bytes);
  } catch (error) {
    // Windows refuses to replace a picture that is being shown, and that one will do.
    const { code } = error as NodeJS.ErrnoException;
    const isInUse = code === 'EPERM' || code === 'EBUSY';
    if (!isInUse || !(await hasContent(file))) throw error;
  }
}
