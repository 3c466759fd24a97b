// One running application for each user-data folder. The first one locks a file there and listens on
// a socket; a second start finds the lock taken and hands over its command line.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, rmSync, truncateSync } from 'node:fs';
import { createServer, type Server, type Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';

export interface SecondStart {
  readonly argv: readonly string[];
  readonly workingDirectory: string;
  readonly additionalData: unknown;
}

const LOCK = 'single-instance.lock';

/** The system cuts longer socket paths. */
const LONGEST_SOCKET_PATH = 100;

function socketPath(userDataFolder: string): string {
  const name = createHash('sha256').update(userDataFolder).digest('hex').slice(0, 16);
  if (process.platform === 'win32') return `\\\\.\\pipe\\${name}`;
  const path = join(userDataFolder, 'single-instance');
  return path.length > LONGEST_SOCKET_PATH ? join(tmpdir(), `${name}.socket`) : path;
}

// The answer is wanted at once, and Node only connects in its own time: so another process does it.
const HAND_OVER = `
  const [path, text] = process.argv.slice(1);
  const socket = require('node:net').connect(path, () => socket.end(text));
  socket.on('error', () => process.exit(1));
  socket.on('data', () => process.exit(0));
  socket.on('close', () => process.exit(1));
`;

/** An instance that listens and does not answer is busy, not gone. */
const ANSWER_LIMIT_MS = 20_000;

function handOver(path: string, start: SecondStart): boolean {
  const args = ['-e', HAND_OVER, path, JSON.stringify(start)];
  const { status, signal } = spawnSync(process.execPath, args, { timeout: ANSWER_LIMIT_MS });
  return status === 0 || signal !== null;
}

function hear(socket: Socket, onSecondStart: (start: SecondStart) => void): void {
  const chunks: Buffer[] = [];
  socket.on('data', (chunk) => chunks.push(chunk));
  socket.on('error', () => socket.destroy());
  socket.on('end', () => {
    const text = Buffer.concat(chunks).toString();
    // A connection without a text only tries whether an instance listens.
    if (text) {
      socket.end('taken');
      onSecondStart(JSON.parse(text) as SecondStart);
    }
  });
}

/** What SQLite says of a file that another process has locked, and of one with foreign content. */
const BUSY = 5;
const NO_DATABASE = 26;

/**
 * Null when another process holds the file. Node can lock none itself; SQLite can, and the system lets
 * go of it however the process ends.
 */
function lockFile(file: string): DatabaseSync | null {
  const held = new DatabaseSync(file);
  try {
    // Without a journal on the disk it also works on a full one.
    held.exec('pragma journal_mode = memory; begin exclusive');
    return held;
  } catch (error) {
    held.close();
    const { errcode } = error as { errcode?: number };
    if (errcode === BUSY) return null;
    if (errcode !== NO_DATABASE) throw error;
    // A disk or a power cut has filled it with something. Nothing is ever stored in it.
    truncateSync(file);
    return lockFile(file);
  }
}

/** Some network disks lock nothing, and say of every file that another process holds it. */
function refusesLocks(folder: string): boolean {
  const file = join(folder, `single-instance.${process.pid}`);
  const lock = lockFile(file);
  lock?.close();
  rmSync(file, { force: true });
  return lock === null;
}

/** Whether an instance runs, without a word to it. */
export function isInstanceRunning(userDataFolder: string): boolean {
  if (!existsSync(join(userDataFolder, LOCK))) return false;
  const lock = lockFile(join(userDataFolder, LOCK));
  lock?.close();
  return !lock && !refusesLocks(userDataFolder);
}

export interface InstanceLock {
  release(): void;
}

/** Null when another instance runs; it then has `start`. */
export function takeInstanceLock(
  userDataFolder: string,
  start: SecondStart,
  onSecondStart: (start: SecondStart) => void,
): InstanceLock | null {
  mkdirSync(userDataFolder, { recursive: true });
  const path = socketPath(userDataFolder);
  const lastTry = Date.now() + ANSWER_LIMIT_MS;
  for (;;) {
    const lock = lockFile(join(userDataFolder, LOCK));
    if (lock) {
      const server = listen(path, onSecondStart);
      return {
        release() {
          server.close();
          lock.close();
        },
      };
    }
    if (handOver(path, start)) return null;
    // The application can't open its data there, and explains that.
    if (refusesLocks(userDataFolder)) return { release() {} };
    // Nobody hears while the other one is about to listen, or to end.
    if (Date.now() > lastTry) return null;
  }
}

function listen(path: string, onSecondStart: (start: SecondStart) => void): Server {
  // A killed process leaves its socket behind.
  if (process.platform !== 'win32') rmSync(path, { force: true });
  const server = createServer({ allowHalfOpen: true }, (socket) => hear(socket, onSecondStart));
  server.on('error', (error) => console.error('Other starts will not be heard:', error));
  server.listen(path);
  return server.unref();
}
