/*
 * Runs the built application against a local update server whose content is one temporary folder.
 * Publishing writes a numbered bundle into that folder while the server runs, so a test makes a
 * release by publishing and then asking the page to check. The server and the first bundle must
 * exist before the launch, because the server's address and the public half of the key reach the
 * application through its environment.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createUpdateServer, type UpdateServer } from '../fixtures/updates/createUpdateServer';
import { publishInterface } from '../tools/release/publish';
import { passingKey } from '../tools/release/releaseKey';
import { BUILT, copyBuilt } from './support/copyBuilt';
import { launchApp, type RunningApp } from './support/launchApp';

const key = passingKey();
const folder = mkdtempSync(join(tmpdir(), 'updates-'));
let server: UpdateServer;
let app: RunningApp;

/** The built pages, with something more in their head. */
function publish(seq: number, label: string, head: string) {
  const pages = join(folder, label);
  copyBuilt('/renderer', pages);
  const entry = join(pages, 'ui/index.html');
  // Only the first literal <head> is replaced, so the addition comes before everything else in the
  // head. Without that exact tag the page would stay as built.
  writeFileSync(entry, readFileSync(entry, 'utf8').replace('<head>', `<head>${head}`));
  const host = join(BUILT, 'main');
  publishInterface({ feed: folder, pages, host, platform: process.platform, seq, label }, key);
}

beforeAll(async () => {
  server = await createUpdateServer(folder);
  publish(1, 'first', '<meta name="release" content="first">');
  const deployment = join(folder, 'deployment.json');
  writeFileSync(deployment, JSON.stringify({ updatePublicKey: key.publicKey }));
  app = await launchApp({
    env: {
      TESSALINE_DEPLOYMENT: deployment,
      TESSALINE_DEV_SKIP_LOGIN: '1',
      TESSALINE_HOT_UI_URL: `${server.url}/desktop/ui/`,
      TESSALINE_HOT_UI_APPLY: 'now',
    },
  });
});

// The optional calls cover a setup that failed before either was assigned, so the folder is still
// removed.
afterAll(async () => {
  await app?.close();
  await server?.close();
  rmSync(folder, { recursive: true, force: true });
});

test('takes a new interface, and goes back to it when the next one shows only its error', async () => {
  const page = await app.page('app');
  const sidebar = page.locator('nav').first();
  await page.waitForSelector('meta[name=release][content=first]', { state: 'attached' });
  await sidebar.waitFor();
  const state = () => JSON.parse(readFileSync(join(app.userData, 'hot-ui/state.json'), 'utf8'));
  await expect.poll(state).toMatchObject({ active: { seq: 1 }, trial: null });

  // Only nav fails; other elements go through the saved function, called with the document as its
  // receiver because the native method needs it.
  const breaksTheSidebar = `const create = document.createElement;
    document.createElement = function (name, ...options) {
      if (name === 'nav') throw new Error('broken release');
      return create.call(this, name, ...options);
    };`;
  publish(2, 'second', `<script>${breaksTheSidebar}</script>`);
  await page.evaluate('tessaline.checkUpdate()');
  await page.waitForSelector('[data-error-screen]');
  // The second bundle is copied from the build without this tag, so finding it again shows that
  // the first one is back.
  await page.waitForSelector('meta[name=release][content=first]', { state: 'attached' });
  await sidebar.waitFor();
  expect(state()).toMatchObject({ active: { seq: 1 }, trial: null, bad: [2] });
  expect(app.log()).toContain('界面 second 没起来（页面是空的），退回上一版');
});
