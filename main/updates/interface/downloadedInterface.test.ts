/*
 * Runs the downloaded pages through their whole life against a local update server and a temporary
 * folder: check, apply, confirm, failure, damage and a new installation. Each test publishes
 * numbered interfaces into the feed, lets a HotUi fetch them, and reads back which pages it would
 * show. Calling start again on the same folder stands for a restart, since the state and the blobs
 * on disk are all that carries over. The tamper hook of the server spoils single answers on their
 * way.
 */
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import {
  createUpdateServer,
  type Tampering,
  type UpdateServer,
} from '../../../fixtures/updates/createUpdateServer';
import { publishInterface } from '../../../tools/release/publish';
import { passingKey } from '../../../tools/release/releaseKey';
import { createHotUi, type HotUi } from './downloadedInterface';
import { sha256, shellIdOf } from './treeHashes';

type Files = Readonly<Record<string, string>>;

/**
 * The key that every HotUi here accepts. A second call of passingKey gives the foreign signer for
 * the table below.
 */
const key = passingKey();
let root: string;
let server: UpdateServer;
let log: string[];

const at = (...path: string[]) => join(root, ...path);

/**
 * Empties the folder first, so that no file of an earlier version is left to be published or
 * hashed.
 */
function lay(folder: string, files: Files) {
  rmSync(folder, { recursive: true, force: true });
  for (const [path, text] of Object.entries(files)) {
    mkdirSync(dirname(join(folder, path)), { recursive: true });
    writeFileSync(join(folder, path), text);
  }
}

/**
 * Only the index and the code change with the name; app.js and twin.js share one hash, and the
 * last two files match the built-in ones. A new version therefore costs two downloads for five
 * files.
 */
const pagesOf = (name: string): Files => ({
  'ui/index.html': `pages ${name}`,
  'ui/app.js': `code ${name}`,
  'ui/twin.js': `code ${name}`,
  'background/index.html': 'service',
  'dict/words.gz': 'words',
});

function publish(seq: number, label = `v${seq}`, signer = key) {
  lay(at('next'), pagesOf(label));
  publishInterface(
    { feed: at('feed'), pages: at('next'), host: at('host'), platform: 'linux', seq, label },
    signer,
  );
}

/**
 * The folder is named after the host's identity, so this path moves when the host files change.
 */
const manifestFile = () => at('feed/desktop/ui', shellIdOf(at('host'), 'linux'), 'manifest.json');

/** A new start of the application. */
function start(): HotUi {
  const hotUi = createHotUi({
    dir: at('hot-ui'),
    builtinDir: at('pages'),
    shell: shellIdOf(at('host'), 'linux'),
    baseUrl: `${server.url}/desktop/ui/`,
    publicKey: key.publicKey,
    fetch,
    // Reads the variable at each call, so lines still arrive after a test has put a new array in
    // its place.
    log: (line) => log.push(line),
  });
  // Boot has effects of its own: it counts a try for an interface on trial and swaps in a waiting
  // one.
  hotUi.boot();
  return hotUi;
}

/** What the application page would load. */
function shown(hotUi: HotUi): string | null {
  const file = hotUi.fileFor('ui/index.html');
  // Null means the page exists nowhere, undefined that the built-in one counts. The null test
  // comes first because ?? would treat both alike.
  return file === null ? null : readFileSync(file ?? at('pages', 'ui/index.html'), 'utf8');
}

/** Shows a published interface that came up. */
async function take(hotUi: HotUi) {
  // All three steps are needed: without confirm the interface stays on trial, and later starts
  // could take it back.
  expect(await hotUi.check()).toBe(true);
  expect(hotUi.apply()).toBe(true);
  hotUi.confirm();
}

beforeEach(async () => {
  root = mkdtempSync(join(tmpdir(), 'hot-ui-'));
  log = [];
  lay(at('host'), { 'index.js': 'host' });
  lay(at('pages'), pagesOf('built in'));
  server = await createUpdateServer(at('feed'));
});
afterEach(async () => {
  await server.close();
  rmSync(root, { recursive: true, force: true });
});

test('loads what it lacks, waits, and shows the new pages after a swap or at the next start', async () => {
  const hotUi = start();
  // Nothing is published yet, so the manifest answers 404, which counts as no news and not as a
  // failure.
  expect(await hotUi.check()).toBe(false);
  publish(1);
  expect(await hotUi.check()).toBe(true);
  const loaded = server.requests.filter((path) => path.includes('blobs'));
  expect(loaded).toHaveLength(2); // neither twins nor what the installation has
  expect([shown(hotUi), hotUi.label()]).toEqual(['pages built in', null]);
  expect(hotUi.apply()).toBe(true);
  expect([shown(hotUi), hotUi.label()]).toEqual(['pages v1', 'v1']);
  expect(hotUi.fileFor('ui/gone.js')).toBeNull();
  // A name that every object inherits must not be found in the manifest's files.
  expect(hotUi.fileFor('constructor')).toBeNull();
  hotUi.confirm();
  publish(2);
  // Version 2 is only staged here; the boot of the next start swaps it in without apply.
  await hotUi.check();
  expect(shown(start())).toBe('pages v2');
});

const MANIFEST = /manifest\.json$/;
type Signed = { payload: string; sig: string };
type Payload = { seq: unknown; shell: unknown; label: unknown; files: Record<string, unknown> };

/** Changes the manifest of an interface that is published otherwise as it should be. */
const manifest =
  (change: (signed: Signed) => unknown): UpdateServer['tamper'] =>
  (path, file) => {
    // Undefined leaves an answer as it is, so the blobs arrive unspoiled and only the manifest can
    // be to blame.
    if (!MANIFEST.test(path)) return undefined;
    const changed = change(JSON.parse(String(file)));
    return { body: typeof changed === 'string' ? changed : JSON.stringify(changed) };
  };

/** What only the holder of the key could do wrong. */
const signed = (change: (payload: Payload) => void) =>
  manifest(({ payload }) => {
    // The changed text is signed again, so the signature holds and the refusal must come from the
    // content.
    const value = JSON.parse(payload) as Payload;
    change(value);
    const text = JSON.stringify(value);
    return { payload: text, sig: key.sign(text) };
  });

/**
 * Spoils the first blob only. One bad file among good ones must be enough to hold the whole update
 * back.
 */
const file = (tampering: Tampering): UpdateServer['tamper'] => {
  let isFirst = true;
  return (path) => {
    if (!path.includes('blobs') || !isFirst) return undefined;
    isFirst = false;
    return tampering;
  };
};

/**
 * A manifest that can be read but not accepted gives this line; one that breaks off or is no JSON
 * throws, and gives the next.
 */
const REFUSED = '界面清单验签或格式不对，跳过';
const FAILED = /^查界面更新失败：/;
const HASH = 'a'.repeat(64);

// Each row holds what is wrong, how the answer is spoiled, and the one log line expected. Rows
// about the signature change the text or its signature alone; rows with signed pass that check and
// test the fields, paths and hashes behind it.
test.each<[string, UpdateServer['tamper'], string | RegExp]>([
  ['a manifest without a signature', manifest(({ payload }) => ({ payload })), REFUSED],
  ['an empty signature', manifest((all) => ({ ...all, sig: '' })), REFUSED],
  [
    'a signature with one other letter',
    manifest((all) => ({ ...all, sig: `${all.sig[0] === 'A' ? 'B' : 'A'}${all.sig.slice(1)}` })),
    REFUSED,
  ],
  [
    'a signature by another key',
    manifest(({ payload }) => ({ payload, sig: passingKey().sign(payload) })),
    REFUSED,
  ],
  [
    'a signature of another text',
    manifest(({ payload }) => ({ payload, sig: key.sign(`${payload} `) })),
    REFUSED,
  ],
  [
    'a payload with another number',
    manifest((all) => ({ ...all, payload: all.payload.replace('"seq":2', '"seq":3') })),
    REFUSED,
  ],
  [
    'a payload with another file',
    manifest((all) => ({ ...all, payload: all.payload.replace(/[0-9a-f]{64}/, HASH) })),
    REFUSED,
  ],
  [
    'a payload that is no text',
    manifest((all) => ({ ...all, payload: JSON.parse(all.payload) })),
    REFUSED,
  ],
  [
    'a signed text that is no manifest',
    manifest(() => ({ payload: '[]', sig: key.sign('[]') })),
    REFUSED,
  ],
  [
    'an installer signature',
    manifest(({ payload }) => ({ payload, sig: key.sign(`tessaline-win-installer\n${payload}`) })),
    REFUSED,
  ],
  ['a list', manifest(() => []), REFUSED],
  ['null', manifest(() => null), REFUSED],
  ['a page of a hotel', manifest(() => '<html>Welcome to our network</html>'), FAILED],
  ['half a manifest', manifest((all) => JSON.stringify(all).slice(0, 80)), FAILED],
  ['nothing', manifest(() => ''), FAILED],
  [
    'an error of the server',
    (path) => (MANIFEST.test(path) ? { status: 500 } : undefined),
    /HTTP 500/,
  ],
  ['a manifest that breaks off', (path) => (MANIFEST.test(path) ? 'cut' : undefined), FAILED],
  ['the manifest of another host build', signed((all) => (all.shell = 'b'.repeat(32))), REFUSED],
  ['a number that is a text', signed((all) => (all.seq = '2')), REFUSED],
  ['no background page', signed((all) => delete all.files['background/index.html']), REFUSED],
  ['a path that leads out', signed((all) => (all.files['ui/../../x'] = HASH)), REFUSED],
  ['a path from the root', signed((all) => (all.files['/etc/x'] = HASH)), REFUSED],
  ['a path of Windows', signed((all) => (all.files['..\\x'] = HASH)), REFUSED],
  ['a path that is too long', signed((all) => (all.files['x'.repeat(401)] = HASH)), REFUSED],
  ['a hash in capitals', signed((all) => (all.files.x = 'A'.repeat(64))), REFUSED],
  ['a hash that is a path', signed((all) => (all.files.x = '../../state.json')), REFUSED],
  ['an older interface', signed((all) => (all.seq = 0)), '界面清单 0 比见过的旧，跳过'],
  ['a file with other content', file({ body: 'alert(1)' }), /内容和清单对不上$/],
  ['an empty file', file({ body: '' }), /内容和清单对不上$/],
  ['a missing file', file({ status: 404 }), /失败：HTTP 404$/],
  ['a file that breaks off', file('cut'), FAILED],
])(
  'shows nothing of an update with %s, and takes the next good one',
  async (_what, tamper, line) => {
    const hotUi = start();
    publish(1);
    await take(hotUi);
    log = [];
    publish(2);
    server.tamper = tamper;
    // Version 1 runs and nothing is staged, so a refused or failed check has to answer false.
    expect(await hotUi.check()).toBe(false);
    expect(log).toEqual([expect.stringMatching(line)]);
    expect(hotUi.apply()).toBe(false);
    // The second look is a new start, which shows that nothing of the bad update reached the disk
    // as active or staged.
    expect([shown(hotUi), shown(start())]).toEqual(['pages v1', 'pages v1']);
    server.tamper = undefined;
    // The same number 2 must still be welcome: maxSeq rises only once all files are in, so a
    // spoiled attempt doesn't use it up.
    await take(hotUi);
    expect(shown(hotUi)).toBe('pages v2');
  },
);

test('whichever connection breaks, a later check completes the update', async () => {
  const hotUi = start();
  publish(1);
  // Round by round the break moves one request further: first the manifest, then a blob. Files
  // that arrived whole stay on disk, so later rounds ask for less, and the loop ends once no
  // request is left to cut.
  for (let answered = 0; ; answered++) {
    let requests = 0;
    server.tamper = () => (requests++ === answered ? 'cut' : undefined);
    if (await hotUi.check()) break;
    expect(shown(hotUi)).toBe('pages built in');
  }
  expect(hotUi.apply()).toBe(true);
});

test('an interface that fails is taken back for good', async () => {
  const hotUi = start();
  publish(1);
  await take(hotUi);
  // Version 1 was confirmed, so its trial is over and a late complaint changes nothing.
  expect(hotUi.fail('too late')).toBe(false);
  publish(2);
  await hotUi.check();
  hotUi.apply();
  expect(hotUi.fail('crash')).toBe(true);
  expect(shown(hotUi)).toBe('pages v1');
  // The feed still offers 2, but its number is now in the list of bad ones.
  expect(await hotUi.check()).toBe(false);
  publish(3);
  await hotUi.check();
  hotUi.apply();
  // Two starts without a sign of life, the first of them the swap. Short ones don't count.
  for (let looks = 0; looks < 3; looks++) {
    // Apply set tries to 1. Each start here raises it to 2 and withdrawTry lowers it again, so
    // three short starts leave it at 1.
    const look = start();
    expect(shown(look)).toBe('pages v3');
    look.withdrawTry();
  }
  expect(shown(start())).toBe('pages v3');
  // The start before raised tries to 2 and never confirmed. This one finds the limit of 2 reached
  // and goes back to version 1.
  const third = start();
  expect(shown(third)).toBe('pages v1');
  publish(4);
  await take(third);
  expect(shown(start())).toBe('pages v4');
});

test('one that never came up is nothing to go back to', async () => {
  const hotUi = start();
  publish(1);
  await take(hotUi);
  // Version 3 replaces 2 while 2 is still on trial, so the way back keeps pointing at 1, the last
  // one confirmed.
  for (const seq of [2, 3]) {
    publish(seq);
    await hotUi.check();
    hotUi.apply();
  }
  hotUi.fail('crash');
  expect(shown(hotUi)).toBe('pages v1');
});

test.each([
  ['emptied', () => ''],
  ['torn', (text: string) => text.slice(1)],
])('files %s by a power cut are fetched again', async (_what, damage) => {
  publish(1);
  await take(start());
  for (const name of readdirSync(at('hot-ui/blobs'))) {
    const blob = at('hot-ui/blobs', name);
    writeFileSync(blob, damage(readFileSync(blob, 'utf8')));
  }
  const hotUi = start();
  // The damaged interface has no predecessor, so the built-in pages return. Its number is noted as
  // lost, which lets the same manifest in again although 1 is not newer than 1.
  expect(shown(hotUi)).toBe('pages built in');
  await take(hotUi);
  expect(shown(start())).toBe('pages v1');
  // A damaged file of a waiting interface is found before the swap.
  publish(2);
  const next = start();
  await next.check();
  // Blobs are named by the hash of their content, so the text alone leads to the file.
  writeFileSync(at('hot-ui/blobs', sha256('code v2')), damage('code v2'));
  expect(next.apply()).toBe(false);
  await take(next);
  expect(shown(next)).toBe('pages v2');
});

test('an older interface whose files were damaged does not come back over a newer one', async () => {
  publish(1);
  await take(start());
  // Kept before version 2 is published, which puts its own manifest in the same place.
  const old = readFileSync(manifestFile());
  writeFileSync(at('hot-ui/blobs', sha256('code v1')), '');
  const hotUi = start();
  publish(2);
  await take(hotUi);
  writeFileSync(manifestFile(), old);
  // Number 1 was noted as lost, but that only helps while it is also the newest seen. Now 2 is, so
  // 1 is refused.
  expect(await hotUi.check()).toBe(false);
  expect(shown(start())).toBe('pages v2');
});

test.each(['', '{', 'null', '{"shell":1}'])(
  'a record that reads %j is as good as none',
  async (text) => {
    publish(1);
    await take(start());
    // The first two texts fail to parse; the other two are valid JSON without a usable record. All
    // must end in a fresh state, where number 1 counts as new again.
    writeFileSync(at('hot-ui/state.json'), text);
    const hotUi = start();
    expect(shown(hotUi)).toBe('pages built in');
    await take(hotUi);
  },
);

test('a new installation shows its own pages', async () => {
  publish(1);
  await take(start());
  // Another host file gives another identity, so the stored record no longer belongs to this build
  // and its blobs are cleared at boot.
  lay(at('host'), { 'index.js': 'newer host' });
  expect(shown(start())).toBe('pages built in');
  expect(readdirSync(at('hot-ui/blobs'))).toEqual([]);
  // The platform is part of the identity, even when the host files are the same.
  expect(shellIdOf(at('host'), 'win32')).not.toBe(shellIdOf(at('host'), 'darwin'));
});
