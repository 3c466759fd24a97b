// Home as a waterfall, and the search, in the running application.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createWorld, svg, type World, xml } from '../fixtures/world';
import { openApp } from './support/openApp';
import { settled } from './support/settled';

const DAY_MS = 86_400_000;
const folder = mkdtempSync(join(tmpdir(), 'tessaline-home-'));

/** One article a day, of texts that differ in length. One of the sites is new. */
const feed = (name: string) =>
  xml(`<rss version="2.0"><channel><title>${name}</title><language>ja</language>
    ${Array.from({ length: name === 'yama' ? 9 : 40 }, (_, at) => {
      const date = new Date(Date.now() - at * DAY_MS).toUTCString();
      return `<item><guid isPermaLink="false">${at}</guid><title>${name}の${at}日前の話</title>
        <description>${'潮の匂いがする。'.repeat((at % 4) + 1)}</description><pubDate>${date}</pubDate></item>`;
    }).join('')}</channel></rss>`);

/**
 * A feed with a single item, whose cover comes from the same site as the feed itself.
 */
const drawnFeed = xml(`<rss version="2.0" xmlns:media="http://search.yahoo.com/mrss/"><channel>
  <title>絵の庭</title><item><guid>1</guid><title>庭の話</title>
  <media:thumbnail url="https://drawn.example/cover.svg"/></item></channel></rss>`);

/** Another drawing for the page than for the host. */
const drawingFor = (headers: object) =>
  svg(`<svg xmlns="http://www.w3.org/2000/svg" width="${'sec-fetch-dest' in headers ? 9 : 5}"/>`);

let world: World;
beforeAll(async () => {
  world = await createWorld({
    sites: {
      'feeds.example': ({ path }) => feed(path.slice(1)),
      'drawn.example': ({ path, headers }) => (path === '/feed' ? drawnFeed : drawingFor(headers)),
    },
  });
});
afterAll(async () => {
  await world.close();
  rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
});

/**
 * The call is sent as text and the name is pasted into it, so it has to be free of quotes. The
 * promise resolves once the page's own subscribe call has.
 */
const subscribe = (page: Page, name: string) =>
  page.evaluate(`tessaline.reader.subscribe('https://feeds.example/${name}')`);

/** Where the cards in the middle of the window stand. */
const inSight = (page: Page) =>
  page.locator('[data-cell]').evaluateAll((cells) =>
    cells.flatMap((cell) => {
      const { left, top } = cell.getBoundingClientRect();
      // Cards near the upper and lower edges are left out. In a window 800 pixels high, a card at
      // 150 counts and one at 650 does not, because the band ends at 600.
      const isSeen = top > 100 && top < innerHeight - 200;
      // Title and place go into one string, so comparing two lists compares which cards there are,
      // where they stand and their order. Rounding the top hides differences of a fraction of a
      // pixel.
      return isSeen ? [`${cell.querySelector('h3')?.textContent} ${left} ${Math.round(top)}`] : [];
    }),
  );

test('cards stay where they are when others come, and a search leads to what it finds', async () => {
  const { page } = await openApp({
    userData: join(folder, 'data'),
    env: { ...world.env, TESSALINE_START: 'reader' },
  });
  await subscribe(page, 'minato');
  const cards = page.getByRole('region', { name: '瀑布流' });
  // The wheel scrolls whatever lies under the pointer, so the pointer is put over the cards first.
  await cards.getByRole('button', { name: 'minatoの0日前の話' }).hover();
  await page.mouse.wheel(0, 1500);
  await expect.poll(() => inSight(page)).not.toContainEqual(expect.stringContaining('の0日前'));
  // Scrolling may still be going on when the first card has left the band, so the places are taken
  // after they have come to rest.
  const before = await settled(() => inSight(page));
  // Two empty lists would be equal as well, and the comparison below would then prove nothing.
  expect(before.length).toBeGreaterThan(3);

  await subscribe(page, 'yama');
  await page.getByRole('navigation').getByRole('button', { name: 'yama' }).waitFor();
  // The name has to be on the page before the places are compared, or the cards would have had no
  // reason to move yet.
  await expect.poll(() => page.getByText('yama').count()).toBeGreaterThan(0);
  expect(await inSight(page)).toEqual(before);
  // Goes further up than the 1500 it came down, and so reaches the top, where the newest article
  // of yama belongs.
  await page.mouse.wheel(0, -3000);
  await cards.getByRole('button', { name: 'yamaの0日前の話' }).waitFor();

  // Yama has nine articles, numbered 0 to 8, so there is one from 7 days ago to be found.
  await page.getByRole('textbox', { name: '搜索内容、说法和节目' }).fill('7日');
  const results = page.getByRole('main', { name: '搜索结果' });
  await results.getByRole('button', { name: 'yamaの7日前の話' }).click();
  await page.getByRole('region', { name: '正文' }).getByText('yamaの7日前の話').waitFor();
  // Going back leads to the results, not home. Escape then leaves the search, and the cards
  // return.
  await page.getByRole('button', { name: '返回' }).click();
  await results.getByRole('button', { name: 'yamaの7日前の話' }).waitFor();
  await page.keyboard.press('Escape');
  await cards.waitFor();

  // Whoever opens a card with the keyboard goes on in its sheet, and back to the card afterwards.
  const card = cards.getByRole('button', { name: 'yamaの0日前の話' });
  await card.press('Enter');
  const sheet = page.getByRole('region', { name: '正文' });
  // An element contains itself, so this holds for a focused card as well as for a sheet with the
  // focus somewhere inside.
  const hasFocus = (own: Element) => own.contains(document.activeElement);
  await expect.poll(() => sheet.evaluate(hasFocus)).toBe(true);
  await page.keyboard.press('Escape');
  await sheet.waitFor({ state: 'detached' });
  // Asked once, without polling: the focus must be back on the card by the time the sheet is gone.
  expect(await card.evaluate(hasFocus)).toBe(true);
});

test('a card shows the very drawing that the host has looked at', async () => {
  const { page } = await openApp({ env: { ...world.env, TESSALINE_START: 'reader' } });
  await page.evaluate("tessaline.reader.subscribe('https://drawn.example/feed')");
  const cover = page.getByRole('region', { name: '瀑布流' }).locator('img:not([data-unseen])');
  // The site draws 5 wide for a request without the sec-fetch-dest header, which browsers add to
  // their own requests, and 9 wide for one with it. A width of 5 therefore means that the page
  // shows what the host fetched.
  expect(await cover.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(5);
});
