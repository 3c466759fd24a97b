/*
 * Registers the store's channels on a test IPC with an in-memory database, then calls them as a
 * page would. One fake page serves as both the sender and the contents of the open window, so its
 * `send` shows what was broadcast. The tests cover broadcasts, refused arguments and a refused
 * origin.
 */
import type { WebContents } from 'electron';
import { beforeEach, expect, test, vi } from 'vitest';
import { createTestIpc } from '../bridge/testIpc';
import { addTrusted } from '../guards/ipcGuard';
import { type KvStore, openKvStore } from './kv';
import { registerKvIpc } from './kvChannels';

/**
 * `vi.mock` is moved above the imports, so the array that its factory uses has to be hoisted as
 * well.
 */
const { windows } = vi.hoisted(() => ({ windows: [] as unknown[] }));
vi.mock('electron', () => ({ BrowserWindow: { getAllWindows: () => windows }, ipcMain: {} }));

const page = { once: () => {}, isDestroyed: () => false, send: vi.fn() };
const sender = { sender: page, senderFrame: { url: 'app://ui/ui/index.html' } };
addTrusted(page as unknown as WebContents);

let kv: KvStore;
let host: ReturnType<typeof createTestIpc>;
beforeEach(() => {
  kv = openKvStore(':memory:');
  host = createTestIpc();
  registerKvIpc(kv, host.ipc);
  page.send.mockClear();
  // Changed in place, because the mock hands out this same array. The destroyed window has no
  // `webContents`, so an attempt to send to it would fail.
  windows.splice(
    0,
    windows.length,
    { isDestroyed: () => true },
    {
      isDestroyed: () => false,
      webContents: page,
    },
  );
});

test('tells every window of a change, and of nothing else', async () => {
  const change = { area: 'local', changes: { a: { newValue: 1 } } };
  expect(await host.call('kv:set', sender, 'local', { a: 1 })).toEqual(change);
  expect(await host.call('kv:set', sender, 'local', { a: 1 })).toBeNull();
  expect(await host.call('kv:get', sender, 'local', null)).toEqual({ a: 1 });
  expect(await host.call('kv:remove', sender, 'local', ['b'])).toBeNull();
  expect(await host.call('kv:clear', sender, 'local', 'ignored')).toEqual({
    area: 'local',
    changes: { a: { oldValue: 1 } },
  });
  expect(page.send.mock.calls).toEqual([
    ['kv:changed', change],
    ['kv:changed', { area: 'local', changes: { a: { oldValue: 1 } } }],
  ]);
});

// The sender is the accepted one and only the arguments are wrong: a bare string for keys, an
// array or null for items, and areas that aren't open to pages.
test.each([
  ['kv:get', 'local', 'installId'],
  ['kv:set', 'local', [1]],
  ['kv:set', 'local', null],
  ['kv:remove', 'local', 'installId'],
  ['kv:get', 'main', null],
  ['kv:clear', 'unknown'],
])('refuses %s on %s with %j', async (channel, ...args) => {
  await expect(host.call(channel, sender, ...args)).rejects.toThrow('kv: 请求格式不对');
});

test('refuses a page that left our own address', async () => {
  const elsewhere = { sender: page, senderFrame: { url: 'https://example.org/' } };
  await expect(host.call('kv:get', elsewhere, 'local', null)).rejects.toThrow('kv: 来源不受信任');
});
