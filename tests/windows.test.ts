/*
 * Starts the app with its platform set to win32 and checks the menu that Alt opens, the strip at
 * the top right that page controls must leave free, and the page's visibility. All steps share one
 * window, so their order counts: minimizing comes last, because the page is hidden afterwards.
 */
import { expect, test } from 'vitest';
import { openApp } from './support/openApp';

test('on Windows Alt opens the menu, and nothing lies under the window buttons', async () => {
  const { app, page } = await openApp({
    env: {
      TESSALINE_PLATFORM: 'win32',
      TESSALINE_START: 'reader',
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=en-US',
    },
  });
  await page.getByRole('navigation').first().waitFor();

  await page.keyboard.press('Alt');
  await expect
    .poll(async () => (await app.control('calls')).findLast(({ call }) => call === 'menu.popup'))
    .toMatchObject({ args: [{ x: 12, y: 46 }, expect.arrayContaining(['Settings…'])] });

  const leastRoom = () =>
    page.evaluate(() => {
      // Only controls that have a width and begin in the top 52 pixels count. One that ends at
      // 1000 in a window 1200 wide leaves 200, more than the 138 asked for below.
      const ends = [...document.querySelectorAll('button, input')]
        .map((control) => control.getBoundingClientRect())
        .filter(({ width, top }) => width > 0 && top < 52)
        .map(({ right }) => innerWidth - right);
      return Math.min(...ends);
    });
  await expect.poll(leastRoom).toBeGreaterThanOrEqual(138);
  await app.control('clickMenuItem', 'settings');
  await page.getByRole('complementary', { name: 'Settings' }).waitFor();
  await expect.poll(leastRoom).toBeGreaterThanOrEqual(138);

  // What counts or rests while nobody looks asks the page.
  const visibility = () => page.evaluate(() => document.visibilityState);
  expect(await visibility()).toBe('visible');
  await app.control('clickMenuItem', 'Minimize');
  await expect.poll(visibility, { timeout: 5000 }).toBe('hidden');
});
