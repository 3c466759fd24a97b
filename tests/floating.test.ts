// What of a study is seen while another application is in front.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import type { RunningApp } from './support/launchApp';
import { openApp, SAMPLE_FILM } from './support/openApp';
import { settled } from './support/settled';

/**
 * Gives the first argument of the newest recorded call with exactly this name, or undefined while
 * there is none. The record lags behind the application, so most callers poll this instead of
 * reading it once.
 */
const lastCall = async (app: RunningApp, name: string) =>
  (await app.control('calls')).findLast(({ call }) => call === name)?.args[0];

test('the line floats over other applications, and the small player commands the study', async () => {
  // Both starts of the application use this one folder. The dragged place can survive the restart
  // only because of that.
  const userData = mkdtempSync(join(tmpdir(), 'tessaline-floating-'));
  onTestFinished(() => rmSync(userData, { recursive: true, force: true, maxRetries: 20 }));
  const start = async () => {
    const { app, page } = await openApp({ userData, env: { TESSALINE_MINI: '1', ...SAMPLE_FILM } });
    await page.getByRole('button', { name: '夕方の港', exact: true }).click();
    // The label depends on how far the study has come. The second start works on the same data and
    // may find another label than the first, so the pattern takes all three.
    await page.getByRole('button', { name: /^(开始看|接着看|重看)/ }).click();
    // It plays on, however long the rest takes.
    await page.locator('video').evaluate((film) => Object.assign(film, { loop: true }));
    return { app, page };
  };
  const { app, page } = await start();

  const mini = await app.page('tessaline-mini');
  await mini.getByText('夕方の港').waitFor();
  await app.control('clickTray');
  await expect.poll(() => lastCall(app, 'window(tessaline-mini).setVisible')).toBe(true);
  await mini.getByRole('button', { name: '暂停' }).click();
  await expect.poll(() => page.evaluate(() => document.querySelector('video')?.paused)).toBe(true);

  await page.getByRole('button', { name: '开全局字幕' }).click();
  const floating = await app.page('tessaline-global');
  const placeOf = () => lastCall(app, 'window(tessaline-global).setBounds') as Promise<DOMRect>;
  const bottomOf = ({ y, height }: DOMRect) => y + height;
  await floating.getByRole('toolbar').waitFor();
  // This place, taken before anything is opened or dragged, is what the later height, bottom edge
  // and x are measured against.
  const usual = await settled(placeOf);
  // Whatever lies below gets the mouse, but where the pointer is over the line.
  const isSeenThrough = () => lastCall(app, 'window(tessaline-global).setIgnoreMouseEvents');
  const word = await floating.locator('[data-block]').first().boundingBox();
  expect(await isSeenThrough()).toBe(true);
  const { x: wordX = 0, y: wordY = 0 } = word ?? {};
  // The word's box counts from the corner of its own window, but the pointer is set on the screen,
  // so the window's place is added. With the window at 100, 600 and the word at 40, 20, the
  // pointer goes to 145, 625, five pixels inside the word.
  await app.control('setPointer', { x: usual.x + wordX + 5, y: usual.y + wordY + 5 });
  await expect.poll(isSeenThrough, { timeout: 10_000 }).toBe(false);
  // Now it hears the mouse itself.
  await floating.mouse.move(0, 0);
  // The corner of the window lies off the word, so the mouse goes through to what is below again.
  await expect.poll(isSeenThrough, { timeout: 10_000 }).toBe(true);
  await floating.locator('[data-block]').first().click();
  await floating.getByRole('dialog').waitFor();
  await expect.poll(async () => (await placeOf()).height).toBeGreaterThan(usual.height + 100);
  // The window must grow upwards. If y is 600 and the height 120, the bottom is 720, and a height
  // of 420 then needs a y of 300.
  expect(bottomOf(await placeOf())).toBe(bottomOf(usual));

  // It is dragged away, and found there after a restart.
  await floating.getByRole('button', { name: '拖动字幕' }).hover();
  await floating.mouse.down();
  await floating.mouse.move(0, 0);
  await floating.mouse.up();
  await expect.poll(async () => (await placeOf()).x).not.toBe(usual.x);
  const left = (await placeOf()).x;
  const stored = () => page.evaluate('tessaline.reader.setting("desktop")');
  // The new place has to be in the stored settings before the page reloads and the application
  // closes, or the second run could start without it.
  await expect.poll(stored).toMatchObject({ float: { globalPos: { 1: { x: left } } } });
  await page.reload();
  await (await app.page('tessaline-mini')).getByText('现在没在学').waitFor();
  await app.close();

  const again = await start();
  await again.page.getByRole('button', { name: '开全局字幕' }).click();
  await again.app.page('tessaline-global');
  await expect
    .poll(() => lastCall(again.app, 'window(tessaline-global).setBounds'))
    .toMatchObject({ x: left });
});
