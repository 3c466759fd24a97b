/*
 * Sends a system event into the running application, and follows a call from the page out to the
 * system, through the bridge that the page sees.
 */
import { expect, test } from 'vitest';
import type { Bridge } from '../src/bridge/channels';
import { launchApp } from './support/launchApp';

declare const tessaline: Bridge;

test('the application hears the system and turns to it, and quits cleanly', async () => {
  const app = await launchApp();
  const page = await app.page('app');
  await app.page('service');
  expect(await page.evaluate(() => tessaline.appVersion())).toBe('开发版');

  const link = 'podcast://example.com/feed';
  // Kept as a promise and not awaited here: it resolves only once the link is sent, so awaiting it
  // now would hang.
  const opened = page.evaluate(
    () => new Promise<string>((resolve) => void tessaline.onOpenFeed(resolve)),
  );
  await page.evaluate('0'); // the listener stands
  await app.control('emit', 'app', 'open-url', link);
  expect(await opened).toBe(link);

  const address = 'https://example.com/';
  await page.evaluate((url) => tessaline.openPage(url), address);
  await expect
    .poll(() => app.control('calls'))
    .toContainEqual({ call: 'shell.openExternal', args: [address] });
  expect(await app.close()).toBe(0);
});
