import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import type { Bridge } from '../src/bridge/channels';
import { launchApp } from './support/launchApp';

declare const tessaline: Bridge;

test('the built application starts, takes a file from a second start, and quits', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tessaline-film-'));
  const film = join(folder, 'film.mkv');
  writeFileSync(film, '');
  const app = await launchApp();
  const page = await app.page('app');
  await app.page('service');
  expect(await page.evaluate(() => tessaline.appVersion())).toBe('开发版');

  await page.evaluate(() => {
    tessaline.fs.onOpen((paths) => {
      document.title = paths.join();
    });
  });
  const second = await launchApp({ userData: app.userData, args: [film] });
  expect(await second.exited).toBe(0);
  await vi.waitFor(async () => expect(await page.title()).toBe(film), 10_000);

  expect(await app.close()).toBe(0);
  rmSync(folder, { recursive: true });
}, 60_000);
