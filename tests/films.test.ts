/*
 * Plays a film that is cut off in the middle of the file, and checks that stopping there is not
 * taken for its end. The film is then made whole on the disk, and playing has to go on past the
 * break.
 */
import { mkdtempSync, readFileSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { dropFiles, makeFilm } from './support/film';
import { openApp } from './support/openApp';

test('films are what they are: one counts from its beginning, and one that broke off is no watched one', async ({
  onTestFinished,
}) => {
  const folder = mkdtempSync(join(tmpdir(), 'tessaline-films-'));
  onTestFinished(() => rmSync(folder, { recursive: true, force: true, maxRetries: 20 }));
  const [first, second] = [join(folder, 'Harbour 1.mkv'), join(folder, 'Harbour 2.mkv')];
  // The timestamps of this film begin at 3 seconds. The length shown must still be about 40, not
  // 43.
  makeFilm(first, { beginsAt: 3 });
  makeFilm(second, { seconds: 1 });
  const whole = readFileSync(first);
  // A quarter of the bytes is roughly 10 of the 40 seconds. This is why the skip to 8 still lands
  // in what is there, and why the break is expected between 5 and 15.
  truncateSync(first, Math.floor(whole.length / 4));

  const { page } = await openApp();
  // Somebody skips ahead while it still loads.
  await page.evaluate(() => {
    function skipAhead({ target }: Event) {
      if (target instanceof HTMLVideoElement) target.currentTime = 8;
    }
    // Media events do not bubble, so a listener on the window hears them only while capturing.
    addEventListener('loadedmetadata', skipAhead, { capture: true, once: true });
  });
  await dropFiles(page, [first, second]);
  await page.getByRole('button', { name: '开始看' }).click();
  await page.getByText('这个文件不完整，后面的部分放不了').waitFor();
  const film = await page.evaluate(() => {
    const { currentTime = 0, duration, ended } = document.querySelector('video') ?? {};
    return { currentTime, duration, ended };
  });
  expect(film).toMatchObject({ duration: expect.closeTo(40, 0), ended: false });
  expect(film.currentTime).toBeGreaterThan(5);
  expect(film.currentTime).toBeLessThan(15);
  // It was still being copied, and is whole now.
  writeFileSync(first, whole);
  await page.keyboard.press('Space');
  // More than a second past the break proves that new data was read, not just that the player
  // moved a little.
  await page.waitForFunction(
    (brokeOffAt) => (document.querySelector('video')?.currentTime ?? 0) > brokeOffAt + 1,
    film.currentTime,
  );
  await page.keyboard.press('Escape');
  await page
    .getByText(/1 分 · 看到 0:/)
    .first()
    .waitFor();
  expect(await page.getByText('看完了').count()).toBe(0);
});
