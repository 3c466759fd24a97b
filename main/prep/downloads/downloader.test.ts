/*
 * Runs the downloader in Electron sessions against two local servers, and checks the bytes on disk
 * as well as the requests it took to get them. The tests steer `answer` through the shared `host`,
 * `network` and `goOn`, and read back what it noted in `seen`. `state` stands for what is stored
 * between runs: a job's `onState` fills it, and the next `jobOf` hands it over as `resume`. Since
 * these and the folder are shared, the tests must run one after another.
 */
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { existsSync, mkdtempSync, readdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { session } from 'electron';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { createWebFetch } from '../../network';
import { createDownloader, type Downloader, keptPath } from './downloader';
import type { DownloadJob } from './downloadWithRetries';
import type { ResumeState } from './resumeState';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-downloads-'));
const BYTES = 400_000;
/**
 * A digest has 64 hex digits, so 6250 repeats give exactly 400,000 bytes. Editions differ in their
 * bytes but not in length, so a file pieced together from two of them equals neither.
 */
const contentOf = (edition: string) => {
  const line = createHash('sha256').update(edition).digest('hex');
  return Buffer.from(line.repeat(BYTES / line.length));
};

/** How the server treats the file; each test begins with a good one. */
const GOOD_HOST = {
  edition: 'first',
  eTag: '"1"',
  sends: BYTES,
  expired: false,
  pauses: false,
  type: '',
  tellsLength: true,
};
let host = GOOD_HOST;
/**
 * Without a network no name is known. Until somebody signs in, a hotel's leads them all to itself, or
 * answers everything with its page.
 */
let network: 'on' | 'off' | 'elsewhere' | 'a login page' = 'on';
/** Ends the pause after what it sends first. */
let goOn = Promise.withResolvers<void>();
/** As bytes: badly made servers send them as they are. */
const TITLE = Buffer.from('第12回').toString('latin1');
/** The requests, as "path range". */
let seen: string[] = [];

async function answer(request: IncomingMessage, response: ServerResponse) {
  const { url = '', headers } = request;
  if (network === 'a login page') {
    return response.writeHead(200, { 'content-type': 'text/html' }).end('<h1>Welcome</h1>');
  }
  // Whoever only asks whether there is an answer doesn't count.
  if (headers.range !== 'bytes=0-0') seen.push(`${url} ${headers.range ?? ''}`.trim());
  if (url === '/away') return response.writeHead(302, { location: 'http://10.1.2.3/x' }).end();
  if (url === '/episode') {
    const location = `${elsewhere}${host.expired ? '/signed-anew' : '/signed'}`;
    return response.writeHead(302, { location }).end();
  }
  if (host.expired && url === '/signed') return response.writeHead(403).end();
  // A part is sent only for the mark that the host has now. With `"1"` and `bytes=200000-` that is
  // a 206 from there on; with another mark, or none, it is the whole file and a 200.
  const isSame = host.eTag !== '' && headers['if-range'] === host.eTag;
  const from = isSame ? Number(/\d+/.exec(headers.range ?? '')?.[0] ?? 0) : 0;
  const content = contentOf(host.edition).subarray(from);
  response.writeHead(from > 0 ? 206 : 200, {
    ...(host.tellsLength && { 'content-length': content.length }),
    'x-title': TITLE,
    ...(host.eTag && { etag: host.eTag }),
    ...(host.type && { 'content-type': host.type }),
  });
  const { sends, pauses } = host;
  // Cutting short and pausing hold for one answer, so the request that goes on afterwards gets all
  // the rest.
  host = { ...host, sends: BYTES, pauses: false };
  response.write(content.subarray(0, sends));
  if (url === '/trickle') {
    const drip = setInterval(() => response.write('.'), 50);
    response.once('close', () => clearInterval(drip));
  }
  // Some tests never resolve `goOn`; the client's hanging up ends the wait for them.
  if (pauses) await Promise.race([goOn.promise, once(response, 'close')]);
  if (sends < content.length) return response.destroy();
  return response.end();
}

/** The feed names the first one, which leads to the second. */
const servers = [1, 2].map(() => createServer((...exchange) => void answer(...exchange)));
let origin = '';
let elsewhere = '';
beforeAll(async () => {
  for (const server of servers) await once(server.listen(0, '127.0.0.1'), 'listening');
  [origin = '', elsewhere = ''] = servers.map(
    (server) => `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
  );
});
afterAll(() => {
  for (const server of servers) server.close().closeAllConnections();
  rmSync(folder, { recursive: true, force: true });
});

const file = join(folder, 'episode.mp3');
let state: ResumeState | undefined;
let run = 0;
beforeEach(() => {
  host = GOOD_HOST;
  goOn = Promise.withResolvers();
  seen = [];
  state = undefined;
  rmSync(file, { force: true });
});

/** As after a start of the application. */
function newRun() {
  // Without `persist:` a partition lives in memory, and the new number makes it an empty one. A
  // new run thus knows of earlier ones only by `state` and by what is on disk.
  const browser = session.fromPartition(`run ${run++}`);
  const isKnown = () => network === 'on' || network === 'a login page';
  const isAllowed = (address: string) => isKnown() && !address.includes('//10.');
  const { resolveHost } = browser;
  // For a refused address the downloader looks up the name: if that fails it is offline, otherwise
  // blocked. So only `off` may fail here.
  browser.resolveHost = async (name) => {
    if (network === 'off') throw new Error('net::ERR_NAME_NOT_RESOLVED');
    return resolveHost(name);
  };
  browser.webRequest.onBeforeRequest(({ url }, decide) => decide({ cancel: !isAllowed(url) }));
  return createDownloader({
    ses: browser as never,
    check: async (address) => isAllowed(address),
    fetch: createWebFetch(browser as never),
  });
}

const jobOf = (changes: Partial<DownloadJob> = {}): DownloadJob => ({
  url: `${origin}/episode`,
  file,
  resume: state,
  maxBytes: 10 * BYTES,
  stallMs: 20_000,
  onState(next) {
    state = next;
  },
  ...changes,
});

/** Loads the first part of the file and stops there. Its server says nothing more until it may go on. */
async function stopHalfway(downloader: Downloader, changes: Partial<DownloadJob> = {}) {
  host = { ...host, sends: BYTES / 2, pauses: true };
  const stop = new AbortController();
  const onBytes = (received: number) => received >= BYTES / 2 && stop.abort();
  await expect(
    downloader.fetch(jobOf({ signal: stop.signal, onBytes, ...changes })),
  ).rejects.toThrow('stopped');
}
async function loadHalf(downloader = newRun()) {
  await stopHalfway(downloader);
  // Until now the stopped download still had its connection. This lets `answer` break it off after
  // 200,000 of 400,000 bytes, so that going on takes a new request.
  goOn.resolve();
  return downloader;
}

test('a stopped download goes on where it was', async () => {
  const downloader = await loadHalf();
  await downloader.fetch(jobOf());
  expect(readFileSync(file)).toEqual(contentOf('first'));
  expect(seen[2]).toBe(`/signed bytes=${BYTES / 2}-`);
});

test.each([
  { when: 'the file is still the same', change: {}, edition: 'first', asks: 1 },
  { when: 'the last one was killed', change: {}, edition: 'first', asks: 1, isKilled: true },
  {
    when: 'it carries other advertisements by now',
    change: { edition: 'second', eTag: '"2"' },
    edition: 'second',
    asks: 1,
  },
  { when: 'its address has expired', change: { expired: true }, edition: 'first', asks: 1 },
])('the next run finishes a download when $when', async ({ change, edition, asks, isKilled }) => {
  const quitting = await loadHalf();
  quitting.keepAll();
  // The browser deletes unfinished files when it ends.
  if (!isKilled) rmSync(file);
  expect(existsSync(keptPath(file))).toBe(true);
  host = { ...host, ...change };
  seen = [];
  const percents: number[] = [];
  await newRun().fetch(jobOf({ onProgress: (percent) => percents.push(percent) }));
  expect(readFileSync(file)).toEqual(contentOf(edition));
  expect(seen).toHaveLength(asks);
  // The changed edition is asked for from 200,000 on, too. Its mark no longer matches, so `answer`
  // sends the whole file from the start, and that one request is enough.
  expect(seen.at(-1)).toContain(`bytes=${BYTES / 2}-`);
  expect(percents.at(-1)).toBe(100);
  expect(existsSync(keptPath(file))).toBe(false);
});

test('sound that its server calls a page goes on too', async () => {
  host = { ...host, type: 'text/html' };
  await loadHalf();
  await newRun().fetch(jobOf());
  expect(readFileSync(file)).toEqual(contentOf('first'));
});

test('a download that stalled goes on by a new connection', async () => {
  const downloader = newRun();
  host = { ...host, sends: BYTES / 2, pauses: true };
  await expect(downloader.fetch(jobOf({ stallMs: 300 }))).rejects.toThrow('stalled');
  // `goOn` stays unresolved, so the old connection would never bring more. After a stall `follow`
  // sets the item aside under its kept name, and this call waits for that before it looks for the
  // rest.
  await downloader.fetch(jobOf({ stallMs: 2000 }));
  expect(readFileSync(file)).toEqual(contentOf('first'));
  expect(seen[2]).toBe(`/signed bytes=${BYTES / 2}-`);
});

test('stopped downloads leave room for others, and go on too', async () => {
  const downloader = newRun();
  const stopped: DownloadJob[] = [];
  // Each of the six leaves its connection open. With three paused already, the fourth sets the
  // first aside, the fifth the second and the sixth the third. Three connections remain, which
  // leaves room for the download after the loop.
  for (let count = 0; count < 6; count++) {
    const own = { file: join(folder, `stopped ${count}.mp3`), resume: undefined };
    await stopHalfway(downloader, own);
    stopped.push(jobOf(own));
  }
  await downloader.fetch(jobOf({ resume: undefined, stallMs: 2000 }));
  goOn.resolve();
  seen = [];
  for (const job of stopped) {
    // `state` is whatever was reported last, by any of the downloads. It fits all six because they
    // have the same address, mark and length.
    await downloader.fetch({ ...job, resume: state });
    expect(readFileSync(job.file)).toEqual(contentOf('first'));
    rmSync(job.file);
  }
  // Only a download that starts anew asks for `/signed` without a range.
  expect(seen.filter((request) => request === '/signed')).toEqual([]);
});

test('a stopped download lets go of its file before the folder is deleted', async () => {
  const downloader = await loadHalf();
  // `abandon` finds the file because the folder is its parent, and waits until the browser has
  // deleted it.
  await downloader.abandon(folder);
  expect(existsSync(file)).toBe(false);
  await downloader.fetch(jobOf({ resume: undefined }));
  expect(readFileSync(file)).toEqual(contentOf('first'));
});

test.each([
  { without: 'a mark', change: { eTag: '' } },
  { without: 'a length', change: { tellsLength: false } },
])('without $without of the server it starts anew', async ({ change }) => {
  host = { ...host, ...change };
  await loadHalf();
  renameSync(file, keptPath(file));
  // The mark stays as it was, so in the case without a length nothing but the content shows a
  // wrong continuation: it would join halves of two editions.
  host = { ...host, edition: 'second' };
  const lying = new Set<string>();
  const onBytes = () => readdirSync(folder).forEach((name) => void lying.add(name));
  await newRun().fetch(jobOf({ onBytes }));
  expect(readFileSync(file)).toEqual(contentOf('second'));
  // A player that reads along must find the new one there.
  expect([...lying]).toEqual(['episode.mp3']);
});

test.each([
  { when: 'as before', expired: false },
  { when: 'where its address leads by then', expired: true },
])('a connection that breaks off is made again, $when', async ({ expired }) => {
  host = { ...host, sends: BYTES / 4, pauses: true };
  const onBytes = (received: number) => {
    if (received !== BYTES / 4) return;
    host = { ...host, expired };
    goOn.resolve();
  };
  await newRun().fetch(jobOf({ onBytes }));
  expect(readFileSync(file)).toEqual(contentOf('first'));
  // The first two requests are `/episode` and `/signed`. After the break at 100,000 bytes a single
  // one may follow; an expired address must have been looked up again before it, not tried once
  // more.
  expect(seen.slice(2)).toEqual([`/signed${expired ? '-anew' : ''} bytes=${BYTES / 4}-`]);
});

test.each(['off', 'elsewhere', 'a login page'] as const)(
  'what is there stays while the network is %s',
  async (away) => {
    host = { ...host, sends: BYTES / 2, pauses: true };
    const onBytes = (received: number) => {
      // The same count may be reported again once the download goes on. By then there is a third
      // request, and the network must not go away a second time.
      if (received !== BYTES / 2 || seen.length > 2) return;
      network = away;
      goOn.resolve();
      setTimeout(() => {
        network = 'on';
      }, 500);
    };
    await newRun().fetch(jobOf({ onBytes }));
    expect(readFileSync(file)).toEqual(contentOf('first'));
    expect(seen[2]).toBe(`/signed bytes=${BYTES / 2}-`);
  },
);

test.each([
  { code: 'too-big', change: { maxBytes: BYTES / 2 } },
  { code: 'blocked', change: { url: 'http://10.0.0.1/' } },
  { code: 'blocked', change: { path: '/away' } },
  { code: 'stalled', change: { stallMs: 200 } },
  { code: 'stalled', change: { path: '/trickle', stallMs: 600 } },
])('fails with "$code"', async ({ code, change }) => {
  host = { ...host, sends: BYTES / 2, pauses: true };
  // `path` isn't part of a job. What remains is spread last, so that a `url` of its own replaces
  // the one made from `path`.
  const { path = '/episode', ...job } = change as { path?: string };
  await expect(newRun().fetch(jobOf({ url: origin + path, ...job }))).rejects.toThrow(code);
});

test('two that want one file share its download, and one of them may leave', async () => {
  host = { ...host, pauses: true };
  const downloader = newRun();
  const leaves = new AbortController();
  const first = downloader.fetch(jobOf({ signal: leaves.signal }));
  const second = downloader.fetch(jobOf());
  // Both calls have joined the transfer by now, since `fetch` adds its follower before it first
  // waits. With two followers the abort rejects only the first; with one it would stop the
  // transfer itself.
  leaves.abort();
  await expect(first).rejects.toThrow('stopped');
  goOn.resolve();
  await second;
  expect(readFileSync(file)).toEqual(contentOf('first'));
  expect(seen).toHaveLength(2);
});
