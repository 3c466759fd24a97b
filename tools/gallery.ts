// Shows the page with every interface piece, or takes its pictures:
//   npm run gallery
//   npm run gallery -- pictures /some/folder
import { mkdirSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { createServer } from 'vite';
import { findChromium, HOW_TO_INSTALL } from '../chromium-desktop/options';
import { pagesConfig } from './viteConfig';

const SIZE = { width: 1200, height: 900 };

/**
 * An animation that repeats forever counts as still, since waiting for its end would never finish.
 * A finite one holds up the wait for as long as the browser lists it.
 */
const IS_STILL = `document.getAnimations()
  .every(({ effect }) => effect.getComputedTiming().iterations === Infinity)`;

/** Waits for the interface language's texts and for everything that moves once. */
async function settle(page: Page) {
  // The pause comes first: an animation that has not begun is not listed yet, and the check would
  // pass too early.
  await page.waitForTimeout(400);
  await page.waitForFunction(IS_STILL);
}

/** Shows every control as it looks while the pointer is on it, or the keyboard. */
async function takeState(page: Page, state: 'hover' | 'focus-visible', path: string) {
  // A pointer can rest on one control only, so the state is forced through the browser's devtools,
  // on all of them for one picture.
  const devtools = await page.context().newCDPSession(page);
  // The CSS domain can be enabled only after the DOM domain.
  await devtools.send('DOM.enable');
  await devtools.send('CSS.enable');
  const { root } = await devtools.send('DOM.getDocument');
  const { nodeIds } = await devtools.send('DOM.querySelectorAll', {
    nodeId: root.nodeId,
    selector: `button, input, select, summary${state === 'hover' ? ', li, article, label' : ''}`,
  });
  for (const nodeId of nodeIds) {
    await devtools.send('CSS.forcePseudoState', { nodeId, forcedPseudoClasses: [state] });
  }
  await settle(page);
  // Taken before detaching, because the forced states belong to this session.
  await page.screenshot({ path, fullPage: true });
  await devtools.detach();
}

/** Opens what only shows after a press, one picture each. */
async function takePopups(page: Page, file: (name: string) => string) {
  const openers = await page.locator('[data-open]').all();
  for (const opener of [...openers, page.locator('[aria-haspopup="menu"]').first()]) {
    // An opener without `data-open` falls back to `menu`, which is meant for the last one in the
    // list.
    const name = (await opener.getAttribute('data-open')) ?? 'menu';
    await opener.click();
    await settle(page);
    await page.screenshot({ path: file(name) });
    // The popup has to go before the next round, or it could cover the next opener.
    await page.keyboard.press('Escape');
    await settle(page);
  }
}

async function takePictures(address: string, folder: string) {
  const executablePath = findChromium();
  if (!executablePath) throw new Error(HOW_TO_INSTALL);
  mkdirSync(folder, { recursive: true });
  const browser = await chromium.launch({ executablePath, args: ['--no-sandbox'] });
  try {
    for (const theme of ['light', 'dark']) {
      for (const ui of ['zh-Hans', 'en']) {
        const page = await browser.newPage({ viewport: SIZE, deviceScaleFactor: 2 });
        page.on('pageerror', (error) => console.error(error));
        page.on(
          'console',
          (message) => message.type() === 'error' && console.error(message.text()),
        );
        await page.goto(`${address}?theme=${theme}&ui=${ui}`);
        await settle(page);
        // `page` in the dark theme and English becomes `page-dark-en.png`.
        const file = (name: string) => join(folder, `${name}-${theme}-${ui}.png`);
        await page.screenshot({ path: file('page'), fullPage: true });
        await takePopups(page, file);
        // English gets an empty list, so the forced states are pictured in Chinese only, once for
        // each theme.
        for (const state of ui === 'en' ? [] : (['hover', 'focus-visible'] as const)) {
          await takeState(page, state, file(state));
        }
        await page.close();
      }
    }
  } finally {
    await browser.close();
  }
}

const server = await createServer({ ...pagesConfig, logLevel: 'error' });
await server.listen();
/**
 * Vite knows its addresses only once it listens. They end with a slash, so the path starts without
 * one.
 */
const address = `${server.resolvedUrls?.local[0]}ui/gallery/`;
const [command, folder] = process.argv.slice(2);
if (command === 'pictures') {
  await takePictures(address, resolve(folder ?? 'dist/gallery'));
  await server.close();
} else {
  // The server stays open here and keeps the process running.
  console.log(address);
}
