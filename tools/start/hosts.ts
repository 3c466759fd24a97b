import { type ChildProcess, spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { cache, root } from './folders';
import type { Runtime } from './runtime';

/** Somebody wants the application. */
export interface Start {
  readonly args: readonly string[];
  readonly env: NodeJS.ProcessEnv;
}

export interface Hosts {
  /** One that runs already gets the arguments; the new one then ends by itself. */
  open(start: Start): void;
  /** The exit code, once none of them runs any more. */
  readonly ended: Promise<number>;
}

/** Where the application leaves the arguments when it wants to be started again. */
function takeNextStart(file: string): readonly string[] | undefined {
  if (!existsSync(file)) return undefined;
  const args = JSON.parse(readFileSync(file, 'utf8')) as readonly string[];
  rmSync(file);
  return args;
}

const isWindows = process.platform === 'win32';

/** One Control+C comes several times: from the terminal, from npm and from tsx. */
const SAME_WISH_MS = 3000;

export function createHosts(runtime: Runtime, env: NodeJS.ProcessEnv): Hosts {
  const running = new Set<ChildProcess>();
  const { promise: ended, resolve: end } = Promise.withResolvers<number>();
  let opened = 0;

  function open(start: Start) {
    opened += 1;
    const nextStart = join(cache, `next-start-${process.pid}-${opened}.json`);
    const child = spawn(runtime.program, [...runtime.args, ...start.args], {
      cwd: root,
      env: { ...env, ...start.env, TESSALINE_NEXT_START: nextStart },
      // It quits when this channel closes, however this process ends. Electron has none on Windows.
      stdio: ['inherit', 'inherit', 'inherit', runtime.isChromium || !isWindows ? 'ipc' : 'ignore'],
      // Else Control+C reaches its pages, too, before they have saved.
      detached: !isWindows,
    });
    running.add(child);
    const leave = (code: number) => {
      running.delete(child);
      const next = takeNextStart(nextStart);
      if (next) open({ ...start, args: next.slice(runtime.args.length) });
      else if (running.size === 0) end(code);
    };
    child.once('error', (error) => {
      console.error(error.message);
      leave(1);
    });
    child.once('exit', (code) => leave(code ?? 1));
  }

  let askedAt = Number.NEGATIVE_INFINITY;
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
    process.on(signal, () => {
      // The first one lets it save and quit, the second one ends it at once.
      if (Date.now() - askedAt < SAME_WISH_MS) return;
      askedAt = Date.now();
      for (const child of running) child.kill(signal);
    });
  }
  return { open, ended };
}
