/*
 * Takes one account through signing in, syncing, signing out and being deleted, against services
 * that run inside the test. Signing in, signing out and deleting each end the application, so the
 * test starts it four times and waits for each exit before the next start. What carries over lies
 * in the shared user data folder and in the services. Requests go from the app page as runtime
 * messages, and the results are read from the answers, the page's storage and the services' own
 * records.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServices, type Services } from '../fixtures/services';
import { launchApp } from './support/launchApp';

const user = { email: 'anna@example.com', password: 'password' };
const userData = mkdtempSync(join(tmpdir(), 'tessaline-account-'));

let services: Services;
beforeAll(async () => {
  services = await createServices();
  services.users.add(user);
  // The deployment is known once the services run, and start() hands the application the path of
  // this file, so it has to be written before the first start.
  writeFileSync(join(userData, 'services.json'), JSON.stringify(services.deployment));
});
afterAll(async () => {
  await services.close();
  rmSync(userData, { recursive: true, force: true, maxRetries: 20 });
});

/** Switching accounts only ends the application. */
async function start() {
  const env = { TESSALINE_NO_RELAUNCH: '1', TESSALINE_DEPLOYMENT: join(userData, 'services.json') };
  const app = await launchApp({ userData, env });
  // Waiting for the service page first keeps a test's first message from going out while that page
  // is still coming up.
  await app.page('service');
  return { app, page: await app.page('app') };
}

const ask = (page: Page, type: string, fields = {}) =>
  page.evaluate((request) => browser.runtime.sendMessage(request), { type, ...fields });
/** The application ends before, or after, it has answered. */
const askLast = (page: Page, type: string, fields = {}) =>
  ask(page, type, fields).catch(() => undefined);
/**
 * Storage leaves out a key that was not set, so with no words saved this gives {} and not { saved:
 * [] }.
 */
const saved = (page: Page) => page.evaluate(() => browser.storage.local.get('saved'));

test('an account opens, syncs, closes and ends across restarts', async () => {
  const first = await start();
  await askLast(first.page, 'ACCOUNT_SIGN_IN', user);
  expect(await first.app.exited).toBe(0);

  const second = await start();
  const { page } = second;
  expect(await ask(page, 'ACCOUNT_STATUS')).toEqual({ state: 'signed-in', email: user.email });
  // Made once and compared as a whole on the server and after the last start, so savedAt has to
  // survive both ways unchanged.
  const word = { id: '猫|ねこ', lemma: '猫', savedAt: new Date().toISOString() };
  await page.evaluate((word) => browser.storage.local.set({ saved: [word] }), word);
  // No sync has been asked for yet: the word has to reach the server by itself, hence the polling.
  await expect
    .poll(() => services.items.of(user.email).map(({ value }) => value))
    .toContainEqual(word);
  expect(await ask(page, 'SYNC_NOW')).toMatchObject({ state: 'ok' });
  await askLast(page, 'ACCOUNT_SIGN_OUT');
  await second.app.exited;

  const third = await start();
  expect(await ask(third.page, 'ACCOUNT_STATUS')).toEqual({ state: 'signed-out', email: null });
  expect(await saved(third.page)).toEqual({});
  await askLast(third.page, 'ACCOUNT_SIGN_IN', user);
  await third.app.exited;

  const fourth = await start();
  // Read once, without polling: the word has to be back by the time the app page can be used.
  expect(await saved(fourth.page)).toEqual({ saved: [word] });
  await askLast(fourth.page, 'ACCOUNT_DELETE', { email: user.email });
  await fourth.app.exited;
  expect(services.users.find(user.email)).toBeUndefined();
});
