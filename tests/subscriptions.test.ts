/*
 * Checks that two installations signed in to one account come to share subscriptions, positions
 * and folders through the sync services. A small web world serves the feeds, and the services hold
 * the plan's limit and the synced items, which the test reads directly. The first installation
 * makes changes and the test waits until they are in the cloud; then the second one signs in and
 * must show the same. A last change checks that waking the machine fetches news too.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServices, type Services } from '../fixtures/services';
import { createWorld, type World, xml } from '../fixtures/world';
import type { Bridge } from '../src/bridge/channels';
import { launchApp } from './support/launchApp';

declare const tessaline: Bridge;

const user = { email: 'anna@example.com', password: 'password' };
const folder = mkdtempSync(join(tmpdir(), 'tessaline-subscriptions-'));

/**
 * A feed titled after its path, with two episodes. The guid matters: the test later addresses the
 * first episode as the subscription's key followed by #1.
 */
const show = (name: string) => `<rss version="2.0"><channel><title>${name}</title>
  <language>ja</language>
  <item><guid>1</guid><title>第一話</title><enclosure url="https://cdn.example/1.mp3"/></item>
  <item><guid>2</guid><title>第二話</title><enclosure url="https://cdn.example/2.mp3"/></item>
</channel></rss>`;

let services: Services;
let world: World;
beforeAll(async () => {
  services = await createServices();
  services.users.add(user);
  services.policy.sourcesLimit = 2;
  writeFileSync(join(folder, 'services.json'), JSON.stringify(services.deployment));
  // The path without its slash becomes the title, so a request for /morning is answered by a show
  // called morning.
  world = await createWorld({
    sites: { 'feeds.example': ({ path }) => xml(show(path.slice(1))) },
  });
});
afterAll(async () => {
  await services.close();
  await world.close();
  rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
});

/** An installation of its own, signed in. */
async function install(name: string) {
  // Both starts use the same folder, so the second one opens what signing in left there. Each
  // installation's name gives it a folder apart from the other's.
  const start = () =>
    launchApp({
      userData: join(folder, name),
      env: {
        ...world.env,
        TESSALINE_NO_RELAUNCH: '1',
        TESSALINE_DEPLOYMENT: join(folder, 'services.json'),
      },
    });
  const first = await start();
  await first.page('service');
  const request = { type: 'ACCOUNT_SIGN_IN', ...user };
  // The application ends, to open the account's data.
  await (await first.page('app'))
    .evaluate((request) => browser.runtime.sendMessage(request), request)
    .catch(() => undefined);
  // The next start opens the same folder, so the first process has to be gone by then.
  await first.exited;
  const app = await start();
  await app.page('service');
  return { app, page: await app.page('app') };
}

const subscribe = (page: Page, address: string) =>
  page.evaluate((address) => tessaline.reader.subscribe(address), address);

/**
 * Reduces the reader's state to what two installations can agree on. Reading times shrink to a yes
 * or no, and sorting compares the rows as text, which puts 第一話 before 第二話 whatever order the store
 * returns.
 */
const look = (page: Page) =>
  page.evaluate(async () => ({
    sources: (await tessaline.reader.sources()).map(({ title, unread }) => [title, unread]),
    items: (await tessaline.reader.allItems())
      .map(({ title, positionSec, readAt }) => [title, positionSec, readAt !== null])
      .sort(),
    folders: await tessaline.reader.setting('folders'),
  }));

test('subscriptions, what was heard and read, and folders reach a second installation', async () => {
  const one = await install('one');
  const key = await subscribe(one.page, 'https://feeds.example/morning');
  await subscribe(one.page, 'https://feeds.example/secret?token=s3cret');
  // The account's limit comes a moment after the start.
  const tryThird = async () => {
    const third = await subscribe(one.page, 'https://feeds.example/third');
    await one.page.evaluate((key) => tessaline.reader.unsubscribe(key), third);
  };
  await expect.poll(() => tryThird().catch(String)).toContain('sources-full:2');
  // With a larger plan there is room at once.
  services.policy.sourcesLimit = 3;
  await expect.poll(() => tryThird().catch(String)).toBeUndefined();
  await one.page.evaluate(async (key) => {
    await tessaline.reader.savePosition(`${key}#1`, 40, 100);
    await tessaline.reader.saveSetting('folders', { news: [key] });
  }, key);
  const cloud = () => JSON.stringify(services.items.of(user.email));
  await expect.poll(cloud).toContain('"positionSec":40');
  await expect.poll(cloud).toContain('news');
  // Checked after both polls, when the upload is known to have happened; before that, a missing
  // token would prove nothing. The whole cloud is searched as one string, so it doesn't matter
  // which field might hold it.
  expect(cloud()).not.toContain('s3cret');
  expect(one.app.log()).not.toContain('s3cret');

  const two = await install('two');
  // One of the two episodes was heard, which leaves 1 unread. The subscription with the token in
  // its address is absent here, in keeping with the cloud check above.
  await expect
    .poll(() => look(two.page))
    .toEqual({
      sources: [['morning', 1]],
      items: [
        ['第一話', 40, true],
        ['第二話', 0, false],
      ],
      folders: { news: [key] },
    });

  // Long before its next regular sync: whoever opens the lid goes on where they were elsewhere.
  await one.page.evaluate(async (key) => {
    await tessaline.reader.savePosition(`${key}#1`, 70, 100);
    await browser.runtime.sendMessage({ type: 'SYNC_NOW' });
  }, key);
  // The first installation has already sent position 70. This plays the system's wake-up event to
  // the second one, which should then fetch it.
  await two.app.control('emit', 'powerMonitor', 'resume');
  await expect.poll(async () => (await look(two.page)).items[0]?.[1]).toBe(70);
  expect([await two.app.close(), await one.app.close()]).toEqual([0, 0]);
});
