/*
 * Runs the blocker against a fake session and fake downloads, but with the real rule builder and
 * real files in a temporary folder. `open` makes one blocker per call and `ask` sends it a request
 * as the session would. The first test leaves its rule file behind and the second starts from it,
 * so their order matters.
 */
import { mkdtempSync, readdirSync, rmSync, statSync, utimesSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Session } from 'electron';
import { afterAll, expect, test, vi } from 'vitest';
import { createAdblock } from '.';
import { buildRules } from './buildRules';
import { digestOf } from './resources';

const folder = mkdtempSync(join(tmpdir(), 'adblock-'));
afterAll(() => rmSync(folder, { recursive: true }));

const RULES = `
||ads.example^
||pixel.example^$image,redirect=1x1.gif
||www.youtube.com/watch$document
||frame.example^$csp=script-src 'none'
www.youtube.com##.advertisement
www.youtube.com##+js(say, boats)
`;
const resources = JSON.stringify({
  scriptlets: [
    { name: 'say.js', aliases: ['say'], body: 'function say(what) {}', dependencies: [] },
  ],
  redirects: [{ name: '1x1.gif', aliases: [], body: 'R0lG', contentType: 'image/gif;base64' }],
});
/**
 * The digest is taken from the text above, so the download passes the check unless a test passes
 * another `sha256`.
 */
const PINNED = { address: 'https://files.example/resources', sha256: digestOf(resources) };

interface Setup {
  readonly name: string;
  readonly status?: number;
  readonly sha256?: string;
}

function open({ name, status = 200, sha256 = PINNED.sha256 }: Setup) {
  const cacheFile = join(folder, name);
  const fetch = vi.fn(async (address: string) => {
    // Lists whose address lacks `easylist` come back empty, so the rules arrive without needing
    // every list to carry them.
    const body = address === PINNED.address ? resources : address.includes('easylist') ? RULES : '';
    return new Response(body, { status });
  });
  const adblock = createAdblock({
    cacheFile,
    enabled: () => true,
    fetch,
    build: async (sources) => buildRules(sources),
    resources: { ...PINNED, sha256 },
  });
  const hooks: { [name: string]: (details: object, answer: (answer: unknown) => void) => void } =
    {};
  // Stands in for Electron's registration: it drops the address filter and keeps the listener for
  // `ask` to call.
  const keep = (hook: string) => (_filter: unknown, listener: never) => {
    hooks[hook] = listener;
  };
  const webRequest = { onBeforeRequest: keep('before'), onHeadersReceived: keep('headers') };
  adblock.install({ webRequest } as unknown as Pick<Session, 'webRequest'>);
  // Resolves with whatever the listener answers; a hook that was never installed would leave the
  // promise pending.
  const ask = (hook: string, url: string, resourceType: string, more = {}) =>
    new Promise((resolve) => {
      const referrer = 'https://www.youtube.com/';
      hooks[hook]?.({ id: 1, url, resourceType, referrer, ...more }, resolve);
    });
  return { adblock, fetch, cacheFile, ask };
}

const page = 'https://www.youtube.com/watch?v=a';

test('blocks advertisements, but never the page itself', async () => {
  const { adblock, ask, cacheFile } = open({ name: 'engine' });
  // The first request never waits for the network.
  expect(await ask('before', 'https://ads.example/a.js', 'script')).toEqual({});
  // `statSync` throws until the file exists, and `waitFor` tries again after a throw.
  await vi.waitFor(() => expect(statSync(cacheFile).size).toBeGreaterThan(0));
  // The file is written before the engine is set, so the file alone doesn't prove that requests
  // are judged by the new rules.
  await vi.waitFor(() => expect(adblock.cosmetics(page)).not.toBeNull());

  expect(await ask('before', 'https://ads.example/a.js', 'script')).toEqual({ cancel: true });
  expect(await ask('before', 'https://pixel.example/a.gif', 'image')).toEqual({
    redirectURL: 'data:image/gif;base64,R0lG',
  });
  // A rule in the list names this very address; the answer is empty because main frames are let
  // through before any matching.
  expect(await ask('before', page, 'mainFrame')).toEqual({});
  const { styles, scripts } = adblock.cosmetics(page) ?? {};
  expect(styles).toContain('.advertisement');
  expect(scripts?.join()).toContain('boats');
  expect(adblock.cosmetics('no address')).toBeNull();

  const responseHeaders = { 'Content-Security-Policy': ["img-src 'self'"] };
  // The existing header is found whatever its case, and the new policy is added to its list
  // instead of replacing it.
  expect(await ask('headers', 'https://frame.example/', 'mainFrame', { responseHeaders })).toEqual({
    responseHeaders: { 'Content-Security-Policy': ["img-src 'self'", "script-src 'none'"] },
  });
});

test('an old file is used at once and replaced whole', async () => {
  const { fetch, cacheFile, ask } = open({ name: 'engine' });
  expect(await ask('before', 'https://ads.example/a.js', 'script')).toEqual({ cancel: true });
  expect(fetch).not.toHaveBeenCalled();

  // Eight days, in the seconds that `utimesSync` takes, is past the limit of seven.
  const longAgo = Date.now() / 1000 - 8 * 24 * 3600;
  utimesSync(cacheFile, longAgo, longAgo);
  // A new blocker is needed: the first has already loaded, and its requests no longer look at the
  // file.
  const later = open({ name: 'engine' });
  expect(await later.ask('before', 'https://ads.example/a.js', 'script')).toEqual({ cancel: true });
  await vi.waitFor(() => expect(statSync(cacheFile).mtimeMs / 1000).toBeGreaterThan(longAgo + 1));
  // The replacement leaves no temporary file beside the finished one.
  expect(readdirSync(folder)).toEqual(['engine']);
});

// Both cases throw before the rule file is written: the status fails in `loadText`, the wrong
// digest in `loadResources`.
test.each([
  { name: 'an error page', status: 503 },
  { name: 'scripts that nobody has looked at', sha256: digestOf('others') },
])('takes no rules from $name', async (setup) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { adblock, ask } = open(setup);
  await ask('before', 'https://ads.example/a.js', 'script');
  // The rebuild isn't awaited by the request, so its warning is the sign that it has failed and
  // the check below isn't too early.
  await vi.waitFor(() => expect(warn).toHaveBeenCalled());
  expect(adblock.cosmetics(page)).toBeNull();
  warn.mockRestore();
});
