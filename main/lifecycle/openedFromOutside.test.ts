/*
 * Checks how files and links from outside reach the page, how a restart rebuilds its command line,
 * and where an address opened by a page ends up. The hand-over tests use real files in a temporary
 * folder, because arguments are told apart by whether such a file exists. `setUp` begins without a
 * page; `load` supplies one and flushes what has waited.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { WebContents } from 'electron';
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import { createOpenPage } from '../application/openPage';
import { createHandOver, nextCommandLine } from './openedFromOutside';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-open-'));
/**
 * The name begins like an address with the scheme "Re", yet has to be recognised as a file.
 */
const film = join(folder, 'Re:Start.mkv');
const song = join(folder, 'song.mp3');
writeFileSync(film, '');
writeFileSync(song, '');
afterAll(() => rmSync(folder, { recursive: true }));
afterEach(() => vi.restoreAllMocks());

function setUp() {
  const told: unknown[][] = [];
  const page = { isDestroyed: () => false, send: (...message: unknown[]) => told.push(message) };
  const granted: string[] = [];
  let loaded = false;
  // `told` records messages to the page and `granted` the paths it may read. Each path gains an
  // invented subtitle, which shows that neighbours are handed over too.
  const handOver = createHandOver({
    page: () => (loaded ? (page as unknown as WebContents) : null),
    withNearbySubs: async (paths) => paths.flatMap((path) => [path, `${path}.srt`]),
    grant: async (path) => void granted.push(path),
    showWindow: () => {},
  });
  return {
    handOver,
    told,
    granted,
    load() {
      loaded = true;
      handOver.flush();
    },
  };
}

test('keeps what arrives until the page has loaded, and hands each over once, in order', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { handOver, told, granted, load } = setUp();
  // Of these arguments the film and the podcast link remain. The switch, the missing files and the
  // folder are dropped.
  handOver.takeCommandLine(
    ['tessaline', '--flag', 'Re:Start.mkv', 'missing.mkv', folder, 'Podcast://a', 'C:missing'],
    folder,
  );
  // Links that a web page made up to reach a file.
  handOver.takeCommandLine(['tessaline', 'Feed:x/../song.mp3', 'Tessaline:x/../song.mp3'], folder);
  const signIn = ['tessaline', 'tessaline://auth/callback?state=s&code=c'];
  expect(handOver.takeCommandLine(signIn, folder)).toEqual({ signIn: true });
  handOver.authFromSystem('tessaline://auth/callback?error=denied');
  handOver.authFromSystem('tessaline://auth/other?state=s&code=c');
  handOver.authFromSystem('tessaline://user@auth/callback?state=s&code=c');
  expect(warn).toHaveBeenCalledTimes(3);
  expect(told).toEqual([]);
  // `song.mp3` is absent although both links above would lead to it as relative paths: a link
  // stays a link. Sign-in returns are not listed among what waits either.
  expect(handOver.waiting()).toEqual([film, 'Podcast://a', 'Feed:x/../song.mp3']);

  load();
  handOver.openFromSystem([song]);
  handOver.feedFromSystem('feed:b');
  // Two sign-in returns, three feeds and two groups of paths make seven.
  await vi.waitFor(() => expect(told).toHaveLength(7));
  // Files pass through asynchronous steps before they are sent, so their order is compared apart
  // from that of the links.
  expect(told.filter(([channel]) => channel !== 'open-paths')).toEqual([
    ['auth:return', { state: 's', code: 'c' }],
    ['auth:return', { failed: true, state: null }],
    ['open-feed', 'Podcast://a'],
    ['open-feed', 'Feed:x/../song.mp3'],
    ['open-feed', 'feed:b'],
  ]);
  expect(told.filter(([channel]) => channel === 'open-paths')).toEqual([
    ['open-paths', [film, `${film}.srt`]],
    ['open-paths', [song, `${song}.srt`]],
  ]);
  expect(granted).toEqual([film, `${film}.srt`, song, `${song}.srt`]);
  // A second flush finds nothing left and repeats no message.
  handOver.flush();
  expect(told).toHaveLength(7);

  // The page can't open it yet.
  handOver.keep([film]);
  // What the page gives back waits again, even though the page has loaded.
  expect(handOver.waiting()).toEqual([film]);
});

test('a restart keeps the switches, drops what was handed over and adds what waits', () => {
  // The program itself, an existing file and both kinds of link are left out of the next start;
  // '.' and the switch stay.
  const argv = ['electron', '.', '--inspect', 'song.mp3', 'feed:b', 'tessaline://auth/callback'];
  expect(nextCommandLine(argv, folder, [])).toEqual(['.', '--inspect']);
  // Windows' Electron starts with nothing behind a link, unless "--" stands before it.
  const next = ['.', '--inspect', '--', 'feed:c', film];
  expect(nextCommandLine(argv, folder, ['feed:c', film])).toEqual(next);
  // Feeding the result back in drops "--" and everything behind it, including what looks like a
  // switch, so repeated restarts do not pile up arguments.
  expect(nextCommandLine(['electron', ...next, '--no-sandbox'], folder, [])).toEqual(
    next.slice(0, 2),
  );
});

// Web addresses go to the browser in normalised form, feed links unchanged to the reader, and
// pages of the application become routes without scheme and host.
test.each([
  ['HTTPS://Example.com', 'browser https://example.com/'],
  ['http://example.com/a b', 'browser http://example.com/a%20b'],
  ['PCast://example.com/feed', 'feed PCast://example.com/feed'],
  ['app://ui/account?tab=1#top', 'route /account?tab=1#top'],
  ['app://media/token', 'nothing'],
  ['file:///etc/passwd', 'nothing'],
  ['javascript:alert(1)', 'nothing'],
  ['vscode://open', 'nothing'],
  ['no address', 'nothing'],
])('opening %s goes to: %s', (address, expected) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const opened: string[] = [];
  const open = createOpenPage({
    openExternal: async (url) => void opened.push(`browser ${url}`),
    openFeed: (link) => void opened.push(`feed ${link}`),
    route: (path) => void opened.push(`route ${path}`),
  });
  open(address);
  expect(opened.join() || 'nothing').toBe(expected);
  // A refused address leaves exactly one warning, an accepted one none.
  expect(warn).toHaveBeenCalledTimes(expected === 'nothing' ? 1 : 0);
});
