// Builds the application and starts it: on Electron where its binary is at hand, else on an
// installed Chromium.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { ControlMessage } from '../chromium-desktop/control';
import { findChromium, HOW_TO_INSTALL, hasDisplay } from '../chromium-desktop/options';
import { takeInstanceLock } from '../chromium-desktop/singleInstance';

const root = fileURLToPath(new URL('..', import.meta.url));
const cache = resolve(root, '.cache');
const { env } = process;

interface Runtime {
  readonly name: string;
  readonly program: string;
  readonly args: readonly string[];
  readonly isChromium: boolean;
}

/** A download that takes longer, or fails, is left for another day. */
const DOWNLOAD_LIMIT_MS = 10_000;
const DAY_MS = 24 * 3600 * 1000;

function findElectron(): Runtime | undefined {
  // It cannot run without a window.
  if (!hasDisplay()) return undefined;
  const require = createRequire(import.meta.url);
  const { version } = require('electron/package.json') as { version: string };
  const install = require.resolve('electron/install.js');
  const failed = resolve(cache, `no-electron-${version}`);
  const failedAt = statSync(failed, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (Date.now() - failedAt < DAY_MS) return undefined;
  const { status } = spawnSync(process.execPath, [install], {
    stdio: 'ignore',
    timeout: DOWNLOAD_LIMIT_MS,
  });
  const program = status === 0 ? (require('electron') as string) : '';
  // A machine may have the binary and lack the libraries it needs.
  if (program && spawnSync(program, ['--version'], { stdio: 'ignore' }).status === 0) {
    const sandbox = process.getuid?.() === 0 ? ['--no-sandbox'] : [];
    return { name: `Electron ${version}`, program, args: [...sandbox, root], isChromium: false };
  }
  mkdirSync(cache, { recursive: true });
  writeFileSync(failed, '');
  return undefined;
}

function findRuntime(): Runtime {
  const electron = findElectron();
  if (electron) return electron;
  const chromium = findChromium();
  if (!chromium) {
    console.error(HOW_TO_INSTALL);
    process.exit(1);
  }
  const entry = resolve(root, 'dist/main/index.js');
  return { name: chromium, program: process.execPath, args: [entry], isChromium: true };
}

/** npm changes the folder; files on the command line are meant from where the user stands. */
function fromUsersFolder(arg: string): string {
  const path = resolve(env.INIT_CWD ?? process.cwd(), arg);
  return !arg.startsWith('-') && existsSync(path) ? path : arg;
}

/** Settles with the exit code, or with the arguments for the next start. */
function run(runtime: Runtime, args: readonly string[]): Promise<number | readonly string[]> {
  return new Promise((end) => {
    const child = spawn(runtime.program, [...runtime.args, ...args], {
      cwd: root,
      env: { TESSALINE_DEV_SKIP_LOGIN: '1', ...env },
      stdio: ['inherit', 'inherit', 'inherit', runtime.isChromium ? 'ipc' : 'ignore'],
    });
    let next: readonly string[] | undefined;
    child.on('message', (message: ControlMessage) => {
      if ('relaunch' in message) next = message.relaunch.slice(runtime.args.length);
    });
    // Control+C reaches the application too, which takes a moment to save and quit.
    for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
      process.once(signal, () => child.kill(signal));
    }
    child.once('error', (error) => {
      console.error(error.message);
      end(1);
    });
    child.once('exit', (code) => end(next ?? code ?? 1));
  });
}

const HOW_TO_LOOK = `There is no display, so the windows cannot be seen. To look at them, start with
TESSALINE_CHROMIUM_PORT=1, open chrome://inspect in another Chromium and add 127.0.0.1 with the port
from the file DevToolsActivePort in the user-data folder.`;

const runtime = findRuntime();
// While the application runs from this folder its files stay as they are: a second start only
// hands over its command line.
const isFirst = takeInstanceLock(
  cache,
  { argv: [], workingDirectory: root, additionalData: null },
  () => {},
);
if (isFirst) {
  console.log(`Building, then starting on ${runtime.name} …`);
  if (!hasDisplay()) console.log(HOW_TO_LOOK);
  // The build tools take a while to load, and a second start shall be quick.
  const { build } = await import('./build');
  await build({ chromium: runtime.isChromium });
}

let result: number | readonly string[] = process.argv.slice(2).map(fromUsersFolder);
while (typeof result !== 'number') result = await run(runtime, result);
isFirst?.release();
process.exit(result);
