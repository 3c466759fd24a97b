/*
 * Compares how soon the built application paints with how soon a plain headless Chromium paints a
 * blank page. compareStarts builds once, then starts the browser and the application by turns,
 * each with a profile folder that it keeps between rounds, and takes the median of the ratios.
 * Whether the page's stored frame survives a round decides which of the two measurements it is.
 */
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { chromium, type Page } from 'playwright-core';
import { findChromium } from '../../chromium-desktop/options';
import { launchApp } from '../../tests/support/launchApp';
import { build } from '../build';
import { type Measurement, median } from '../measurement';

/** By the page's own clock, so that looking at it costs nothing. */
const firstPaint = (page: Page): Promise<number> =>
  page.evaluate(`new Promise((resolve) => {
    const look = () => {
      const [paint] = performance.getEntriesByName('first-contentful-paint');
      if (paint) resolve(performance.timeOrigin + paint.startTime);
      else requestAnimationFrame(look);
    };
    look();
  })`);

/** As it opens day by day: somebody is signed in, and begins with the home page. */
const DAILY = { TESSALINE_DEV_SKIP_LOGIN: '1', TESSALINE_START: 'reader' };

/** Whoever looks into a page that is still loaded slows it down. */
const UNSEEN_MS = 2500;

/** Without the frame that the page has kept, the next start begins with the page itself. */
async function startApplication(userData: string, keepsFrame: boolean): Promise<number> {
  // firstPaint gives a time since the epoch, timeOrigin plus the paint's offset, so the start has
  // to be taken from Date.now and not from performance.now.
  const start = Date.now();
  const app = await launchApp({ userData, env: DAILY });
  await delay(UNSEEN_MS);
  const page = await app.page('app');
  const painted = await firstPaint(page);
  // The frame has to be stored before the application closes, or the next start would lack it even
  // where it should be kept.
  await page.waitForFunction("localStorage.getItem('wq-frame')");
  if (!keepsFrame) await page.evaluate("localStorage.removeItem('wq-frame')");
  await app.close();
  return painted - start;
}

async function startBrowser(userData: string): Promise<number> {
  const portFile = join(userData, 'DevToolsActivePort');
  mkdirSync(userData, { recursive: true });
  // A port file left by the previous round would end the waiting below at once, with a port on
  // which nobody listens any more.
  rmSync(portFile, { force: true });
  const flags = ['--headless=new', '--no-first-run', '--remote-debugging-port=0'];
  if (process.getuid?.() === 0) flags.push('--no-sandbox');
  const start = Date.now();
  const child = spawn(
    findChromium() ?? '',
    [...flags, `--user-data-dir=${userData}`, 'data:text/html,blank'],
    { stdio: 'ignore' },
  );
  const ended = new Promise((resolve) => child.once('close', resolve));
  try {
    // The file can exist before it is completely written. Its first line, the port, is whole once
    // a line break follows.
    while (!existsSync(portFile) || !readFileSync(portFile, 'utf8').includes('\n')) await delay(10);
    const [port] = readFileSync(portFile, 'utf8').split('\n');
    const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
    const page = browser.contexts()[0]?.pages()[0];
    if (!page) throw new Error('The browser shows no page');
    const painted = await firstPaint(page);
    const session = await browser.newBrowserCDPSession();
    // The browser may go before it answers, which rejects the call, so that error is dropped. The
    // end of the process is awaited in the finally block instead.
    session.send('Browser.close').catch(() => {});
    return painted - start;
  } catch (error) {
    // After a failure nobody has asked the browser to close, and without the kill the wait below
    // would not end.
    child.kill();
    throw error;
  } finally {
    // The next round uses the same profile folder, so the process must be gone before this
    // returns.
    await ended;
  }
}

let built: Promise<void> | undefined;

async function compareStarts(keepsFrame: boolean): Promise<number> {
  // Both measurements wait for the same build, whichever comes first.
  built ??= build({ chromium: true });
  await built;
  const folder = mkdtempSync(join(tmpdir(), 'tessaline-bench-'));
  const compare = async () => {
    const browser = await startBrowser(join(folder, 'browser'));
    // Both starts happen within one round, so the load of the machine at that moment weighs on
    // both. A result of 2 means that the application took twice as long as the browser.
    return (await startApplication(join(folder, 'application'), keepsFrame)) / browser;
  };
  try {
    await compare(); // both make their folders at the first start
    return await median(5, compare);
  } finally {
    rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
  }
}

export const measurements: readonly Measurement[] = [
  {
    name: "the window's frame against the browser with a blank page",
    unit: '×',
    atMost: 2,
    measure: () => compareStarts(true),
  },
  {
    name: 'the home page in it against the same',
    unit: '×',
    atMost: 3,
    measure: () => compareStarts(false),
  },
];
