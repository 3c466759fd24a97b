import { readFile, stat } from 'node:fs/promises';

/**
 * The content of a file that the learner gave; null for a larger one. Pipes and devices, to which a
 * link may lead, say that they are empty and then never end.
 */
export async function readWhole(
  path: string,
  mostBytes: number,
): Promise<Buffer<ArrayBuffer> | null> {
  const found = await stat(path);
  if (!found.isFile()) throw new Error('Not a file');
  return found.size > mostBytes ? null : readFile(path);
}
