import { generateKeyPairSync, sign } from 'node:crypto';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { UpdateState } from '../../../src/bridge/channels/app';
import type { InstallerUpdaterOptions } from './downloadAndInstall';
import { installerSigMessage, sha512Of, verifyInstaller } from './installerSignature';
import { outdated } from './isOlderVersion';
import { MANUAL_ONLY, reasonOf } from './updateErrors';
import { startUpdater } from './updater';

const SERVER = 'https://update.test';
const LATEST = `${SERVER}/desktop/win/Tessaline-Setup-latest.exe`;

function start({
  gate,
  canUpdateItself = true,
  platform = 'win32',
}: {
  gate?: object;
  canUpdateItself?: boolean;
  platform?: NodeJS.Platform;
} = {}) {
  const states: UpdateState[] = [];
  const installer = {
    asksBeforeInstalling: true,
    start: vi.fn<(options: InstallerUpdaterOptions) => void>(),
    check: vi.fn(),
    quitAndInstall: vi.fn(),
  };
  const updater = startUpdater((state) => states.push(state), {
    installer,
    platform,
    version: '1.2.0',
    canUpdateItself,
    updateUrl: SERVER,
    publicKey: '',
    // Without a gate the server answers 404, so no minimum version applies.
    fetch: async () => (gate ? Response.json(gate) : new Response('', { status: 404 })),
  });
  // The callbacks that the updater handed to the installer; calling them plays the installer's
  // part.
  const options = installer.start.mock.calls[0]?.[0];
  if (!options) throw new Error('The installer updater was not started');
  /** What was reported since the last question. */
  const told = async () => {
    // Moving the clock by nothing lets pending promises settle, such as the answer with the gate.
    // The splice then empties the list, so the next call sees only newer states.
    await vi.advanceTimersByTimeAsync(0);
    return states.splice(0);
  };
  return { updater, installer, events: options.events, told };
}

// The clock has to be fake before `start` runs, or the updater's first look would wait for real
// seconds.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('shows the results of a check to whoever asked for it, and to nobody else', async () => {
  const { updater, installer, events, told } = start();
  // The first look comes by itself after 30 seconds, so its states carry no `asked`.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(installer.check).toHaveBeenCalledTimes(1);
  events.checking();
  events.failed(new Error('net::ERR_INTERNET_DISCONNECTED'));
  updater.check();
  events.checking();
  events.notAvailable('1.2.0');
  expect(await told()).toEqual([
    { kind: 'checking' },
    { kind: 'failed', reason: '连不上更新服务器' },
    { kind: 'checking', asked: true },
    { kind: 'latest', version: '1.2.0', asked: true },
  ]);
});

test('lets the user join a download that runs by itself, and see it fail', async () => {
  const { updater, installer, events, told } = start();
  events.available('1.3.0');
  // Percentages are rounded: 41.6 is reported as 42.
  events.progress(41.6);
  updater.check();
  events.failed(new Error('read ECONNRESET'));
  // Asking during a download starts no second check; it repeats the current state with `asked`,
  // and the later failure then carries it too.
  expect(installer.check).not.toHaveBeenCalled();
  expect(await told()).toEqual([
    { kind: 'downloading', version: '1.3.0', percent: 0 },
    { kind: 'downloading', version: '1.3.0', percent: 42 },
    { kind: 'downloading', version: '1.3.0', percent: 42, asked: true },
    { kind: 'failed', reason: '连不上更新服务器', asked: true },
  ]);
});

test('installs what is ready, and says so when the restart does not come', async () => {
  const { updater, installer, events, told } = start();
  // Nothing is ready yet, so this must do nothing. Of the three calls to `install` only the second
  // reaches the installer.
  updater.install();
  events.available('1.3.0');
  events.downloaded('1.3.0');
  updater.check();
  updater.install();
  updater.install();
  // Long enough for the updater to give up waiting for the restart.
  await vi.advanceTimersByTimeAsync(40_000);
  expect(installer.quitAndInstall).toHaveBeenCalledTimes(1);
  expect((await told()).slice(1)).toEqual([
    { kind: 'ready', version: '1.3.0' },
    { kind: 'ready', version: '1.3.0', asked: true },
    { kind: 'installing', version: '1.3.0' },
    { kind: 'failed', reason: '没能重启安装，可以退出 Tessaline 再打开', asked: true },
  ]);
});

test('tells a build that is too old where to find the newest, until that one is ready', async () => {
  // Parts compare as numbers, so 1.2.0 is older than 1.10 because 2 is less than 10. The `mac`
  // section must not matter on Windows.
  const gate = { win: { minVersion: '1.10', notes: '新内容' }, mac: { minVersion: '9' } };
  const { updater, events, told } = start({ gate });
  updater.check();
  const mustUpdate = { kind: 'mustUpdate', version: '1.10', url: LATEST };
  expect(await told()).toEqual([mustUpdate]);
  events.failed(Object.assign(new Error(), { code: 'ERR_UPDATER_CHANNEL_FILE_NOT_FOUND' }));
  expect((await told())[1]).toEqual({
    ...mustUpdate,
    error: '更新没成功：更新源上找不到 latest.yml',
  });
  // 1.10.0 satisfies 1.10, since a missing part counts as 0. With that build ready the demand to
  // update gives way to the ordinary states.
  events.available('1.10.0');
  events.downloaded('1.10.0');
  // A later failure is reported but doesn't discard the downloaded build, so the next question is
  // answered with `ready` again.
  events.failed(new Error('net::ERR_INTERNET_DISCONNECTED'));
  updater.check();
  expect((await told()).slice(1)).toEqual([
    { kind: 'ready', version: '1.10.0', notes: '新内容' },
    { kind: 'failed', reason: '连不上更新服务器' },
    { kind: 'ready', version: '1.10.0', asked: true },
  ]);
});

test('leaves a way by hand to a required version that the feed lacks, or that does not install', async () => {
  const gate = { linux: { minVersion: '2.0' }, mac: { minVersion: '3' } };
  const { updater, events, told } = start({ gate, platform: 'linux' });
  const mustUpdate = {
    kind: 'mustUpdate',
    version: '2.0',
    url: `${SERVER}/desktop/linux/Tessaline-latest.tar.gz`,
  };
  // The feed's newest, 1.2.0, is itself older than 2.0, so waiting for the feed would not help.
  const isMissing = { ...mustUpdate, error: '这个版本太旧了，要更新到 2.0' };
  updater.check();
  events.notAvailable('1.2.0');
  expect((await told()).slice(1)).toEqual([isMissing]);
  events.notAvailable('1.2.0');
  expect((await told()).slice(1)).toEqual([isMissing]);

  events.available('2.0');
  events.downloaded('2.0');
  // The restart never comes. Version 2.0 is ready but stuck, so the demand returns with the link
  // for a download by hand.
  updater.install();
  await vi.advanceTimersByTimeAsync(40_000);
  const isStuck = { ...mustUpdate, error: expect.stringContaining('没能重启安装') };
  expect((await told()).at(-1)).toEqual(isStuck);
  // The next look finds it again, which changes nothing.
  events.available('2.0');
  // Downloading the same version again must not clear the stuck mark.
  events.downloaded('2.0');
  expect((await told()).at(-1)).toEqual(isStuck);
});

test('asks no feed for a copy that no installer made', async () => {
  const { updater, installer, told } = start({
    gate: { win: { minVersion: '2' } },
    canUpdateItself: false,
  });
  // Neither a question nor a return to the application may reach the installer here, yet the gate
  // is still read and the demand shown.
  updater.check();
  updater.onFocus();
  expect(await told()).toContainEqual({
    kind: 'mustUpdate',
    version: '2',
    url: LATEST,
    error: MANUAL_ONLY,
  });
  expect(installer.check).not.toHaveBeenCalled();
});

test('looks again when the user comes back, but not every time', async () => {
  const { updater, installer } = start();
  // Nothing has been looked for yet, so the first return looks at once; the second comes too soon.
  updater.onFocus();
  updater.onFocus();
  expect(installer.check).toHaveBeenCalledTimes(1);
  // The look at 30 seconds restarts the wait of 900 seconds, so 930 is the earliest moment at
  // which coming back looks again. The hourly look isn't due yet.
  await vi.advanceTimersByTimeAsync(930_000);
  const before = installer.check.mock.calls.length;
  updater.onFocus();
  expect(installer.check.mock.calls.length).toBe(before + 1);
});

// A word ends the comparison with "not older": `1.2.0-beta` equals 1.2.0 up to its fourth part,
// which is no number, and `next` stops at the first.
test.each([
  ['1.2', '1.2.0', false],
  ['1.2.0', '1.2', false],
  ['1.9.3', '1.10', true],
  ['1.2.0-beta', '1.2.0', false],
  ['next', '9', false],
])('%s is older than %s: %s', (local, min, expected) => {
  expect(outdated(local, min)).toBe(expected);
});

// Known codes are matched first, then the message. An unknown error keeps only its first line, so
// the headers are left out.
test.each([
  [{ code: 'ERR_UPDATER_ZIP_FILE_NOT_FOUND' }, '更新包里没有 zip'],
  [{ code: 'ERR_CHECKSUM_MISMATCH' }, '更新包的签名对不上'],
  [{ message: "ENOENT: no such file, open '/x/app-update.yml'" }, MANUAL_ONLY],
  [{ message: '500 Internal Server Error\nHeaders: {…}' }, '500 Internal Server Error'],
])('says in one sentence why %o stopped an update', (details, reason) => {
  expect(reasonOf(Object.assign(new Error(), details), 'darwin')).toBe(reason);
});

test('lets no installer run but the one that was signed as this version', async () => {
  // Hashing streams a real file, which shouldn't depend on a stopped clock.
  vi.useRealTimers();
  const folder = mkdtempSync(join(tmpdir(), 'installer-'));
  try {
    const file = join(folder, 'setup.exe');
    writeFileSync(file, 'program');
    const { privateKey, publicKey } = generateKeyPairSync('ed25519');
    const spki = publicKey.export({ type: 'spki', format: 'der' }).toString('base64');
    const message = Buffer.from(installerSigMessage('2.0.0', await sha512Of(file)));
    const signature = sign(null, message, privateKey).toString('base64');
    const check = (version: string | undefined, sig: string | null, key = spki) =>
      verifyInstaller({ file, version, publicKeySpkiB64: key, fetchSig: async () => sig });

    // Line breaks around the signature are trimmed before it is checked.
    expect(await check('2.0.0', `\n${signature}\n`)).toBeNull();
    // The version is part of the signed text, so a valid signature for 2.0.0 doesn't fit 2.0.1
    // even with the same file.
    expect(await check('2.0.1', signature)).toBe('安装包和签名对不上');
    // Only white space counts as no signature at all.
    expect(await check('2.0.0', ' \n')).toBe('取不到 Tessaline-Setup-2.0.0.exe.sig');
    expect(await check(undefined, signature)).toBe('不知道下的是哪个版本');
    // A key that can't be parsed ends as a reason, not as a rejected promise.
    expect(await check('2.0.0', signature, 'no key')).toMatch(/^验签出错：/);
    // Changed content gives another hash, so the old signature no longer fits.
    writeFileSync(file, 'other program');
    expect(await check('2.0.0', signature)).toBe('安装包和签名对不上');
  } finally {
    rmSync(folder, { recursive: true });
  }
});
