/*
 * Plays two episodes of an invented show in the real application and follows them over a restart.
 * A world of fake sites serves the feed and one long tone for every episode. Both runs open the
 * same data folder, so the position and the queue can only reach the second run through what the
 * first one stored there. The helpers find the list and the playing bar by their accessible names
 * and wait for moving parts to settle before they press them.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createWorld, mp3, type World, xml } from '../fixtures/world';
import type { Bridge } from '../src/bridge/channels';
import { makeSound } from './support/film';
import { openApp } from './support/openApp';
import { settled } from './support/settled';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-listening-'));
const FEED = 'https://show.example/feed.xml';
/**
 * The number is both the age in days and the name of the sound file: 1 gives an episode from
 * yesterday at /1.mp3, 2 an older one at /2.mp3.
 */
const episode = (title: string, day: number) => `<item><guid>${title}</guid><title>${title}</title>
  <pubDate>${new Date(Date.now() - day * 86_400_000).toUTCString()}</pubDate>
  <enclosure url="https://show.example/${day}.mp3" type="audio/mpeg"/></item>`;
const feed = `<rss version="2.0"><channel><title>Harbour</title><language>en</language>
  ${episode('The ferry', 1)}${episode('The lighthouse', 2)}</channel></rss>`;

let world: World;
beforeAll(async () => {
  // Long enough that it doesn't end before a busy machine gets to the next press.
  makeSound(join(folder, 'tone.mp3'), 120);
  const sound = mp3(readFileSync(join(folder, 'tone.mp3')));
  // Every path except the feed gets the same tone, so the two episodes differ only in title, date
  // and address.
  const show = ({ path }: { path: string }) => (path === '/feed.xml' ? xml(feed) : sound);
  world = await createWorld({ sites: { 'show.example': show } });
});
afterAll(async () => {
  await world.close();
  rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
});

/**
 * Each call opens the same data folder, so the previous run has to be closed first. The bar is a
 * locator that is looked up on use, so it can be handed out before anything plays.
 */
async function start() {
  const { app, page } = await openApp({
    userData: join(folder, 'data'),
    env: { ...world.env, TESSALINE_START: 'reader' },
  });
  return { app, page, bar: page.getByRole('region', { name: '正在播放', exact: true }) };
}

const openShow = (page: Page) =>
  page
    .getByRole('button', { name: /Harbour/ })
    .first()
    .click();

/** What its first click shows beside the list then lies under the pointer. */
async function playByDoubleClick(page: Page, title: string) {
  const row = page.getByRole('button', { name: title, exact: true });
  const box = await settled(() => row.boundingBox());
  if (!box) throw new Error('The episode has no row');
  // Both clicks go to the one position measured beforehand, near the right end of the row, even if
  // the first click changes the layout.
  await page.mouse.dblclick(box.x + box.width * 0.9, box.y + box.height / 2);
}

/**
 * A missing value counts as 0, because Number(null) is 0, so polling for more than 0 goes on until
 * a position is shown.
 */
const shownSeconds = async (bar: ReturnType<Page['getByRole']>) =>
  Number(await bar.getByRole('slider', { name: '播放进度' }).getAttribute('aria-valuenow'));

/** Presses the progress line, which moves while the bar comes in. */
async function goTo(bar: ReturnType<Page['getByRole']>, share: number) {
  const slider = bar.getByRole('slider', { name: '播放进度' });
  const line = await settled(() => slider.boundingBox());
  if (!line) throw new Error('There is no progress line');
  // The share is taken of the line's width: on a line that starts at 100 and is 500 wide, 0.6
  // presses at 400.
  await bar.page().mouse.click(line.x + line.width * share, line.y + line.height / 2);
}

test('an episode goes on in the next run where it was left, and the queue follows it', async () => {
  const first = await start();
  await first.page.evaluate(
    (url) => (globalThis as unknown as { tessaline: Bridge }).tessaline.reader.subscribe(url),
    FEED,
  );
  await openShow(first.page);
  await first.page.getByRole('button', { name: '播放 The ferry' }).click();
  await first.page.getByRole('button', { name: '加到播放列表 The lighthouse' }).click();
  await expect.poll(() => shownSeconds(first.bar)).toBeGreaterThan(0);
  await goTo(first.bar, 0.6);
  // On a tone of 120 seconds a share of 0.6 is about 72. Passing 30 this soon shows that the jump
  // took effect, not just that time went by.
  await expect.poll(() => shownSeconds(first.bar)).toBeGreaterThan(30);
  const left = await shownSeconds(first.bar);
  await first.app.close();

  const { app, page, bar } = await start();
  await openShow(page);
  await playByDoubleClick(page, 'The ferry');
  await expect.poll(() => shownSeconds(bar)).toBeGreaterThan(0);
  // One second of slack allows for rounding: if 72 was shown before closing, 71 is still accepted,
  // but a start from the beginning isn't.
  expect(await shownSeconds(bar)).toBeGreaterThanOrEqual(left - 1);
  // This leaves under four seconds of the tone, so the episode ends by itself and the next one,
  // queued in the first run, has to follow.
  await goTo(bar, 0.97);
  await bar.getByText('The lighthouse').waitFor();

  // Whoever closes the lid may go on elsewhere: playing on from here would take that back.
  await bar.getByRole('button', { name: '暂停', exact: true }).waitFor();
  // The event is emitted in the host. The pause button seen just before proves that something was
  // playing, so the play button afterwards means it was stopped.
  await app.control('emit', 'powerMonitor', 'suspend');
  await bar.getByRole('button', { name: '播放', exact: true }).waitFor();
});
