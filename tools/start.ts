// Builds the application and starts it: on Electron where its binary is at hand, else on an
// installed Chromium.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { resolve } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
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

const DOWNLOADS = env.ELECTRON_MIRROR ?? env.npm_config_electron_mirror ?? 'https://github.com/';
const ANSWER_LIMIT_MS = 5_000;
const DOWNLOAD_LIMIT_MS = 600_000;
/** What cannot be downloaded is left for another day. */
const DAY_MS = 24 * 3600 * 1000;

/** The download is large, so it only begins where somebody answers. */
const canDownload = () =>
  fetch(DOWNLOADS, { method: 'HEAD', signal: AbortSignal.timeout(ANSWER_LIMIT_MS) }).then(
    () => true,
    () => false,
  );

async function findElectron(): Promise<Runtime | undefined> {
  // It cannot run without a window, and who names a browser wants that one.
  if (!hasDisplay() || env.TESSALINE_CHROMIUM) return undefined;
  const require = createRequire(import.meta.url);
  const { version } = require('electron/package.json') as { version: string };
  const install = require.resolve('electron/install.js');
  const failed = resolve(cache, `no-electron-${version}`);
  const failedAt = statSync(failed, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (Date.now() - failedAt < DAY_MS) return undefined;
  const installed = resolve(install, '../path.txt');
  if (!existsSync(installed) && (await canDownload())) {
    console.log(`Fetching Electron ${version}, once …`);
    spawnSync(process.execPath, [install], { stdio: 'inherit', timeout: DOWNLOAD_LIMIT_MS });
  }
  const program = existsSync(installed) ? (require('electron') as string) : '';
  // A machine may have the binary and lack the libraries it needs.
  if (program && spawnSync(program, ['--version'], { stdio: 'ignore' }).status === 0) {
    const sandbox = process.getuid?.() === 0 ? ['--no-sandbox'] : [];
    return { name: `Electron ${version}`, program, args: [...sandbox, root], isChromium: false };
  }
  mkdirSync(cache, { recursive: true });
  writeFileSync(failed, '');
  return undefined;
}

async function findRuntime(): Promise<Runtime> {
  const electron = await findElectron();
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

/** In the place of the programs that a release brings along, as long as nobody has put them there. */
async function playPrograms(): Promise<NodeJS.ProcessEnv> {
  if (process.platform !== 'linux' || existsSync(resolve(root, 'sidecars/bin'))) return {};
  const { createSidecars } = await import('../fixtures/sidecars');
  return createSidecars(resolve(cache, 'sidecars')).env;
}

/** What the application must be told to find the servers of this machine. */
interface Servers {
  readonly env: NodeJS.ProcessEnv;
  /** For Electron itself. */
  readonly flags: readonly string[];
}

/**
 * Where a newcomer begins: with the product's servers on this machine, a film to study, and shows to
 * subscribe to.
 */
async function playServers(): Promise<Servers> {
  const { startLocalServices, writeDeployment } = await import('./localServices');
  const { startLocalWorld } = await import('./localWorld');
  const world = await startLocalWorld();
  const services = await startLocalServices({ fetch: world.fetch });
  // Made-up translations and beeps would pass for the real thing.
  for (const on of ['/ai/v1/', '/tts/v1/']) {
    services.faults.add({
      on,
      times: Number.POSITIVE_INFINITY,
      answer: { status: 503, body: { error: 'off' } },
    });
  }
  const { translationHosts, ...deployment } = services.deployment;
  return {
    env: {
      TESSALINE_DEPLOYMENT: writeDeployment(cache, 'started', deployment),
      TESSALINE_SAMPLE: resolve(root, 'fixtures/films/夕方の港'),
      ...world.env,
    },
    flags: world.flags,
  };
}

/** Where the application leaves the arguments when it wants to be started again. */
const nextStart = resolve(cache, `next-start-${process.pid}.json`);

function takeNextStart(): readonly string[] | undefined {
  if (!existsSync(nextStart)) return undefined;
  const args = JSON.parse(readFileSync(nextStart, 'utf8')) as readonly string[];
  rmSync(nextStart);
  return args;
}

/** Settles with the exit code, or with the arguments for the next start. */
function run(
  runtime: Runtime,
  args: readonly string[],
  servers: Servers,
): Promise<number | readonly string[]> {
  return new Promise((end) => {
    const own = [...(runtime.isChromium ? [] : servers.flags), ...runtime.args];
    const child = spawn(runtime.program, [...own, ...args], {
      cwd: root,
      // Whoever names other servers wants to sign in there.
      env: {
        TESSALINE_DEV_SKIP_LOGIN: env.TESSALINE_DEPLOYMENT ? '0' : '1',
        ...servers.env,
        ...programs,
        ...env,
        TESSALINE_NEXT_START: nextStart,
      },
      stdio: ['inherit', 'inherit', 'inherit', runtime.isChromium ? 'ipc' : 'ignore'],
    });
    // Control+C reaches the application too, which takes a moment to save and quit.
    for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
      process.once(signal, () => child.kill(signal));
    }
    child.once('error', (error) => {
      console.error(error.message);
      end(1);
    });
    child.once('exit', (code) => end(takeNextStart()?.slice(own.length) ?? code ?? 1));
  });
}

const HOW_TO_LOOK = `There is no display, so the windows cannot be seen. To look at them, start with
TESSALINE_CHROMIUM_PORT=1, open chrome://inspect in another Chromium and add 127.0.0.1 with the port
from the file DevToolsActivePort in the user-data folder.`;

const runtime = await findRuntime();
// While the application runs from this folder its files stay as they are: a second start only
// hands over its command line.
const becomeFirst = () =>
  takeInstanceLock(cache, { argv: [], workingDirectory: root, additionalData: null }, () => {});
const building = resolve(cache, 'building');

let first = becomeFirst();
// The first one may not have come further than this. Should it fail, this one takes its place.
while (!first && existsSync(building)) {
  await delay(500);
  first = becomeFirst();
}
if (first) {
  console.log(`Building, then starting on ${runtime.name} …`);
  if (!hasDisplay()) console.log(HOW_TO_LOOK);
  writeFileSync(building, '');
  // The build tools take a while to load, and a second start shall be quick.
  const { build } = await import('./build');
  await build({ chromium: runtime.isChromium });
  rmSync(building);
}

const servers = first && !env.TESSALINE_DEPLOYMENT ? await playServers() : { env: {}, flags: [] };
const programs = first ? await playPrograms() : {};

let result: number | readonly string[] = process.argv.slice(2).map(fromUsersFolder);
while (typeof result !== 'number') result = await run(runtime, result, servers);
first?.release();
process.exit(result);
