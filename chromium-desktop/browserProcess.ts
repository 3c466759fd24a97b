// Starts the installed Chromium and ends it again.
import { spawn } from 'node:child_process';
import type { Readable, Writable } from 'node:stream';
import { setTimeout as delay } from 'node:timers/promises';
import { SERVED_NAMES } from './addresses';
import { resolverRules, switchFlags } from './commandLine';
import { connectDevTools, type DevToolsConnection } from './devtools';
import {
  extraFlags,
  findChromium,
  HOW_TO_INSTALL,
  hasDisplay,
  wantsDebuggingPort,
} from './options';
import { schemeServerPort } from './schemeServer';

export interface BrowserProcess extends Pick<DevToolsConnection, 'browser' | 'session'> {
  /** Settles when the process has ended, whoever ended it. */
  readonly ended: Promise<void>;
  close(): Promise<void>;
}

/** Mostly parts of the address bar, which cost a page of their own for each window. */
const DISABLED_FEATURES = [
  'Translate',
  'MediaRouter',
  'OptimizationHints',
  'BackForwardCache',
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxFullPopup',
];

const FLAGS = [
  '--remote-debugging-pipe',
  '--no-first-run',
  '--no-default-browser-check',
  '--hide-crash-restore-bubble',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--disable-extensions',
  '--disable-quic',
  '--disable-popup-blocking',
  '--disable-background-timer-throttling',
  '--disable-backgrounding-occluded-windows',
  '--disable-renderer-backgrounding',
  '--disable-breakpad',
  '--autoplay-policy=no-user-gesture-required',
  '--password-store=basic',
  `--disable-features=${DISABLED_FEATURES.join(',')}`,
];

/** How long a browser that still holds the folder may take to let go of it. */
const FOLDER_ATTEMPTS = 20;
const FOLDER_PAUSE_MS = 250;
const CLOSE_LIMIT_MS = 5000;

async function allFlags(userDataFolder: string, windowFlags: readonly string[]): Promise<string[]> {
  const rules = [`MAP ${SERVED_NAMES} 127.0.0.1:${await schemeServerPort()}`, resolverRules()];
  return [
    ...FLAGS,
    `--user-data-dir=${userDataFolder}`,
    `--host-resolver-rules=${rules.filter(Boolean).join(', ')}`,
    // Chromium refuses to run its sandbox as root.
    ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
    ...(wantsDebuggingPort() ? ['--remote-debugging-port=0'] : []),
    ...(hasDisplay() ? windowFlags : ['--headless=new', '--no-startup-window']),
    ...switchFlags(),
    ...extraFlags(),
  ];
}

/** Without a display the windows are there all the same. */
const howToLook = (userDataFolder: string): string =>
  wantsDebuggingPort()
    ? `No display. To see the windows, add 127.0.0.1 with the port in ${userDataFolder}/DevToolsActivePort to chrome://inspect of another Chromium.`
    : 'No display: the windows cannot be seen. TESSALINE_CHROMIUM_PORT=1 lets another Chromium show them.';

function launch(program: string, flags: readonly string[]) {
  const child = spawn(program, flags, {
    // Control+C in a terminal reaches the whole group; the pages must close first.
    detached: process.platform !== 'win32',
    // The last two are the pipes. When this process dies they close, and Chromium ends itself.
    stdio: [
      'ignore',
      'ignore',
      process.env.TESSALINE_CHROMIUM_LOG ? 'inherit' : 'ignore',
      'pipe',
      'pipe',
    ],
  });
  const ended = new Promise<void>((resolve) => {
    child.once('exit', () => resolve());
    child.once('error', () => resolve());
  });
  const connection = connectDevTools(child.stdio[3] as Writable, child.stdio[4] as Readable);
  return { child, ended, connection };
}

export async function startBrowser(
  userDataFolder: string,
  windowFlags: readonly string[],
): Promise<BrowserProcess> {
  const program = findChromium();
  if (!program) throw new Error(HOW_TO_INSTALL);
  const flags = await allFlags(userDataFolder, windowFlags);
  for (let attempt = 1; ; attempt++) {
    const { child, ended, connection } = launch(program, flags);
    const { browser, session } = connection;
    const isUp = await browser.send('Browser.getVersion').then(
      () => true,
      () => false,
    );
    if (isUp) {
      if (!hasDisplay()) console.log(howToLook(userDataFolder));
      return {
        browser,
        session,
        ended,
        async close() {
          browser.tell('Browser.close');
          const limit = new AbortController();
          const late = delay(CLOSE_LIMIT_MS, undefined, { signal: limit.signal });
          await Promise.race([ended, late.then(() => child.kill('SIGKILL'))]).catch(
            () => undefined,
          );
          limit.abort();
          await ended;
        },
      };
    }
    // A browser that finds its folder in use hands over to the one that uses it and ends. After a
    // crash or a quick restart that one is still on its way out.
    if (attempt === FOLDER_ATTEMPTS) throw new Error(`Chromium did not start: ${program}`);
    await delay(FOLDER_PAUSE_MS);
  }
}
