// Files that are read, changed and written anew. Whoever takes one that can't be read for an empty one
// loses all of it with the next change.
import { readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { parseJson } from '../../src/outsideData/parseJson';
import { move, moveSync } from './move';

type Check<T> = (value: unknown) => value is T;

function textIfMissing(error: unknown): undefined {
  if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
}

const asideOf = (file: string) => `${file}.broken-${Date.now()}`;

/**
 * Undefined when there is no such file, or only a damaged one, which is set aside. Fails when the file
 * can't be read now.
 */
export async function readStoredJson<T>(file: string, isWhole: Check<T>): Promise<T | undefined> {
  const text = await readFile(file, 'utf8').catch(textIfMissing);
  if (text === undefined) return undefined;
  const stored = parseJson(text);
  if (isWhole(stored)) return stored;
  await move(file, asideOf(file));
  return undefined;
}

/** The same for those who cannot wait. */
export function readStoredJsonSync<T>(file: string, isWhole: Check<T>): T | undefined {
  let text: string;
  try {
    text = readFileSync(file, 'utf8');
  } catch (error) {
    return textIfMissing(error);
  }
  const stored = parseJson(text);
  if (isWhole(stored)) return stored;
  moveSync(file, asideOf(file));
  return undefined;
}
