/*
 * Changes subtitle settings beside a stopped film and checks that the studied line and the picture
 * follow at once, then that restoring the defaults brings them back. The film stays paused
 * throughout, so the same line can be watched while the settings change. After that it drags the
 * floating subtitles far outside the window and leaves the film, to check where the card and the
 * keyboard focus end up. The steps build on each other, so their order matters.
 */
import { expect, test } from 'vitest';
import { stopFilm } from './support/film';
import { openApp, SAMPLE_FILM } from './support/openApp';

test('what is set for subtitles shows in the studied line at once', async () => {
  const { page } = await openApp({ env: SAMPLE_FILM });
  await page.getByRole('button', { name: '夕方の港', exact: true }).click();
  await page.getByRole('button', { name: '开始看' }).click();
  const line = page.getByRole('main').getByRole('region', { name: '当前字幕' });
  await line.waitFor();
  await stopFilm(page, 7);
  const written = line.getByText('夕日', { exact: true });
  await written.waitFor();

  await page.keyboard.press('Control+,');
  const settings = page.getByRole('complementary', { name: '设置' });
  // Pressed by key and not clicked, because a click would hand Space back to the player and the
  // switches below are worked with Space.
  await settings.getByRole('button', { name: '字幕', exact: true }).press('Enter');
  // After a click Space belongs to the player, until somebody goes through the page with Tab.
  await page.keyboard.press('Tab');
  await settings.getByRole('switch', { name: '显示第二行的汉字和英文' }).press('Space');
  await written.waitFor({ state: 'detached' });
  // Had Space also reached the player, the film would be running now.
  expect(await page.evaluate(() => document.querySelector('video')?.paused)).toBe(true);
  // End moves a slider to its maximum, hence the 100% expected in the line's own style.
  await settings.getByRole('slider', { name: '译文亮度' }).press('End');
  await expect
    .poll(() => line.evaluate((area) => area.style.getPropertyValue('--cb-tone-second')))
    .toContain('100%');
  await settings.getByRole('switch', { name: '视频遮挡条' }).press('Space');
  await page.locator('kiv-video-mask').waitFor();

  await settings.getByRole('button', { name: '恢复默认' }).press('Enter');
  await written.waitFor();
  await expect.poll(() => page.locator('kiv-video-mask').count()).toBe(0);

  // The line over the picture can't be dragged out of it: nobody could bring it back.
  await page.keyboard.press('Escape');
  await page.keyboard.press('u');
  const tools = page.getByRole('toolbar', { name: '悬浮字幕工具' });
  await tools.getByRole('button', { name: '拖动字幕' }).hover();
  await page.mouse.down();
  // Far past the upper right of the window, so the card should come to rest in the film's upper
  // right corner.
  await page.mouse.move(5000, -5000, { steps: 2 });
  await page.mouse.up();
  // Gives how far the card's right and top edges lie from the film's. A card at x 700, 200 wide,
  // on a film at x 100, 800 wide, gives 900 - 900 = 0. While either has no box the answer is null
  // and the poll goes on.
  const corner = async () => {
    const [card, film] = [tools.locator('..'), page.locator('video')];
    const [box, picture] = [await card.boundingBox(), await film.boundingBox()];
    if (!box || !picture) return null;
    const right = box.x + box.width - picture.x - picture.width;
    return [right, box.y - picture.y].map(Math.round);
  };
  await expect.poll(corner).toEqual([0, 0]);

  // After the film the keyboard goes on in the page beneath, not before the sidebar.
  await page.getByRole('button', { name: '回到列表' }).press('Enter');
  await page.getByRole('button', { name: '换字幕' }).waitFor();
  // Tab moves on from wherever the focus is, so landing on 返回 shows that leaving the film put it
  // inside the page and not back at the start of the document.
  await page.keyboard.press('Tab');
  expect(await page.locator(':focus').getAttribute('aria-label')).toBe('返回');
});
