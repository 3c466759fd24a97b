// One running application for each user-data folder. The first one listens on a socket there; a
// second start finds it, hands over its command line and learns that it is not the first.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { mkdirSync, statSync, unlinkSync } from 'node:fs';
import { createServer, type Server, type Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

export interface SecondStart {
  readonly argv: readonly string[];
  readonly workingDirectory: string;
  readonly additionalData: unknown;
}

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
    // Whoever only tries whether someone listens says nothing.
    if (text) {
      socket.end('taken');
      onSecondStart(JSON.parse(text) as SecondStart);
    }
  });
}

const inode = (path: string): number | undefined => statSync(path, { throwIfNoEntry: false })?.ino;

const ATTEMPTS = 5;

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
  const listen = (): Server | null => {
    const server = createServer({ allowHalfOpen: true }, (socket) => hear(socket, onSecondStart));
    server.on('error', () => {});
    server.listen(path);
    server.unref();
    // The system decides within the call; only the event comes later.
    return server.listening ? server : null;
  };
  for (let attempt = 1; attempt <= ATTEMPTS; attempt++) {
    const holder = inode(path);
    const server = listen();
    if (server) return { release: () => void server.close() };
    if (handOver(path, start)) return null;
    // Nobody listens: its process was killed. Another start may have taken over meanwhile.
    if (holder !== undefined && inode(path) === holder) unlinkSync(path);
  }
  throw new Error(`Cannot listen on ${path}`);
}
