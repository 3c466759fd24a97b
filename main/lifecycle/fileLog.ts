import { appendFile, mkdir, stat } from 'node:fs/promises';
import { dirname } from 'node:path';
import { createSerialQueue } from '../../src/state/serialQueue';
import { move } from '../data/move';

/** Writes one line; never raises. */
export type Log = (line: string) => Promise<void>;

const MAX_BYTES = 1_000_000;

export function fileLog(file: string): Log {
  const inTurn = createSerialQueue();

  async function write(line: string) {
    await mkdir(dirname(file), { recursive: true });
    const size = await stat(file).then(
      (found) => found.size,
      () => 0,
    );
    if (size > MAX_BYTES) await move(file, `${file}.1`);
    await appendFile(file, `${new Date().toISOString()} ${line}\n`);
  }

  return (line) => {
    console.error(`[Tessaline] ${line}`);
    // A line that cannot be written is lost; there is nowhere left to report it.
    return inTurn(() => write(line)).catch(() => {});
  };
}

/** Keeps every asynchronous failure that nobody handled. */
export function logUnhandled(process: Pick<NodeJS.Process, 'on'>, log: Log): void {
  process.on('unhandledRejection', (reason) => {
    void log(`主进程有没接住的错误：${describeError(reason)}`);
  });
}

function describeError(reason: unknown): string {
  if (reason instanceof Error) return reason.stack || `${reason.name}: ${reason.message}`;
  return String(reason);
}
