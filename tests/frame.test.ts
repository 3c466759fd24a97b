/*
 * Runs the application twice on one data folder, against feeds served on this machine, and checks
 * that the arrangement of subscriptions outlives the restart. The first run subscribes to one
 * feed, imports a list that overlaps with it, makes a folder and drags a feed into it. The second
 * run must show the same rows in the same order. It is then reloaded with its scripts held back,
 * to see what the bare window shows.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createWorld, type World, xml } from '../fixtures/world';
import { dropFiles } from './support/film';
import { openApp } from './support/openApp';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-frame-'));
const address = (name: string) => `https://feeds.example/${name}`;

let world: World;
beforeAll(async () => {
  world = await createWorld({
    sites: {
      'feeds.example': ({ path }) =>
        path === '/gone'
          ? undefined
          : xml(`<rss version="2.0"><channel><title>${path.slice(1)}</title><language>ja</language>
              <item><guid>1</guid><title>第一話</title><enclosure url="https://cdn.example/1.mp3"/>
              </item></channel></rss>`),
    },
  });
});
afterAll(async () => {
  await world.close();
  rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
});

/**
 * Each call opens the same data folder, so a second call sees what the first run stored. The first
 * run has to be closed before that.
 */
const start = () =>
  openApp({
    userData: join(folder, 'data'),
    env: { ...world.env, TESSALINE_START: 'reader' },
  });

/**
 * Reads the name of each row in document order, so a folder is followed directly by its feeds. The
 * selector passes over hidden elements and over a marked list, whose text would be that of all its
 * rows run together.
 */
const tree = (page: Page) =>
  page
    .getByRole('region', { name: '订阅' })
    .getByRole('listitem')
    .evaluateAll((rows) =>
      rows.map(
        (row) => row.querySelector('[dir], [data-no-i18n]:not([aria-hidden], ul)')?.textContent,
      ),
    );

test('a learner subscribes, imports a list, and finds the folders again in the next run', async () => {
  const { app, page } = await start();
  await page.keyboard.press('Control+n');
  const dialog = page.getByRole('dialog', { name: '添加订阅' });
  await dialog.getByRole('textbox').fill(address('alpha'));
  await page.keyboard.press('Enter');
  await dialog.getByRole('button', { name: '订阅 alpha' }).click();
  await dialog.waitFor({ state: 'detached' });

  const list = join(folder, 'list.opml');
  // The four cover the different outcomes: alpha is subscribed already, beta and gamma are new,
  // and the site has no answer for gone.
  const outlines = ['alpha', 'beta', 'gamma', 'gone'].map(
    (name) => `<outline type="rss" text="${name}" xmlUrl="${address(name)}"/>`,
  );
  writeFileSync(list, `<opml version="2.0"><body>${outlines.join('')}</body></opml>`);
  await dropFiles(page, [list]);
  const result = page.getByRole('dialog', { name: '导入结果' });
  await result.getByText('4 档里订上了 2 档').waitFor();
  // Just the feed that failed can be tried again. Alpha, which was there before, gets no such
  // button.
  expect(await result.getByRole('button', { name: /^重试/ }).count()).toBe(1);
  await page.keyboard.press('Escape');

  const row = (name: string) => page.getByRole('navigation').getByRole('button', { name });
  await row('gamma').click({ button: 'right' });
  await page.getByRole('menuitem', { name: '新建文件夹并移入' }).click();
  // Typed keys go to whatever has the focus. Without this wait the folder's name could be typed
  // before its field is ready.
  await page.waitForFunction(() => document.activeElement?.matches('input'));
  await page.keyboard.type('Evening');
  await page.keyboard.press('Enter');
  await row('alpha').dragTo(row('gamma'));
  // Evening comes first with alpha and gamma inside it, and beta stays behind, outside the folder.
  const arranged = ['Evening', 'alpha', 'gamma', 'beta'];
  await expect.poll(() => tree(page)).toEqual(arranged);
  // Gives the learner a look of their own, so that the last check, which finds no style on the
  // root element, has something that could have shown.
  await page.evaluate(() => tessaline.reader.saveSetting('desktop', { appearance: { level: 4 } }));
  await app.close();

  const { page: next } = await start();
  await expect.poll(() => tree(next)).toEqual(arranged);

  // Until its scripts have come, the window shows its frame, and nothing of the learner's.
  await next.route('**/assets/*.js', (route) => route.abort());
  // The route has to stand before the reload, since it catches only requests made after it was
  // set.
  await next.reload();
  const frame = await next.locator('#frame').innerText();
  expect(frame).toContain('首页');
  expect(frame).not.toContain('alpha');
  expect(await next.evaluate(() => document.documentElement.getAttribute('style'))).toBeNull();
});
