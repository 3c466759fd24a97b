// `npm start`: builds the application where something has changed, and opens it.
import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { hasDisplay } from '../chromium-desktop/options';
import { takeInstanceLock } from '../chromium-desktop/singleInstance';
import { isBuilt, isOutdated } from './buildNote';
import { cache, root } from './start/folders';
import { createHosts, type Start } from './start/hosts';
import { runToEnd } from './start/runToEnd';
import { findRuntime, type Runtime } from './start/runtime';
import { playSurroundings } from './start/surroundings';

const { env } = process;

/** npm changes the folder; files on the command line are meant from where the user stands. */
function fromUsersFolder(arg: string): string {
  const path = resolve(env.INIT_CWD ?? process.cwd(), arg);
  return !arg.startsWith('-') && existsSync(path) ? path : arg;
}

const HOW_TO_LOOK = `The windows cannot be seen. To look at them, start with TESSALINE_CHROMIUM_PORT=1, open
chrome://inspect in another Chromium and add 127.0.0.1 with the port from the file DevToolsActivePort
in the user-data folder.`;

/** In a process of its own, since the build tools keep their memory as long as they live. */
async function buildFor({ isChromium }: Runtime): Promise<boolean> {
  if (isBuilt({ chromium: isChromium })) return true;
  console.log('Building …');
  const host = isChromium ? [] : ['--electron'];
  const script = resolve(root, 'tools/build.ts');
  return (await runToEnd(process.execPath, [...process.execArgv, script, ...host])) === 0;
}

async function findBuiltRuntime(): Promise<Runtime> {
  const runtime = await findRuntime();
  // What went wrong has been told.
  if (!runtime || !(await buildFor(runtime))) process.exit(1);
  return runtime;
}

const own: Start = {
  args: process.argv.slice(2).map(fromUsersFolder),
  env: Object.fromEntries(Object.entries(env).filter(([name]) => name.startsWith('TESSALINE_'))),
};
const waiting = [own];
let open = (start: Start) => {
  waiting.push(start);
};

// Only the first start has the servers, and the files stay as they are while it runs.
const first = takeInstanceLock(
  cache,
  { argv: own.args, workingDirectory: root, additionalData: own.env },
  ({ argv, additionalData }) => open({ args: argv, env: additionalData as NodeJS.ProcessEnv }),
);
if (!first) {
  console.log('Tessaline was started from this folder already: that one takes over.');
  if (isOutdated()) {
    console.log(
      'It stays the version that it was: close it and start again to see what has changed.',
    );
  }
  process.exit();
}

const [runtime, surroundings] = await Promise.all([findBuiltRuntime(), playSurroundings()]);

console.log(`Starting on ${runtime.name}`);
if (!hasDisplay()) console.log(HOW_TO_LOOK);
const hosts = createHosts(
  runtime.isChromium ? runtime : { ...runtime, args: [...surroundings.flags, ...runtime.args] },
  {
    // Whoever names other servers wants to sign in there.
    TESSALINE_DEV_SKIP_LOGIN: env.TESSALINE_DEPLOYMENT ? '0' : '1',
    ...surroundings.env,
    ...env,
  },
);
open = hosts.open;
for (const start of waiting) open(start);
process.exit(await hosts.ended);
