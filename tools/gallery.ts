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

/** Opens what only shows after a press, one picture each. */
async function takePopups(page: Page, file: (name: string) => string) {
  for (const opener of await page.locator('[data-open], [aria-haspopup="menu"]').all()) {
    const name = (await opener.getAttribute('data-open')) ?? 'menu';
    await opener.click();
    await page.waitForTimeout(300);
    await page.screenshot({ path: file(name) });
    await page.keyboard.press('Escape');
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
        await page.waitForTimeout(500);
        const file = (name: string) => join(folder, `${name}-${theme}-${ui}.png`);
        await page.screenshot({ path: file('page'), fullPage: true });
        await takePopups(page, file);
        await page.close();
      }
    }
  } finally {
    await browser.close();
  }
}

const server = await createServer({ ...pagesConfig, logLevel: 'error' });
await server.listen();
const address = `${server.resolvedUrls?.local[0]}ui/gallery/`;
const [command, folder] = process.argv.slice(2);
if (command === 'pictures') {
  await takePictures(address, resolve(folder ?? 'dist/gallery'));
  await server.close();
} else {
  console.log(address);
}
