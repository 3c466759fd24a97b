import { renameSync } from 'node:fs';
import { rename } from 'node:fs/promises';
import { setTimeout as sleep } from 'node:timers/promises';

const PAUSE_MS = 50;
const LONGEST_MS = 5000;

/** On Windows a virus scanner holds what was just written for a moment, and nothing can move it. */
function waitsForScanner(error: unknown, since: number): boolean {
  const { code = '' } = error as NodeJS.ErrnoException;
  return (
    process.platform === 'win32' &&
    ['EPERM', 'EACCES', 'EBUSY'].includes(code) &&
    Date.now() - since < LONGEST_MS
  );
}

/** Gives a file or folder another name. A file that has it already is replaced. */
export async function move(from: string, to: string): Promise<void> {
  for (const since = Date.now(); ; await sleep(PAUSE_MS)) {
    try {
      return await rename(from, to);
    } catch (error) {
      if (!waitsForScanner(error, since)) throw error;
    }
  }
}

/** The same for those who cannot wait: the whole process stands still meanwhile. */
export function moveSync(from: string, to: string): void {
  const never = new Int32Array(new SharedArrayBuffer(4));
  for (const since = Date.now(); ; Atomics.wait(never, 0, 0, PAUSE_MS)) {
    try {
      renameSync(from, to);
      return;
    } catch (error) {
      if (!waitsForScanner(error, since)) throw error;
    }
  }
}
