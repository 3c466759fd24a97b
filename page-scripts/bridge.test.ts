/*
 * Runs the page's bridge without Electron. An `EventEmitter` joined to a mocked `invoke` and
 * `send` takes the place of the IPC object, so a test can refuse a call or emit an event as the
 * host would. Each test then checks what reaches the page, or what the page's call puts on its
 * channel.
 */
import { EventEmitter } from 'node:events';
import { expect, test, vi } from 'vitest';
import { createBridge, type PageIpc, readFacts } from './bridge';

const packaged = { version: '0', dev: false, skipOnboard: false, loginWall: true, noMini: false };

// A row names just what differs from the defaults. The value `saved=2` has a second `=`, and the
// split keeps the part before it: `startPage` is `saved`.
test.each([
  { argv: [], facts: packaged },
  {
    argv: ['--tessaline-version=1.4.12', '--tessaline-dev', '--tessaline-no-mini'],
    facts: { ...packaged, version: '1.4.12', dev: true, noMini: true },
  },
  {
    argv: ['--tessaline-no-onboard', '--tessaline-no-login-wall', '--tessaline-start=saved=2'],
    facts: { ...packaged, skipOnboard: true, loginWall: false, startPage: 'saved' },
  },
])('reads the switches $argv', ({ argv, facts }) => {
  expect(readFacts({ platform: 'linux', argv })).toEqual({ platform: 'linux', ...facts });
});

function createPage() {
  const events = new EventEmitter();
  const invoke = vi.fn<PageIpc['invoke']>(async () => undefined);
  const ipc = Object.assign(events, { invoke, send: vi.fn() }) as unknown as PageIpc;
  const pathOfFile = (file: File) =>
    file.name === 'made-by-the-page' ? '' : `/films/${file.name}`;
  return { invoke, events, bridge: createBridge(ipc, { platform: 'linux', argv: [] }, pathOfFile) };
}

test.each(['Error', 'SourcesFull', 'TypeError [ERR_INVALID_URL]'])(
  'a call refused with %s fails with the bare text of the host',
  async (name) => {
    const { bridge, invoke } = createPage();
    // The pattern takes off one name, with its code in brackets if it has one, so the host's own
    // `kv: ` must survive.
    const wrapping = `Error invoking remote method 'kv:get': ${name}: kv: 请求格式不对`;
    invoke.mockRejectedValueOnce(new Error(wrapping));
    await expect(bridge.kv.get('local', null)).rejects.toThrow(/^kv: 请求格式不对$/);
  },
);

test('every listener hears an event until it is taken away', () => {
  const { bridge, events } = createPage();
  const [first, second] = [vi.fn(), vi.fn()];
  const stopFirst = bridge.kv.onChanged(first);
  bridge.kv.onChanged(second);
  const change = { area: 'local', changes: {} };
  // The first argument is the framework's event object, which the bridge drops before it calls a
  // listener.
  events.emit('kv:changed', { sender: 'never shown to pages' }, change);
  stopFirst();
  events.emit('kv:changed', {}, change);
  expect(first.mock.calls).toEqual([[change]]);
  expect(second.mock.calls).toEqual([[change], [change]]);
});

test('dropped files travel as their paths, without those that have none', async () => {
  const { bridge, invoke } = createPage();
  await bridge.fs.dropped([new File([], 'a.mkv'), new File([], 'made-by-the-page')]);
  expect(invoke).toHaveBeenCalledWith('fs:dropped', ['/films/a.mkv']);
});
