/*
 * Runs the encrypted store over an in-memory kv and a fake cipher, covering what gets stored, what
 * a failed read gives and which of several overlapping writes survives. The remaining tests cover
 * its IPC access, the development sign-in wrapped around it and the decision whether the process
 * may end at once. The cipher reads isAvailable and waiting at each call, so a test can change
 * them under a vault it has already built; beforeEach puts them back.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createTestIpc } from '../bridge/testIpc';
import { type KvStore, openKvStore } from '../data/kv';
import { canExitFast } from './cryptKey';
import { withDevLogin } from './devLogin';
import { type Cipher, createSecureStore, registerVaultIpc } from './secureStore';

let isAvailable: boolean;
/** Encryptions wait here until a test lets them finish, in any order. */
let waiting: (() => void)[] | null;
const cipher: Cipher = {
  isAvailable: async () => isAvailable,
  async encrypt(text) {
    // While waiting is null the promise resolves at once; with an array, its resolver is parked
    // there for the test to call.
    await new Promise<void>((resolve) => (waiting ? waiting.push(resolve) : resolve()));
    return new TextEncoder().encode(`locked${text}`);
  },
  async decrypt(bytes) {
    const text = new TextDecoder().decode(bytes);
    // Bytes without the prefix fail as they would under a different key; the 6 below is the length
    // of that prefix.
    if (!text.startsWith('locked')) throw new Error('Another key');
    return text.slice(6);
  },
};

let kv: KvStore;
const onFailed = vi.fn();
beforeEach(() => {
  kv = openKvStore(':memory:');
  isAvailable = true;
  waiting = null;
  onFailed.mockClear();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

test('stores only encrypted text, and nothing at all without encryption', async () => {
  const vault = createSecureStore(kv, cipher, onFailed);
  await vault.set('kiv-sync', { token: 'secret' });
  expect(JSON.stringify(kv.get('main', null))).not.toContain('secret');
  expect(await vault.get('kiv-sync')).toEqual({ token: 'secret' });
  expect(await vault.get('never')).toBeNull();

  isAvailable = false;
  // Without encryption a read gives null but must leave the entry alone, as the same read succeeds
  // once isAvailable is true again.
  expect(await vault.get('kiv-sync')).toBeNull();
  await expect(vault.set('kiv-sync', 1)).rejects.toThrow('系统钥匙串不可用，没法安全保存');
  expect(onFailed).toHaveBeenCalledTimes(1);
  isAvailable = true;
  expect(await vault.get('kiv-sync')).toEqual({ token: 'secret' });

  isAvailable = false;
  // Storing null removes the entry and needs no cipher, so it has to work while encryption is
  // unavailable.
  await vault.set('kiv-sync', null);
  expect(kv.get('main', null)).toEqual({});

  isAvailable = true;
  kv.set('main', { 'vault:damaged': '!!', 'vault:other': 42 });
  expect([await vault.get('damaged'), await vault.get('other')]).toEqual([null, null]);
  // A value that cannot be read comes back as null, yet reading must not delete it.
  expect(kv.get('main', ['vault:damaged'])).toEqual({ 'vault:damaged': '!!' });
});

// A null write encrypts nothing, so finish names only the parked encryptions, in order of release.
// In the first row 'new' (index 1) finishes before 'old' (index 0), and the late 'old' must not
// overwrite it. In the second, 'old' finishes after the removal and must not bring the value back.
test.each([
  { calls: ['old', 'new'], finish: [1, 0], stays: 'new' },
  { calls: ['old', null], finish: [0], stays: null },
  { calls: [null, 'new'], finish: [0], stays: 'new' },
])('of the quick writes $calls the last call wins', async ({ calls, finish, stays }) => {
  const vault = createSecureStore(kv, cipher, onFailed);
  const encryptions: (() => void)[] = [];
  waiting = encryptions;
  const writes = calls.map((value) => vault.set('kiv-account', value));
  // Every expected encryption must be parked first, or the optional call below would silently
  // release nothing.
  await vi.waitFor(() => expect(encryptions).toHaveLength(finish.length));
  for (const index of finish) {
    encryptions[index]?.();
    // A timer turn lets the released write run its remaining promise steps before the next one is
    // let go.
    await new Promise((resolve) => setTimeout(resolve));
  }
  await Promise.all(writes);
  expect(await vault.get('kiv-account')).toBe(stays);
});

test('answers the background page alone, and only to proper names', async () => {
  const host = createTestIpc();
  registerVaultIpc(
    host.ipc,
    createSecureStore(kv, cipher, onFailed),
    (sender) => (sender as unknown) === 'background page',
  );
  await host.call('vault:set', 'background page', 'kiv-sync', 7);
  expect(await host.call('vault:get', 'background page', 'kiv-sync')).toBe(7);
  // Each row breaks one condition only: a wrong sender with a good name, or the right sender with
  // a bad name.
  const refused = [
    ['application window', 'kiv-sync'],
    ...['a/b', '..', '', 'a'.repeat(65), 3].map((name) => ['background page', name]),
  ];
  for (const [sender, name] of refused) {
    const refusal = 'vault: 来源不受信任或请求格式不对';
    await expect(host.call('vault:get', sender, name)).rejects.toThrow(refusal);
    await expect(host.call('vault:set', sender, name, 1)).rejects.toThrow(refusal);
  }
});

test('the development sign-in never touches the stored account', async () => {
  const vault = createSecureStore(kv, cipher, onFailed);
  await vault.set('kiv-account', 'real');
  let time = 1;
  const wrapped = withDevLogin(vault, () => time);
  expect(await wrapped.get('kiv-account')).toMatchObject({ confirmedAt: 1 });
  time = 2;
  expect(await wrapped.get('kiv-account')).toMatchObject({ confirmedAt: 2 });
  // Clearing the account changes only what the wrapper answers, while other names pass through to
  // the real vault.
  await wrapped.set('kiv-account', null);
  await wrapped.set('kiv-sync', 'through');
  expect(await wrapped.get('kiv-account')).toBeNull();
  expect([await vault.get('kiv-account'), await vault.get('kiv-sync')]).toEqual([
    'real',
    'through',
  ]);
});

// On win32, once the cipher has been used, a fast end needs os_crypt.encrypted_key in the local
// state; no text at all or an empty os_crypt both mean waiting.
test.each([
  { platform: 'darwin', cipherUsed: true, localState: null, fast: true },
  { platform: 'win32', cipherUsed: false, localState: null, fast: true },
  { platform: 'win32', cipherUsed: true, localState: null, fast: false },
  { platform: 'win32', cipherUsed: true, localState: '{"os_crypt":{}}', fast: false },
  {
    platform: 'win32',
    cipherUsed: true,
    fast: true,
    localState: '{"os_crypt":{"encrypted_key":"x"}}',
  },
])('may end at once on $platform with $localState: $fast', ({ localState, fast, ...run }) => {
  expect(canExitFast({ ...run, readLocalState: () => localState })).toBe(fast);
});
