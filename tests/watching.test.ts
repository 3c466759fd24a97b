/*
 * Plays videos from a made-up site inside the real application, which has two pages: its own
 * interface and a separate view that holds the site. The tests act on one and read the other,
 * comparing the video's own time with what the interface shows or has stored. All of them share
 * one world, made once and closed at the end, while each opens its own application. Most checks
 * poll, since the two pages follow each other with a delay.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import {
  channelIdOf,
  channels,
  createFullWorld,
  makeVideos,
  videos,
  type World,
} from '../fixtures/world';
import type { Bridge } from '../src/bridge/channels';
import { openApp } from './support/openApp';
import { placeOfView, takeWholePicture } from './support/wholePicture';

let world: World;
beforeAll(async () => {
  world = await createFullWorld();
  await makeVideos(
    videos[0],
    videos.find(({ adAt }) => adAt),
  );
});
afterAll(() => world.close());

const start = () => openApp({ env: { ...world.env, TESSALINE_START: 'reader' } });

/**
 * Gives 0 while the view has no video, so a poll waiting for a later second keeps waiting instead
 * of failing on a missing element.
 */
const secondsOf = (view: Page) =>
  view.evaluate(() => document.querySelector('video')?.currentTime ?? 0);
const shownSeconds = async (page: Page) =>
  Number(await page.getByRole('slider', { name: '播放进度' }).getAttribute('aria-valuenow'));

test('a subscribed video is studied line by line, and found again at its second', async () => {
  const { app, page } = await start();
  const [channel] = channels;
  const [video] = videos;
  if (!channel || !video) throw new Error('The site has no videos');
  // The function runs inside the page and can't see the test's variables, so the address is handed
  // over as an argument.
  await page.evaluate(
    (url) => (globalThis as unknown as { tessaline: Bridge }).tessaline.reader.subscribe(url),
    `https://www.youtube.com/feeds/videos.xml?channel_id=${channelIdOf(channel)}`,
  );
  await page
    .getByRole('button', { name: new RegExp(channel.title) })
    .first()
    .click();
  const row = page.getByText(video.title).first();
  await row.dblclick();
  // Matches one digit before the slash, which is enough for a film of nine lines.
  const lines = page.getByText(/^第 \d\/9 句$/);
  await lines.waitFor();
  const view = await app.page('view');
  await expect.poll(() => secondsOf(view)).toBeGreaterThan(0.5);

  const autoplay = view.locator('.ytp-autonav-toggle-button');
  await expect.poll(() => autoplay.getAttribute('aria-checked')).toBe('false');

  // With pauses on, it waits at the end of its line, and of each one that the keys lead to.
  const isPaused = () => view.evaluate(() => document.querySelector('video')?.paused);
  await page.keyboard.press('e');
  await expect.poll(isPaused).toBe(true);
  const before = await secondsOf(view);
  // The first digit is the current line: "第 3/9 句" gives 3, and the two presses below must then
  // lead to 4 and 5.
  const number = Number((await lines.textContent())?.match(/\d/)?.[0]);
  await page.keyboard.press('d');
  await expect.poll(() => lines.textContent()).toBe(`第 ${number + 1}/9 句`);
  await page.keyboard.press('d');
  await expect.poll(() => lines.textContent()).toBe(`第 ${number + 2}/9 句`);
  // Counts as 0 while the film plays, so the poll can pass only when it is both paused and far
  // enough on. With 5 seconds before the presses it must stop after 8; with 9, after 9.
  const stoppedAt = async () => ((await isPaused()) ? secondsOf(view) : 0);
  await expect.poll(stoppedAt).toBeGreaterThan(Math.max(8, before));
  const storedAt = () =>
    page.evaluate(async () => {
      const { reader } = (globalThis as unknown as { tessaline: Bridge }).tessaline;
      // The furthest position of all items stands for the watched one. With no items this is
      // -Infinity, and the distance below never gets small enough.
      return Math.max(...(await reader.allItems()).map(({ positionSec }) => positionSec));
    });
  const apart = async () => Math.abs((await storedAt()) - (await secondsOf(view)));
  await expect.poll(apart).toBeLessThan(0.5);

  // The learner goes on elsewhere: the paused video follows.
  const left = 20;
  await page.evaluate(async (positionSec) => {
    const { reader } = (globalThis as unknown as { tessaline: Bridge }).tessaline;
    // The watched video is recognised as the first item with a position above zero, so this must
    // come after its progress was stored.
    const item = (await reader.allItems()).find((each) => each.positionSec > 0);
    const value = { positionSec, durationSec: null, readAt: Date.now(), finishedAt: null };
    await reader.syncApply([{ kind: 'reader_progress', key: item?.key ?? '', value }]);
  }, left);
  // With 0 digits the difference must be under half a second, so 19.6 passes and 19.4 does not.
  await expect.poll(() => secondsOf(view)).toBeCloseTo(left, 0);

  await page.keyboard.press('Escape');
  await row.dblclick();
  await expect.poll(() => secondsOf(view)).toBeGreaterThanOrEqual(Math.floor(left));
  // The film plays on after it is opened again, so a span is accepted: from 20 up to, but not
  // including, 30 seconds.
  expect(await secondsOf(view)).toBeLessThan(left + 10);

  // Else the next Space would press the button again.
  const save = page.getByRole('button', { name: '收藏这句' });
  await save.focus();
  await view.locator('video').click();
  await expect.poll(() => save.evaluate((button) => button.matches(':focus'))).toBe(false);
});

test('the site leads back to its start, and a video that comes after the learner has left does not play on', async () => {
  const { app, page } = await start();
  await page.keyboard.press('Control+n');
  const dialog = page.getByRole('dialog', { name: '添加订阅' });
  await dialog.getByRole('button', { name: 'YouTube', exact: true }).click();
  const view = await app.page('view');
  await view.getByText('Home').waitFor();
  await view.locator('a[href^="/@"]').first().click();
  await view.waitForURL(/@/);
  await page.getByRole('button', { name: '后退' }).click();
  await view.waitForURL(/\.com\/$/);
  // The delay leaves time to press the button for the start page while the video's page is still
  // on its way.
  world.faults.add({ on: '/watch', waitMs: 1000 });
  // The wait begins before the link is entered, so the navigation can't be missed, and it ends
  // once the page has been committed, without waiting for it to load.
  const isThere = view.waitForURL(/watch/, { waitUntil: 'commit' });
  await page.getByRole('textbox', { name: '贴 YouTube 链接' }).fill(`youtu.be/${videos[0]?.id}`);
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: '首页' }).click();
  await isThere;
  // The late video page has arrived by now, so the start page must show again after it.
  await view.getByText('Home').waitFor();
});

test('the view gives way to a dialog, and an advertisement stops the time', async () => {
  const { app, page } = await start();
  const dialog = page.getByRole('dialog', { name: '添加订阅' });
  await page.keyboard.press('Control+n');
  await dialog.getByRole('button', { name: 'YouTube', exact: true }).click();
  const { id = '', adAt = 0 } = videos.find((video) => video.adAt) ?? {};
  // The film starts two seconds before its advertisement, for example at 28 if that comes at 30.
  await page.getByRole('textbox', { name: '贴 YouTube 链接' }).fill(`youtu.be/${id}?t=${adAt - 2}`);
  await page.keyboard.press('Enter');

  // The advertisement goes on for as long as the rest takes.
  const view = await app.page('view');
  await view.locator('video').evaluate((film) => Object.assign(film, { loop: true }));
  await page.getByText('广告', { exact: true }).waitFor();
  const begun = await secondsOf(view);
  await expect.poll(() => secondsOf(view)).toBeGreaterThan(begun + 0.5);
  // Read only once the advertisement is seen to move. The video's time then goes on past two
  // seconds from the start, while the slider must keep this very value.
  const stopped = await shownSeconds(page);
  await expect.poll(() => secondsOf(view)).toBeGreaterThan(begun + 2);
  expect(await shownSeconds(page)).toBe(stopped);

  const middle = async () => {
    const { data, width } = await takeWholePicture(app);
    // Four bytes for each pixel, row by row: in a picture 1000 wide, column 500 of row 200 begins
    // at byte 802000. The first three bytes are its colour, and the fourth is left out.
    const at = (200 * width + 500) * 4;
    return [...data.subarray(at, at + 3)];
  };
  const film = await middle();
  // A black pixel would prove nothing, as the comparison after the dialog opens needs a colour
  // that came from the film.
  expect(film).not.toEqual([0, 0, 0]);
  await page.keyboard.press('Control+n');
  await dialog.waitFor();
  await expect.poll(() => placeOfView(app)).toBeNull();
  // The reported place alone could be gone while the film still covered the dialog, so the picture
  // itself is compared too.
  expect(await middle()).not.toEqual(film);
  await page.keyboard.press('Escape');
  await expect.poll(() => placeOfView(app)).not.toBeNull();
});
