// Tries what people install, as they do: `npm run package:trial`. Two versions are packed, and only
// the second has accounts. The first is unpacked and used, cut off in the middle of its update,
// updated, signed in, and then given new pages, while the learner's film and word stay. Servers are
// played on this machine.
import assert from 'node:assert/strict';
import { execFileSync, spawnSync } from 'node:child_process';
import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  readlinkSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { createUpdateServer } from '../../fixtures/updates/createUpdateServer';
import type { UpdateState } from '../../src/bridge/channels/app';
import type { Deployment } from '../../src/settings/serversAndAddresses';
import { launchApp } from '../../tests/support/launchApp';
import { startLocalServices, writeDeployment } from '../localServices';
import { publishArchive, publishInterface } from '../release/publish';
import { passingKey } from '../release/releaseKey';
import { installed, until } from './installed';

const OLD = '1.0.0';
const NEW = '1.1.0';
const USER = { email: 'anna@example.com', password: 'password' };
/** How often the application asks itself whether anybody uses it, and a little more. */
const IDLE_POLL_MS = 65_000;
const patient = { timeout: 60_000 };

const project = fileURLToPath(new URL('../..', import.meta.url));
const folder = mkdtempSync(join(tmpdir(), 'tessaline 試し '));
const apps = join(folder, 'アプリ');
const feed = join(folder, 'feed');
const link = join(apps, 'Tessaline/app');

const key = passingKey();
const services = await startLocalServices();
services.users.add(USER);
const updates = await createUpdateServer(feed);
const ownUpdates = { updateUrl: updates.url, updatePublicKey: key.publicKey };

/** Answers the archive. */
function pack(version: string, servers: Partial<Deployment>): string {
  const deployment = writeDeployment(folder, version, { ...servers, ...ownUpdates });
  const { status } = spawnSync(
    process.execPath,
    [...process.execArgv, 'tools/package.ts', '--version', version, '--output', folder],
    { cwd: project, env: { ...process.env, TESSALINE_DEPLOYMENT: deployment }, stdio: 'inherit' },
  );
  assert.equal(status, 0, `${version} could not be packed`);
  return join(folder, `Tessaline-${version}.tar.gz`);
}

const app = installed(link, join(folder, 'config'));

/** Opens it, or waits for the start that it makes by itself after `since`. */
async function open(since?: number): Promise<Page> {
  const from = since ?? Date.now();
  if (since === undefined) app.start();
  await app.page('/background/', from);
  return app.page('/ui/', from);
}

const ask = (page: Page, request: object) =>
  page.evaluate(`browser.runtime.sendMessage(${JSON.stringify(request)})`);

const version = (page: Page) => page.evaluate('tessaline.appVersion()');

/** Asks for updates, and waits for one of these answers. */
const check = (page: Page, ...kinds: UpdateState['kind'][]): Promise<UpdateState> =>
  page.evaluate(`new Promise((resolve) => {
    tessaline.onUpdateState((state) => ${JSON.stringify(kinds)}.includes(state.kind) && resolve(state));
    tessaline.checkUpdate();
  })`);

/** The plug is pulled as soon as a file with such a name is asked for. */
function cutOffAt(name: RegExp): Promise<void> {
  return new Promise((resolve, reject) => {
    setTimeout(reject, 60_000, new Error(`Nobody has asked for ${name}`)).unref();
    updates.tamper = (path) => {
      if (!name.test(path)) return undefined;
      updates.tamper = undefined;
      app.kill().then(resolve, reject);
      return 'cut';
    };
  });
}

/** Opens the card of a word in the line that is heard, and answers the word. */
async function keepWord(page: Page): Promise<string> {
  const word = page.locator('button[data-block]').first();
  await word.waitFor(patient);
  await page.keyboard.press(' ');
  await word.click(patient);
  const card = page.getByRole('dialog', { name: /^查词：/ });
  await card.getByRole('button', { name: '收藏这个词', exact: true }).click(patient);
  await card.getByRole('button', { name: '已收藏这个词' }).waitFor(patient);
  return (await card.getAttribute('aria-label'))?.replace('查词：', '') ?? '';
}

/** The film and the word that the learner has left there. */
async function findEverything(page: Page, word: string) {
  const open = (name: string) =>
    page.getByRole('navigation').getByRole('button', { name }).first().click(patient);
  await open('收藏');
  await page.getByText(/^单词/).first().click(patient);
  await page.getByText(word, { exact: true }).first().waitFor(patient);
  await open('本地');
  await page.getByRole('button', { name: '夕方の港', exact: true }).first().waitFor(patient);
}

const tell = (line: string) => console.log(`✓ ${line}`);

async function tryEverything() {
  const next = pack(NEW, services.deployment);
  mkdirSync(apps);
  execFileSync('tar', ['-xzf', pack(OLD, {}), '-C', apps]);

  let page = await open();
  await page.getByRole('button', { name: '开始', exact: true }).click(patient);
  cpSync(join(project, 'fixtures/films/夕方の港'), join(folder, '映画'), { recursive: true });
  app.start(join(folder, '映画', '夕方の港.webm'));
  const word = await keepWord(page);
  tell('started without an account, took a film from the command line, read it and kept a word');

  // The application looks by itself soon after each start.
  const cut = cutOffAt(/\.tar\.gz$/);
  await publishArchive({ feed, archive: next, version: NEW }, key);
  check(page, 'ready').catch(() => undefined);
  await cut;
  page = await open();
  assert.equal(await version(page), OLD);
  tell('cut off in the middle of an update, it starts as it was');

  assert.equal((await check(page, 'ready', 'failed')).kind, 'ready');
  const installedAt = Date.now();
  await page.evaluate('tessaline.installUpdate()');
  page = await open(installedAt);
  assert.equal(await version(page), NEW);
  assert.equal(readlinkSync(link), `app-${NEW}`);
  await page.getByRole('button', { name: '登录 / 注册', exact: true }).waitFor(patient);
  tell('updated and restarted by itself: now it wants an account');

  await ask(page, { type: 'ACCOUNT_SIGN_IN', ...USER });
  await findEverything(page, word);
  const mergedAt = Date.now();
  // The account's data open with a restart, maybe before this is answered.
  await ask(page, { type: 'SYNC_DECIDE', choice: 'merge' }).catch(() => undefined);
  page = await open(mergedAt);
  await findEverything(page, word);
  await until('the word in the account', () =>
    JSON.stringify(services.items.of(USER.email)).includes(word),
  );
  await until('the end of the old version', () => !existsSync(join(apps, `Tessaline/app-${OLD}`)));
  tell('signed in and merged, with the film and the word');

  const pages = join(folder, 'pages');
  cpSync(join(link, 'resources/app/dist/renderer'), pages, { recursive: true });
  const index = join(pages, 'ui/index.html');
  writeFileSync(index, readFileSync(index, 'utf8').replace('<html', '<html data-trial="new"'));
  const host = join(link, 'resources/app/dist/main');
  publishInterface({ feed, pages, host, platform: process.platform, seq: 1, label: 'autumn' }, key);
  const cutAgain = cutOffAt(/\/blobs\//);
  await page.evaluate('tessaline.checkUpdate()');
  await cutAgain;
  page = await open();
  assert.equal(await version(page), NEW);
  tell('cut off in the middle of new pages, it shows its own');

  await app.quit();
  const watched = await launchApp({
    entry: join(host, 'index.js'),
    userData: join(folder, 'config/Tessaline'),
    env: { XDG_CONFIG_HOME: join(folder, 'config'), XDG_DATA_HOME: join(folder, 'config/data') },
  });
  page = await watched.page('app');
  await page.evaluate('tessaline.checkUpdate()');
  const state = join(folder, 'config/Tessaline/hot-ui/state.json');
  await until(
    'the new pages',
    () => existsSync(state) && readFileSync(state, 'utf8').includes('"staged":{'),
  );
  await watched.control('focusWindow', 'Tessaline');
  await delay(IDLE_POLL_MS);
  assert.equal(await version(page), NEW);
  await watched.control('clickMenuItem', '最小化');
  const isNew = async () => (await version(page).catch(() => '')) === `${NEW} · autumn`;
  await until('the new pages to be shown', isNew);
  // The page is on its way to them.
  const isShown = () => page.evaluate('document.documentElement.dataset.trial === "new"');
  await until('them', () => isShown().catch(() => false));
  tell('new pages wait while the window is used, and are shown when it is put away');
  await watched.close();

  page = await open();
  assert.equal(await version(page), `${NEW} · autumn`);
  await findEverything(page, word);
  tell('they stay for the next start, with the film and the word');
}

try {
  await tryEverything();
} finally {
  await app.kill();
  await updates.close();
  await services.close();
  if (process.env.KEEP_TRIAL) console.log(folder);
  else rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
}
process.exit();
