// Starts the built application as a user would and lets tests look into its pages.
import { type ChildProcess, spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { type Browser, chromium, type Page } from 'playwright-core';
import type { ControlMessage, ControlRequest, Controls } from '../../chromium-desktop/control';

const ENTRY = fileURLToPath(new URL('../../dist/main/index.js', import.meta.url));

/** The pages with an address of their own; child windows go by their frame names. */
const PAGE_PATHS: Readonly<Record<string, string>> = {
  app: '/ui/',
  service: '/background/',
};

export interface LaunchOptions {
  readonly env?: Readonly<Record<string, string>>;
  readonly args?: readonly string[];
  /** Keeps what an earlier run has stored; the caller removes the folder. */
  readonly userData?: string;
  /** Another host program than the application's. */
  readonly entry?: string;
}

export interface RunningApp {
  readonly userData: string;
  readonly process: ChildProcess;
  /** Waits for `app`, `service`, `view` or a child window such as `tessaline-settings`. */
  page(name: string): Promise<Page>;
  /** Reads what the host asked of the system, or does what only a user can. */
  control<Name extends keyof Controls>(
    name: Name,
    ...args: Parameters<Controls[Name]>
  ): Promise<ReturnType<Controls[Name]>>;
  /** Everything the host has printed. */
  log(): string;
  /** Settles with the exit code, null after a kill. */
  readonly exited: Promise<number | null>;
  /** Quits like a user and answers the exit code. */
  close(): Promise<number | null>;
  /** Ends the host at once, as a crash would. */
  kill(): Promise<void>;
}

/** The application starts and shows things late on a busy machine. */
const PATIENCE_MS = 90_000;

async function waitFor<Value>(
  find: () => Promise<Value | '' | undefined>,
  what: string,
): Promise<Value> {
  const end = Date.now() + PATIENCE_MS;
  for (;;) {
    const found = await find();
    if (found) return found;
    if (Date.now() > end) throw new Error(`Waited in vain for ${what}`);
    await delay(25);
  }
}

/** The view of the video site has a browser of its own. */
const VIEW = { name: 'view', folder: join('Partitions', 'web') };

/** An earlier run leaves its port behind, and after a kill even its browser, for a moment. */
function readPort(userData: string, startedAt: number): string | undefined {
  try {
    const file = join(userData, 'DevToolsActivePort');
    if (statSync(file).mtimeMs < startedAt) return undefined;
    return readFileSync(file, 'utf8').split('\n')[0] || undefined;
  } catch {
    return undefined;
  }
}

async function findPage(browser: Browser, name: string): Promise<Page | undefined> {
  if (name === VIEW.name) return browser.contexts()[0]?.pages()[0];
  const path = PAGE_PATHS[name];
  for (const page of browser.contexts().flatMap((context) => context.pages())) {
    const isWanted = path
      ? URL.parse(page.url())?.pathname.startsWith(path)
      : (await page.evaluate('window.name').catch(() => '')) === name;
    if (isWanted) return page;
  }
  return undefined;
}

/** Keys that are pressed before the page listens are lost. */
async function waitUntilItListens(page: Page): Promise<void> {
  await page.locator('#root > *').first().waitFor({ state: 'attached' });
  // What listens is there when the page has been painted.
  const painted = 'new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))';
  // A page that loads anew meanwhile answers nothing.
  await page.evaluate(painted).catch(() => undefined);
}

export async function launchApp(options: LaunchOptions = {}): Promise<RunningApp> {
  const userData = options.userData ?? mkdtempSync(join(tmpdir(), 'tessaline-'));
  const startedAt = Date.now();
  const child = spawn(process.execPath, [options.entry ?? ENTRY, ...(options.args ?? [])], {
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
    env: {
      ...process.env,
      TESSALINE_USER_DATA: userData,
      TESSALINE_CHROMIUM_HEADLESS: '1',
      TESSALINE_CHROMIUM_PORT: '1',
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio',
      // Where no name server answers, the process would wait for it for seconds before it ends.
      RES_OPTIONS: 'timeout:1 attempts:1',
      // Most tests are about films, and about people who know the application.
      TESSALINE_START: 'local',
      TESSALINE_ONBOARD: '0',
      // A window that opens takes keys away for a moment.
      TESSALINE_MINI: '0',
      ...options.env,
    },
  });

  let log = '';
  for (const output of [child.stdout, child.stderr]) {
    output?.on('data', (chunk: Buffer) => {
      log += chunk.toString();
    });
  }
  const browsers = new Map<string, Browser>();
  const exited = new Promise<number | null>((resolve) => {
    child.once('close', async (code) => {
      for (const browser of browsers.values()) await browser.close().catch(() => undefined);
      if (!options.userData) rmSync(userData, { recursive: true, force: true, maxRetries: 20 });
      resolve(code);
    });
  });

  const getBrowser = async (folder: string) => {
    const connected = browsers.get(folder);
    if (connected) return connected;
    const browser = await waitFor(async () => {
      if (child.exitCode !== null) throw new Error(`The application has ended:\n${log}`);
      const port = readPort(folder, startedAt);
      return port && chromium.connectOverCDP(`http://127.0.0.1:${port}`).catch(() => undefined);
    }, 'the browser');
    browsers.set(folder, browser);
    return browser;
  };

  const listening = new WeakSet<Page>();
  let lastRequest = 0;
  return {
    userData,
    process: child,
    log: () => log,
    exited,
    async page(name) {
      const connected = await getBrowser(
        name === VIEW.name ? join(userData, VIEW.folder) : userData,
      );
      const page = await waitFor(() => findPage(connected, name), `the page ${name}:\n${log}`);
      page.setDefaultTimeout(PATIENCE_MS);
      await page.waitForLoadState();
      if (name === 'app' && !listening.has(page)) {
        await waitUntilItListens(page);
        listening.add(page);
      }
      return page;
    },
    control(control, ...args) {
      lastRequest += 1;
      const id = lastRequest;
      return new Promise((resolve, reject) => {
        const hear = (message: ControlMessage) => {
          if (message.id !== id) return;
          child.off('message', hear);
          if (message.error === undefined) resolve(message.value as never);
          else reject(new Error(message.error));
        };
        child.on('message', hear);
        child.send({ id, control, args } satisfies ControlRequest);
      });
    },
    close() {
      child.kill('SIGTERM');
      return exited;
    },
    async kill() {
      child.kill('SIGKILL');
      await exited;
    },
  };
}
