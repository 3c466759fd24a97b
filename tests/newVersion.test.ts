/*
 * Installs a packed version, offers it a newer one through a local update server, and checks what
 * the application accepts. Two versions are packed from the same built code, signed with one key
 * and published to one feed; the older is unpacked as the installation. The server's tampering
 * hook is the shared switch: each case sets it, asks for an update and reads the answer. Only when
 * the hook is cleared may the new version arrive, and it takes over after a regular close. The
 * server must run before anything is packed, since its address is written into the code.
 */
import { execFileSync } from 'node:child_process';
import {
  cpSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  readlinkSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import {
  createUpdateServer,
  type Tampering,
  type UpdateServer,
} from '../fixtures/updates/createUpdateServer';
import type { UpdateState } from '../src/bridge/channels/app';
import { DEFAULT_DEPLOYMENT } from '../src/settings/serversAndAddresses';
import { writeLinuxArchive } from '../tools/packaging/linuxArchive';
import { publishArchive } from '../tools/release/publish';
import { passingKey } from '../tools/release/releaseKey';
import { copyBuilt } from './support/copyBuilt';
import { launchApp } from './support/launchApp';

/**
 * The public half is written into the packed code and the key signs what is published, so both
 * have to come from this one value.
 */
const key = passingKey();
const root = mkdtempSync(join(tmpdir(), 'new-version-'));
const feed = join(root, 'feed');
const apps = join(root, 'apps');
/**
 * This is a symbolic link to the folder of the current version. Starting through it runs whichever
 * version it points to.
 */
const installation = join(apps, 'Tessaline/app');
const userData = join(root, 'config/Tessaline');
let server: UpdateServer;

/** A packed version, with the addresses and keys of a deployment built in. */
function pack(version: string): string {
  // Both versions are packed from this one folder, so the second call writes over the first one's
  // files. Only the archive carries the version in its name.
  const folder = join(root, 'unpacked');
  const app = join(folder, 'resources/app');
  mkdirSync(app, { recursive: true });
  copyBuilt('', join(app, 'dist'));
  // The listing is recursive and holds folders too, with names relative to dist/main; only the
  // scripts are read.
  for (const name of readdirSync(join(app, 'dist/main'), { recursive: true, encoding: 'utf8' })) {
    const file = join(app, 'dist/main', name);
    if (!name.endsWith('.js')) continue;
    const code = readFileSync(file, 'utf8');
    // The default address and key stand as plain text in the built scripts and are swapped there.
    // Without this the packed application would ask the default update server and expect another
    // key.
    const ours = code
      .replaceAll(DEFAULT_DEPLOYMENT.updateUrl, server.url)
      .replaceAll(DEFAULT_DEPLOYMENT.updatePublicKey, key.publicKey);
    if (ours !== code) writeFileSync(file, ours);
  }
  // The version given here is what sets the two otherwise equal builds apart, and the last run
  // reports it.
  const facts = { name: 'tessaline', productName: 'Tessaline', version, type: 'module' };
  writeFileSync(join(app, 'package.json'), JSON.stringify(facts));
  writeFileSync(join(folder, 'resources/app-update.yml'), 'publisherName: Tessaline\n');
  const archive = join(root, `${version}.tar.gz`);
  writeLinuxArchive(version, folder, archive);
  return archive;
}

const start = () =>
  launchApp({
    entry: join(installation, 'resources/app/dist/main/index.js'),
    userData,
    env: {
      XDG_CONFIG_HOME: join(root, 'config'),
      XDG_DATA_HOME: join(root, 'data'),
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=en-US',
    },
  });

/** What the user is told after asking. */
async function check(page: Page): Promise<UpdateState> {
  // The listener is added before the check begins, so no state is missed. States on the way are
  // passed over, and so is a failure nobody asked for, which may come from the application's own
  // look for updates. The first ready state or asked failure removes the listener and becomes the
  // answer.
  return page.evaluate(`new Promise((resolve) => {
    const undo = tessaline.onUpdateState((state) => {
      if (state.kind !== 'ready' && (state.kind !== 'failed' || !state.asked)) return;
      undo();
      resolve(state);
    });
    tessaline.checkUpdate();
  })`);
}

beforeAll(async () => {
  server = await createUpdateServer(feed);
  const archive = pack('0.1.0');
  mkdirSync(apps);
  execFileSync('tar', ['-xzf', archive, '-C', apps]);
  await publishArchive({ feed, archive, version: '0.1.0' }, key);
  // The channel file of 0.1.0 is put aside now because publishing 0.2.0 replaces it. A later case
  // takes the old checksum from it.
  cpSync(join(feed, 'desktop/linux/latest-linux.yml'), join(root, 'old.yml'));
  await publishArchive({ feed, archive: pack('0.2.0'), version: '0.2.0' }, key);
});

afterAll(async () => {
  await server.close();
  rmSync(root, { recursive: true, force: true, maxRetries: 20 });
});

const CHANNEL = /latest-linux\.yml$/;
const BUILD = /\.tar\.gz$/;
const SIGNATURE = /\.sig$/;
/**
 * Limits a tampering to the requests whose path matches. For other paths the hook returns
 * undefined, so a case about the signature leaves the channel file and the build as they are.
 */
const on =
  (asked: RegExp, tampering: (file: Uint8Array) => Tampering): UpdateServer['tamper'] =>
  (path, file) =>
    asked.test(path) ? tampering(file ?? new Uint8Array()) : undefined;
const edit = (asked: RegExp, change: (text: string) => string) =>
  on(asked, (file) => ({ body: change(String(file)) }));
/**
 * Read only when the case runs: while this module loads, nothing has been published yet.
 */
const older = () => readFileSync(join(feed, 'desktop/linux/Tessaline-0.1.0.tar.gz'));

const OFFLINE = '连不上更新服务器';
const FORGED = '更新包的签名对不上';
/**
 * Each entry holds a name for the failure message, the hook and the expected reason. A string is
 * matched as a pattern anywhere in the reason, so 'HTTP 500' may stand within a longer sentence,
 * while /.+/ accepts any reason that isn't empty.
 */
const tampered: readonly [string, UpdateServer['tamper'], string | RegExp][] = [
  ['no channel file', on(CHANNEL, () => ({ status: 404 })), '更新源上找不到 latest-linux.yml'],
  ['an error of the server', on(CHANNEL, () => ({ status: 500 })), 'HTTP 500'],
  ['a page of a hotel', edit(CHANNEL, () => '<html>'), /.+/],
  ['a version that is a path', edit(CHANNEL, (text) => text.replace('0.2.0', '../x')), /.+/],
  ['no build', edit(CHANNEL, (text) => text.replace(/^path.*/m, '')), '更新包里没有安装文件'],
  ['a channel file that breaks off', on(CHANNEL, () => 'cut'), OFFLINE],
  ['a build that breaks off', on(BUILD, () => 'cut'), OFFLINE],
  ['no build where it should be', on(BUILD, () => ({ status: 404 })), 'HTTP 404'],
  ['another build', on(BUILD, () => ({ body: 'program' })), FORGED],
  ['an older build under a new name', on(BUILD, () => ({ body: older() })), FORGED],
  [
    'an older build under a new name, with its checksum',
    edit(CHANNEL, (text) =>
      text.replaceAll('Tessaline-0.2.0', 'Tessaline-0.1.0').replaceAll(/sha512: .*/g, () => {
        // With the file name and every checksum taken from 0.1.0, the channel file agrees with the
        // old archive while its version still says 0.2.0. A checksum alone would let this pass, so
        // the signature has to refuse it.
        const old = readFileSync(join(root, 'old.yml'), 'utf8');
        return old.match(/sha512: .*/)?.[0] ?? '';
      }),
    ),
    FORGED,
  ],
  ['no signature', on(SIGNATURE, () => ({ status: 404 })), FORGED],
  ['an empty signature', edit(SIGNATURE, () => ' \n'), FORGED],
  ['a signature by another key', edit(SIGNATURE, () => passingKey().sign('x')), FORGED],
  ['a signature that breaks off', on(SIGNATURE, () => 'cut'), FORGED],
];

test('refuses every tampered build in one sentence, takes the good one, and keeps the data', async () => {
  // The application looks by itself as soon as it has the focus.
  server.tamper = () => ({ status: 503 });
  const app = await start();
  const page = await app.page('app');
  // Stored by the old version and read back by the new one at the end, to show that an update
  // leaves the user's data alone.
  await page.evaluate(`tessaline.kv.set('local', { mine: 42 })`);
  for (const [what, tamper, reason] of tampered) {
    server.tamper = tamper;
    const state = await check(page);
    expect(state, what).toEqual({
      kind: 'failed',
      reason: expect.stringMatching(reason),
      asked: true,
    });
    // The comparison with 'failed' narrows the type so that the reason can be read; the
    // expectation above has already settled the kind.
    expect(state.kind === 'failed' && state.reason, what).not.toContain('\n');
    // A refused build may leave nothing beside the installation: the link, the folder of 0.1.0 and
    // the tessaline entry are the whole list after every case.
    expect(readdirSync(dirname(installation)), what).toEqual(['app', 'app-0.1.0', 'tessaline']);
  }
  server.tamper = undefined;
  expect(await check(page)).toMatchObject({ kind: 'ready', version: '0.2.0' });
  // Whoever pulls the plug now still has the old version.
  await app.kill();
  const second = await start();
  // Being ready isn't being installed. After the kill the link still names 0.1.0; only the regular
  // close of this second run lets the third one report 0.2.0.
  expect(readlinkSync(installation)).toContain('0.1.0');
  expect(await check(await second.page('app'))).toMatchObject({ kind: 'ready' });
  await second.close();
  const third = await start();
  const updated = await third.page('app');
  expect(await updated.evaluate('tessaline.appVersion()')).toBe('0.2.0');
  expect(await updated.evaluate(`tessaline.kv.get('local', ['mine'])`)).toEqual({ mine: 42 });
  // With the next look for updates the old version goes.
  await updated.evaluate('tessaline.checkUpdate()');
  const left = () => readdirSync(dirname(installation));
  // The removal isn't awaited by the check itself, so the folder is polled until 0.1.0 is gone.
  await expect.poll(left).toEqual(['app', 'app-0.2.0', 'tessaline']);
  await third.close();
});
