import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { existsSync, mkdtempSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { session } from 'electron';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { createDownloader, keptPath } from './downloader';
import type { DownloadJob } from './followDownload';
import type { ResumeState } from './resumeState';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-downloads-'));
const BYTES = 400_000;
const contentOf = (edition: string) => {
  const line = createHash('sha256').update(edition).digest('hex');
  return Buffer.from(line.repeat(BYTES / line.length));
};

/** How the server treats the file; each test begins with a good one. */
let host = { edition: 'first', eTag: '"1"', sends: BYTES, expired: false, pauses: false, type: '' };
/**
 * Without a network no name is known. Until somebody signs in, a hotel's leads them all to itself, or
 * answers everything with its page.
 */
let network: 'on' | 'off' | 'elsewhere' | 'a login page' = 'on';
/** Ends the pause after what it sends first. */
let goOn = Promise.withResolvers<void>();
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
    return response.writeHead(302, { location: host.expired ? '/signed-anew' : '/signed' }).end();
  }
  if (host.expired && url === '/signed') return response.writeHead(403).end();
  const isSame = host.eTag !== '' && headers['if-range'] === host.eTag;
  const from = isSame ? Number(/\d+/.exec(headers.range ?? '')?.[0] ?? 0) : 0;
  const content = contentOf(host.edition).subarray(from);
  response.writeHead(from > 0 ? 206 : 200, {
    'content-length': content.length,
    ...(host.eTag && { etag: host.eTag }),
    ...(host.type && { 'content-type': host.type }),
  });
  const { sends, pauses } = host;
  host = { ...host, sends: BYTES, pauses: false };
  response.write(content.subarray(0, sends));
  if (url === '/trickle') {
    const drip = setInterval(() => response.write('.'), 50);
    response.once('close', () => clearInterval(drip));
  }
  if (pauses) await Promise.race([goOn.promise, once(response, 'close')]);
  if (sends < content.length) return response.destroy();
  return response.end();
}

const server = createServer((request, response) => void answer(request, response));
let origin = '';
beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening');
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => {
  server.close().closeAllConnections();
  rmSync(folder, { recursive: true, force: true });
});

const file = join(folder, 'episode.mp3');
let state: ResumeState | undefined;
let run = 0;
beforeEach(() => {
  host = { edition: 'first', eTag: '"1"', sends: BYTES, expired: false, pauses: false, type: '' };
  goOn = Promise.withResolvers();
  seen = [];
  state = undefined;
  rmSync(file, { force: true });
});

/** As after a start of the application. */
function newRun() {
  const browser = session.fromPartition(`run ${run++}`);
  const isKnown = () => network === 'on' || network === 'a login page';
  const isAllowed = (address: string) => isKnown() && !address.includes('//10.');
  const { resolveHost } = browser;
  browser.resolveHost = async (name) => {
    if (network === 'off') throw new Error('net::ERR_NAME_NOT_RESOLVED');
    return resolveHost(name);
  };
  browser.webRequest.onBeforeRequest(({ url }, decide) => decide({ cancel: !isAllowed(url) }));
  return createDownloader(browser as never, async (address) => isAllowed(address));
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

/** Loads the first part of the file and stops there. */
async function loadHalf(downloader = newRun()) {
  host = { ...host, sends: BYTES / 2, pauses: true };
  const stop = new AbortController();
  const onBytes = (received: number) => received >= BYTES / 2 && stop.abort();
  await expect(downloader.fetch(jobOf({ signal: stop.signal, onBytes }))).rejects.toThrow(
    'stopped',
  );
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
  { when: 'its address has expired', change: { expired: true }, edition: 'first', asks: 3 },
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

test('a stopped download lets go of its file before the folder is deleted', async () => {
  const downloader = await loadHalf();
  await downloader.abandon(folder);
  expect(existsSync(file)).toBe(false);
  await downloader.fetch(jobOf({ resume: undefined }));
  expect(readFileSync(file)).toEqual(contentOf('first'));
});

test('without a mark of the server it starts anew', async () => {
  host = { ...host, eTag: '' };
  await loadHalf();
  renameSync(file, keptPath(file));
  host = { ...host, edition: 'second' };
  await newRun().fetch(jobOf());
  expect(readFileSync(file)).toEqual(contentOf('second'));
});

test('a connection that breaks off is made again', async () => {
  host = { ...host, sends: BYTES / 4 };
  await newRun().fetch(jobOf());
  expect(readFileSync(file)).toEqual(contentOf('first'));
  expect(seen.length).toBeGreaterThan(2);
});

test.each(['off', 'elsewhere', 'a login page'] as const)(
  'what is there stays while the network is %s',
  async (away) => {
    host = { ...host, sends: BYTES / 2, pauses: true };
    const onBytes = (received: number) => {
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
  const { path = '/episode', ...job } = change as { path?: string };
  await expect(newRun().fetch(jobOf({ url: origin + path, ...job }))).rejects.toThrow(code);
});

test('two that want one file share its download, and one of them may leave', async () => {
  host = { ...host, pauses: true };
  const downloader = newRun();
  const leaves = new AbortController();
  const first = downloader.fetch(jobOf({ signal: leaves.signal }));
  const second = downloader.fetch(jobOf());
  leaves.abort();
  await expect(first).rejects.toThrow('stopped');
  goOn.resolve();
  await second;
  expect(readFileSync(file)).toEqual(contentOf('first'));
  expect(seen).toHaveLength(2);
});
