/*
 * Starts the real application and checks what its host process does for the pages: passing
 * messages, handing over files and links, serving media, keeping windows in bounds and storing
 * data at the end. The first tests share one running application, which the quitting test closes
 * and starts again, so their order matters. The later ones damage a store or block the data
 * folder, each in a folder of its own, and check the message, whether the application goes on, and
 * that a damaged file keeps its bytes.
 */
import {
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  statSync,
  truncateSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEV_USER } from '../main/account/devLogin';
import { openKvStore } from '../main/data/kv';
import { openReaderStore } from '../main/readerStore';
import type { Bridge } from '../src/bridge/channels';
import { launchApp, type RunningApp } from './support/launchApp';
import { openApp } from './support/openApp';

/**
 * This has a value only inside the pages. Code that uses it must be in a function handed to
 * evaluate, not run here.
 */
declare const tessaline: Bridge;

const folder = mkdtempSync(join(tmpdir(), 'tessaline-host-'));
const userData = join(folder, 'data');
const film = join(folder, 'Show - 03.mkv');
/**
 * It shares its name with the film. The second start is given the film alone, and this file is
 * expected to be handed over with it.
 */
const subtitles = join(folder, 'Show - 03.ja.srt');

/**
 * Holds whichever run is current. The quitting test replaces it, so that afterAll closes the new
 * one.
 */
let app: RunningApp;

beforeAll(async () => {
  writeFileSync(film, '');
  // Extends the empty file to 100 bytes past 2 GiB without writing them out, so that its end lies
  // beyond what a signed 32-bit offset can reach.
  truncateSync(film, 2 ** 31 + 100);
  writeFileSync(subtitles, '');
  app = await launchApp({ userData });
  await app.page('service');
});

afterAll(async () => {
  await app.close();
  rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
});

test.runIf(process.platform === 'linux')('other users of the machine read nothing', () => {
  // The mask drops the file type bits and leaves the permissions, which must give the owner
  // everything and others nothing.
  expect(statSync(userData).mode & 0o777).toBe(0o700);
});

test('a request reaches the background page and its answer comes back', async () => {
  const service = await app.page('service');
  await service.evaluate(() =>
    tessaline.runtime.onMessage(({ id, body, sender }) => {
      // The answer contains the path of the page that asked, which shows that the sender is passed
      // along and not just the text.
      if (body === 'ping') tessaline.runtime.reply(id, `from ${new URL(sender.url).pathname}`);
    }),
  );
  const page = await app.page('app');
  const answer = await page.evaluate(() => tessaline.runtime.send('ping'));
  expect(answer).toEqual({ ok: true, body: 'from /ui/index.html' });
});

test('a second start hands over what it was given, and a large film plays from anywhere', async () => {
  const page = await app.page('app');
  // Not awaited here, since it resolves only after the second start below. The links are collected
  // on the side, and the result is complete only if they come before the paths do.
  const opened = page.evaluate(
    () =>
      new Promise<readonly unknown[]>((resolve) => {
        const links: string[] = [];
        tessaline.onOpenFeed((link) => links.push(link));
        tessaline.fs.onOpen((paths) => resolve([paths, links]));
      }),
  );
  await page.evaluate('0'); // the listeners stand
  const second = await launchApp({ userData, args: [film, 'podcast://example.com/feed'] });
  // The second process ends by itself with code 0, while the first one goes on and receives the
  // film and the link.
  expect(await second.exited).toBe(0);
  expect(await opened).toEqual([[film, subtitles], ['podcast://example.com/feed']]);

  // Runs inside the page, so it takes its arguments from evaluate and uses nothing from this file.
  const readEnd = async ([path, range]: readonly [string, string]) => {
    const address = await tessaline.fs.mediaUrl(path);
    if (!address.ok) throw new Error(address.error);
    const response = await fetch(address.value, { headers: { Range: range } });
    return [response.status, (await response.arrayBuffer()).byteLength];
  };
  // The range starts at byte 2147483648 of a file that is 2147483748 long, which leaves 100 bytes.
  // Status 206 means that a part was sent and not the whole file.
  expect(await page.evaluate(readEnd, [film, `bytes=${2 ** 31}-`] as const)).toEqual([206, 100]);
});

test('the page stays on its own address and opens only its own windows', async () => {
  const page = await app.page('app');
  const opened = await page.evaluate(() => {
    location.href = 'https://example.com/';
    // The first wish has a blank address and a name that is allowed. The second has another name,
    // the third a foreign address, and either is enough to be refused.
    const wishes = [
      ['about:blank', 'tessaline-panel'],
      ['about:blank', 'another'],
      ['https://example.com/', 'tessaline-settings'],
    ] as const;
    return wishes.map(([address, name]) => window.open(address, name) !== null);
  });
  expect(opened).toEqual([true, false, false]);
  expect(await page.evaluate(() => location.pathname)).toBe('/ui/index.html');
});

test('quitting keeps what the pages store in their last moment', async () => {
  for (const name of ['app', 'service']) {
    const page = await app.page(name);
    await page.evaluate((key) => {
      // A page that is going away cannot wait for its write. The host has to finish it before the
      // process ends.
      addEventListener('pagehide', () => void tessaline.kv.set('local', { [key]: 'kept' }));
    }, name);
  }
  expect(await app.close()).toBe(0);

  app = await launchApp({ userData });
  const next = await app.page('app');
  const stored = await next.evaluate(() =>
    tessaline.kv.get('local', ['app', 'service', 'telemetryCounts']),
  );
  // One page counts the time on its last screen, the other one stores it.
  const counts = { 'screen||local': 1 };
  expect(stored).toMatchObject({ app: 'kept', service: 'kept', telemetryCounts: { counts } });
});

/** What opens, and fails only where this text stands. */
function spoil(file: string, text: string): Buffer {
  const content = readFileSync(file);
  // Rounds the place of the text down to the start of its 4096-byte page: 10000 becomes 8192. The
  // 64 bytes overwritten there hold the page's header. The text must occur in the file, as a
  // missing one would give a negative offset.
  const page = Math.floor(content.indexOf(text) / 4096) * 4096;
  return content.fill(0xff, page, page + 64);
}

function storeWithBadPage(file: string): Buffer {
  const store = openKvStore(file);
  // These rows take 150,000 characters, more than 36 pages, so the damaged page is one among many.
  const rows = Array.from({ length: 500 }, (_, at) => [`key${at}`, 'x'.repeat(300)]);
  store.set('local', { desktopUiLang: 'en', ...Object.fromEntries(rows) });
  // Closed before the file is read, so that the bytes read are those of a finished store.
  store.close();
  return spoil(file, 'desktopUiLang');
}

async function subscriptionsWithBadPage(file: string): Promise<Buffer> {
  const store = openReaderStore(file);
  const value = { kind: 'site', url: 'https://a.example/', title: 'A', addedAt: 1 };
  await store.syncApply([{ kind: 'source', key: 'a', value }]);
  store.close();
  return spoil(file, 'https://a.example/');
}

test.each([
  { title: 'is none', make: () => Buffer.from('no database '.repeat(1000)) },
  { title: 'has a bad page', make: storeWithBadPage },
])('a store that $title is explained and left as it is', async ({ make }) => {
  const damaged = mkdtempSync(join(folder, 'damaged-'));
  const file = join(damaged, 'kv.sqlite');
  const content = make(file);
  // Spoiling changes just the copy in memory. This puts it on the disk, and the same copy serves
  // for the comparison at the end.
  writeFileSync(file, content);
  // The language is fixed because the test looks for the exact Chinese text.
  const broken = await launchApp({ userData: damaged, env: { LC_ALL: 'zh_CN.UTF-8' } });
  expect(await broken.exited).toBe(1);
  expect(broken.log()).toContain(
    `保存设置和学习记录的文件读不出来，应用要退出了。文件还在原处，没有改动，也没有清空。\n\n${file}\n`,
  );
  expect(readFileSync(file).equals(content)).toBe(true);
});

test('a folder that takes no files is named', async () => {
  const file = join(folder, 'a file');
  writeFileSync(file, '');
  // The parent is a file, so no folder can be made at this path on any platform.
  const userData = join(file, 'data');
  const closed = await launchApp({ userData, env: { LC_ALL: 'zh_CN.UTF-8' } });
  expect(await closed.exited).toBe(1);
  expect(closed.log()).toContain(`允许写入以后再打开。\n\n${userData}\n`);
});

test.each([
  { title: 'are none', make: () => Buffer.from('no database '.repeat(1000)) },
  { title: 'have a bad page', make: subscriptionsWithBadPage },
])('subscriptions that $title are explained, and the application goes on', async ({ make }) => {
  const damaged = mkdtempSync(join(folder, 'damaged-'));
  const file = join(damaged, 'accounts', DEV_USER.id, 'reader.sqlite');
  mkdirSync(dirname(file), { recursive: true });
  // One case gives its bytes at once and the other a promise of them, and await takes both.
  const content = await make(file);
  writeFileSync(file, content);
  const { app, page } = await openApp({ userData: damaged });
  await expect
    .poll(async () => JSON.stringify(await app.control('calls')))
    .toContain('Tessaline 打不开订阅');
  // The store of settings still answers, with an empty object for a key it does not have.
  expect(await page.evaluate(() => tessaline.kv.get('local', ['nothing']))).toEqual({});
  await app.close();
  // Compared after closing, so that a write on the way out would be noticed too.
  expect(readFileSync(file).equals(content)).toBe(true);
});
