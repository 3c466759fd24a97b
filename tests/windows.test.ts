import { expect, onTestFinished, test } from 'vitest';
import { launchApp } from './support/launchApp';

test('on Windows Alt opens the menu, and nothing lies under the window buttons', async () => {
  const app = await launchApp({
    env: {
      TESSALINE_PLATFORM: 'win32',
      TESSALINE_DEV_SKIP_LOGIN: '1',
      TESSALINE_START: 'reader',
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=en-US',
    },
  });
  onTestFinished(async () => void (await app.close()));
  const page = await app.page('app');
  await page.getByRole('navigation').first().waitFor();

  await page.keyboard.press('Alt');
  await expect
    .poll(async () => (await app.control('calls')).findLast(({ call }) => call === 'menu.popup'))
    .toMatchObject({ args: [{ x: 12, y: 46 }, expect.arrayContaining(['Settings…'])] });

  const leastRoom = () =>
    page.evaluate(() => {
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
});
