// Starts the installed Chromium and ends it again.
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readlinkSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Readable, Writable } from 'node:stream';
import { setTimeout as delay } from 'node:timers/promises';
import { SERVED_NAMES } from './addresses';
import { appFacts } from './appPaths';
import { resolverRules, switchFlags } from './commandLine';
import { connectDevTools, type DevToolsConnection } from './devtools';
import {
  extraFlags,
  findChromium,
  HOW_TO_INSTALL,
  hasDisplay,
  placingFlags,
  wantsDebuggingPort,
} from './options';
import { schemeServerPort } from './schemeServer';
import { siteRules } from './sites';

export interface BrowserProcess extends Pick<DevToolsConnection, 'browser' | 'session'> {
  /** Settles when the process has ended, whoever ended it. */
  readonly ended: Promise<unknown>;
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
  // By it a Linux desktop finds the icon and the name of a window.
  `--class=${appFacts.name}`,
  '--remote-debugging-pipe',
  '--no-first-run',
  // Only silences the notices about the flags below.
  '--test-type',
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

/** What our own pages ask of Electron as `enableBlinkFeatures`; other pages go without. */
const PAGE_FEATURES = '--enable-blink-features=AudioVideoTracks';

/** Tests would speak aloud, and go another way than on machines without voices. */
const isForHeadless = (flag: string) => flag !== '--enable-speech-dispatcher';

/** With these codes Chromium ends when another one uses its folder: without and with a display. */
const FOLDER_IN_USE: readonly (number | null)[] = [21, 0];

/** How long a browser that still holds the folder may take to let go of it. */
const FOLDER_ATTEMPTS = 20;
const FOLDER_PAUSE_MS = 250;
const CLOSE_LIMIT_MS = 5000;

export interface BrowserStart {
  readonly userDataFolder: string;
  readonly windowFlags: readonly string[];
  /** Whether its pages can reach the application's own scheme. */
  readonly servesScheme: boolean;
}

async function allFlags(start: BrowserStart): Promise<string[]> {
  const { userDataFolder, windowFlags, servesScheme } = start;
  const server = servesScheme ? `127.0.0.1:${await schemeServerPort()}` : '~NOTFOUND';
  const sites = await siteRules();
  // The first rule that fits a name holds.
  const rules = [`MAP ${SERVED_NAMES} ${server}`, resolverRules(), ...sites.rules];
  return [
    ...FLAGS,
    `--user-data-dir=${userDataFolder}`,
    `--host-resolver-rules=${rules.filter(Boolean).join(', ')}`,
    // Chromium refuses to run its sandbox as root.
    ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
    ...(wantsDebuggingPort() ? ['--remote-debugging-port=0'] : []),
    ...(hasDisplay()
      ? [...windowFlags, ...placingFlags()]
      : ['--headless=new', '--no-startup-window', '--screen-info={1920x1080}']),
    ...(servesScheme ? [PAGE_FEATURES] : []),
    '--blink-settings=allowScriptsToCloseWindows=true',
    ...sites.flags,
    ...switchFlags().filter((flag) => hasDisplay() || isForHeadless(flag)),
    ...extraFlags(),
  ];
}

interface Launched extends DevToolsConnection {
  /** Settles with the exit code; null after a signal. */
  readonly ended: Promise<number | null>;
  readonly kill: () => void;
  /** The end of what the browser has complained about. */
  readonly complaints: () => string;
}

function launch(program: string, flags: readonly string[]): Launched {
  const child = spawn(program, flags, {
    // Control+C in a terminal reaches the whole group; the pages must close first.
    detached: process.platform !== 'win32',
    // The last two are the pipes. When this process dies they close, and Chromium ends itself.
    stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'],
  });
  // Node loads a whole client at the first mention. The first page would wait for it, the browser not.
  void globalThis.Request;
  let complaints = '';
  child.stderr?.on('data', (chunk: Buffer) => {
    complaints = `${complaints}${chunk}`.slice(-2000);
  });
  const ended = new Promise<number | null>((resolve) => {
    child.once('exit', resolve);
    child.once('error', () => resolve(null));
  });
  return {
    ...connectDevTools(child.stdio[3] as Writable, child.stdio[4] as Readable),
    ended,
    kill: () => void child.kill('SIGKILL'),
    complaints: () => complaints,
  };
}

/** Lets the browser save and end by itself, for a while. */
async function closeBrowser({ browser, ended, kill }: Launched): Promise<void> {
  browser.tell('Browser.close');
  const timer = setTimeout(kill, CLOSE_LIMIT_MS);
  await ended;
  clearTimeout(timer);
}

/** Bubbles that a browser shows and an application must not. */
const PREFERENCES = {
  translate: { enabled: false },
  credentials_enable_service: false,
  profile: { password_manager_enabled: false },
  autofill: { profile_enabled: false, credit_card_enabled: false },
};

/** The browser takes these over when it makes its profile, and keeps them from then on. */
function preparePreferences(userDataFolder: string): void {
  const profile = join(userDataFolder, 'Default');
  const file = join(profile, 'Preferences');
  if (existsSync(file)) return;
  mkdirSync(profile, { recursive: true });
  writeFileSync(file, JSON.stringify(PREFERENCES));
}

/** Chromium marks its folder with a link that names its machine and its process. */
function isFolderInUse(userDataFolder: string): boolean {
  try {
    const owner = readlinkSync(join(userDataFolder, 'SingletonLock'));
    return process.kill(Number(owner.split('-').at(-1)), 0);
  } catch {
    return false;
  }
}

/**
 * After a crash or a quick restart the browser before may still be on its way out. A new one would
 * give it its window and end.
 */
async function waitForFolder(userDataFolder: string): Promise<void> {
  for (let wait = 0; wait < FOLDER_ATTEMPTS && isFolderInUse(userDataFolder); wait++) {
    await delay(FOLDER_PAUSE_MS);
  }
}

export async function startBrowser(start: BrowserStart): Promise<BrowserProcess> {
  const { userDataFolder } = start;
  const program = findChromium();
  if (!program) throw new Error(HOW_TO_INSTALL);
  preparePreferences(userDataFolder);
  const flags = await allFlags(start);
  await waitForFolder(userDataFolder);
  for (let attempt = 1; ; attempt++) {
    const launched = launch(program, flags);
    const isUp = await launched.browser.send('Browser.getVersion').then(
      () => true,
      () => false,
    );
    if (isUp) {
      const { browser, session, ended } = launched;
      return { browser, session, ended, close: () => closeBrowser(launched) };
    }
    const code = await launched.ended;
    if (!FOLDER_IN_USE.includes(code) || attempt === FOLDER_ATTEMPTS) {
      throw new Error(`${program} did not start (${code}).\n${launched.complaints()}`);
    }
    await delay(FOLDER_PAUSE_MS);
  }
}
