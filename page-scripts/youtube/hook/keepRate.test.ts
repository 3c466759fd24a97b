/*
 * Runs the rate keeper in a real browser page, since it depends on `ratechange` events. The fake
 * player remembers its own rate apart from the video's, which is how the keeper tells the viewer's
 * choice from the site's. The steps of the test build on each other, so their order matters.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../fixtures/browser';

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    '<!doctype html><div id="movie_player"><video></video></div>',
    `import { createRateKeeper } from './page-scripts/youtube/hook/keepRate';
    const player = document.getElementById('movie_player');
    const video = player.querySelector('video');
    let rate = 1;
    player.getPlaybackRate = () => rate;
    player.setPlaybackRate = (next) => { rate = next; video.playbackRate = next; };
    Object.assign(globalThis, { player, video, setRate: createRateKeeper() });`,
  );
});
afterAll(() => browser?.close());

test('keeps the rate against the site, but not against the viewer', async () => {
  const rateAfter = (code: string) =>
    browser.page.evaluate(
      `${code}; new Promise((done) => setTimeout(() => done(video.playbackRate), 50))`,
    );
  expect(await rateAfter('setRate(1.5)')).toBe(1.5);
  // Five corrections fill the limit within its time window, so the sixth change below stands.
  for (let time = 0; time < 5; time++) expect(await rateAfter('video.playbackRate = 1')).toBe(1.5);
  // The other side insists.
  expect(await rateAfter('video.playbackRate = 1')).toBe(1);
  // Setting a rate also empties the list of corrections.
  await rateAfter('setRate(1.5)');
  // Player and video now agree on 2, so the keeper gives up its wish and the later 1 stays.
  expect(await rateAfter('player.setPlaybackRate(2)')).toBe(2);
  expect(await rateAfter('video.playbackRate = 1')).toBe(1);
});
