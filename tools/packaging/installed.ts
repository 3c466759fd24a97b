// An installed application as its user has it: no development settings, and it restarts by itself.
import { type ChildProcess, spawn } from 'node:child_process';
import {
  existsSync,
  mkdirSync,
  openSync,
  readdirSync,
  readFileSync,
  readlinkSync,
  realpathSync,
  statSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { chromium, type Page } from 'playwright-core';

const LIMIT_MS = 90_000;

export async function until<T>(what: string, find: () => Promise<T> | T): Promise<NonNullable<T>> {
  const end = Date.now() + LIMIT_MS;
  for (;;) {
    const found = await find();
    if (found) return found;
    if (Date.now() > end) throw new Error(`Waited in vain for ${what}`);
    await delay(100);
  }
}

export interface Installed {
  /** Starts it, or hands `args` to the one that runs. */
  start(...args: string[]): ChildProcess;
  /** A page that was opened after `since`. */
  page(path: '/ui/' | '/background/', since?: number): Promise<Page>;
  /** Its programs that run now. */
  running(): number[];
  /** Pulls the plug. */
  kill(): Promise<void>;
  /** Ends it as the system would, and lets it save. */
  quit(): Promise<void>;
}

/** `link` leads to the installed version; `home` holds the user's data. */
export function installed(link: string, home: string): Installed {
  const userData = join(home, 'Tessaline');
  mkdirSync(home, { recursive: true });
  const log = openSync(join(home, 'printed.log'), 'a');

  function running(): number[] {
    // Where packing has failed, there is nothing to end.
    if (!existsSync(dirname(link))) return [];
    const versions = realpathSync(dirname(link));
    return readdirSync('/proc')
      .filter((name) => /^\d+$/.test(name))
      .filter((id) => {
        try {
          return readlinkSync(`/proc/${id}/exe`).startsWith(`${versions}/`);
        } catch {
          return false;
        }
      })
      .map(Number);
  }

  async function end(signal: 'SIGKILL' | 'SIGTERM') {
    for (const id of running()) process.kill(id, signal);
    await until('its end', () => running().length === 0);
  }

  async function findPage(path: string, since: number): Promise<Page | undefined> {
    const portFile = join(userData, 'DevToolsActivePort');
    try {
      if (statSync(portFile).mtimeMs < since) return undefined;
      const port = readFileSync(portFile, 'utf8').split('\n')[0];
      const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
      const pages = browser.contexts().flatMap((context) => context.pages());
      const page = pages.find((page) => new URL(page.url()).pathname.startsWith(path));
      if (!page) await browser.close();
      return page;
    } catch {
      return undefined;
    }
  }

  return {
    running,
    start: (...args) =>
      spawn(join(link, 'tessaline'), args, {
        stdio: ['ignore', log, log],
        env: {
          ...process.env,
          XDG_CONFIG_HOME: home,
          XDG_DATA_HOME: join(home, 'data'),
          TESSALINE_CHROMIUM_HEADLESS: '1',
          TESSALINE_CHROMIUM_PORT: '1',
          TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=zh-CN',
        },
      }),
    async page(path, since = 0) {
      const page = await until(`the page ${path}`, () => findPage(path, since));
      await page.waitForLoadState();
      return page;
    },
    kill: () => end('SIGKILL'),
    quit: () => end('SIGTERM'),
  };
}
