import { open } from 'node:fs/promises';
import { boxes, type ReadBytes } from '../audio';
import { isFilled } from '../files';

/** Whether an MP4 file of our own is all there: a power cut or a dying disk can take its end, or more. */
export async function isWholeMp4(path: string): Promise<boolean> {
  if (!(await isFilled(path))) return false;
  const file = await open(path);
  try {
    const { size } = await file.stat();
    const read: ReadBytes = async (offset, length) => {
      const { buffer, bytesRead } = await file.read(new Uint8Array(length), 0, length, offset);
      return buffer.subarray(0, bytesRead);
    };
    const found = await boxes(read, 0, size);
    return found.some(({ type }) => type === 'moov') && found.at(-1)?.end === size;
  } finally {
    await file.close();
  }
}
