/*
 * Runs the background page host on fake pages, a test IPC and fake timers. The host opens its
 * pages through openWindow, which collects them in `opened`; the tests emit page events by hand,
 * send requests and replies in the name of a page, and read what it received. Advancing the clock
 * drives the request limits, the hang check and the restart delays.
 */
import { EventEmitter } from 'node:events';
import type { BrowserWindow, WebContents } from 'electron';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { RuntimeDelivery } from '../../src/bridge/relayedRequests';
import { createTestIpc } from '../bridge/testIpc';
import { addTrusted } from '../guards/ipcGuard';
import { createBackgroundPage } from './backgroundPage';

const NO_REPLY = '后台没有回应，请稍后再试';
const PAGE_GONE = '后台刚才重启了，这次没有完成，请再试一次';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

function createTestPage(path: string) {
  const heard: [channel: string, ...args: unknown[]][] = [];
  const page = Object.assign(new EventEmitter(), {
    hung: false,
    isDestroyed: () => false,
    send: (...message: [string, ...unknown[]]) => void heard.push(message),
    setWindowOpenHandler: () => {},
    // A hung page gives a promise that never settles, so only the host's limit of 5 s ends the
    // check.
    executeJavaScript: () => (page.hung ? new Promise(() => {}) : Promise.resolve(true)),
    forcefullyCrashRenderer: () => page.emit('render-process-gone', {}, { reason: 'crashed' }),
  });
  return {
    page,
    event: { sender: page as unknown as WebContents, senderFrame: { url: `app://ui/${path}` } },
    deliveries: () =>
      heard
        .filter(([channel]) => channel === 'runtime:message')
        .map(([, delivery]) => delivery as RuntimeDelivery),
  };
}

function setUp() {
  const ui = createTestPage('ui/index.html');
  addTrusted(ui.event.sender);
  const opened: ReturnType<typeof createTestPage>[] = [];
  const ipc = createTestIpc();
  const host = createBackgroundPage({
    bridgeScript: '',
    pageArgs: [],
    ipc: ipc.ipc,
    appPage: () => ui.event.sender,
    openWindow() {
      const service = createTestPage('background/index.html');
      opened.push(service);
      const window = {
        webContents: service.page,
        loadURL: async () => {},
        close: () => {},
        isDestroyed: () => false,
        destroy: () => {},
      };
      return window as unknown as BrowserWindow;
    },
  });
  const newest = () => opened.at(-1) ?? expect.fail('No background page');
  return {
    ...ipc,
    host,
    ui,
    opened,
    newest,
    load() {
      newest().page.emit('did-finish-load');
      return newest();
    },
  };
}

test('passes a request to the other page and takes one answer, from that page alone', async () => {
  const { host, ui, load, call, send } = setUp();
  host.start();
  // The page is open but not loaded, so the request waits in the queue until load().
  const early = call('runtime:send', ui.event, '{"type":"A"}');
  const service = load();
  const [delivery] = service.deliveries();
  expect(delivery).toEqual({
    id: 1,
    body: '{"type":"A"}',
    sender: { id: 'tessaline-desktop', url: 'app://ui/ui/index.html' },
  });
  // Of these four replies only the third counts: the first comes from the asking page, the second
  // is no text, and the fourth finds the request already answered.
  send('runtime:reply', ui.event, 1, 'forged');
  send('runtime:reply', service.event, 1, 7);
  send('runtime:reply', service.event, 1, 'first');
  send('runtime:reply', service.event, 1, 'second');
  expect(await early).toEqual({ ok: true, body: 'first' });

  // The other direction: a request sent by the background page goes to the app page, and the ids
  // run on in one sequence.
  const back = call('runtime:send', service.event, undefined);
  expect(ui.deliveries()).toMatchObject([{ id: 2 }]);
  send('runtime:reply', ui.event, 2, undefined);
  expect(await back).toEqual({ ok: true });

  const question = host.ask({ type: 'B' });
  expect(service.deliveries()[1]).toMatchObject({
    body: '{"type":"B"}',
    sender: { url: 'app://main/' },
  });
  send('runtime:reply', service.event, 3, '{"n":1}');
  expect(await question).toEqual({ n: 1 });
});

test('refuses foreign frames and bodies that are no text', async () => {
  const { ui, call } = setUp();
  // The sender is the trusted app page, but the frame in it shows a foreign address.
  const foreign = { sender: ui.event.sender, senderFrame: { url: 'https://example.com/' } };
  await expect(call('runtime:send', foreign, '{}')).rejects.toThrow('runtime: 来源不受信任');
  await expect(call('runtime:send', ui.event, {})).rejects.toThrow('runtime: 消息格式不对');
});

test('crashes and rebuilds a page that hangs, and keeps what is still queued for the next', async () => {
  const { host, ui, load, call, opened } = setUp();
  host.start();
  const hung = load();
  const late = call('runtime:send', ui.event, 'late');
  await vi.advanceTimersByTimeAsync(10_000);
  hung.page.hung = true;
  const waiting = call('runtime:send', ui.event, 'waiting');
  // At 30 s `late` runs out of time, which starts the check of the page; 5 s later the page is
  // crashed, and `waiting`, then 25 s old, fails with it.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await late).toEqual({ ok: false, error: NO_REPLY });
  await vi.advanceTimersByTimeAsync(5_000);
  expect(await waiting).toEqual({ ok: false, error: PAGE_GONE });

  // No page is there now: after one failure the host waits 1 s, and the request stays queued
  // meanwhile.
  void call('runtime:send', ui.event, 'queued');
  expect(opened).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1_000);
  expect(opened).toHaveLength(2);
  expect(load().deliveries()).toMatchObject([{ body: 'queued' }]);
});

test('leaves a slow page alone', async () => {
  const { host, ui, load, call, opened } = setUp();
  host.start();
  load();
  void call('runtime:send', ui.event, 'slow');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(opened).toHaveLength(1);
});

test('a request that ran out of time in the queue reaches no page', async () => {
  const { host, ui, load, call } = setUp();
  const expired = call('runtime:send', ui.event, 'expired');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await expired).toEqual({ ok: false, error: NO_REPLY });
  host.start();
  expect(load().deliveries()).toEqual([]);
});

test('waits longer after each failure, and starts over once a page has lived a minute', async () => {
  const { host, load, newest, opened } = setUp();
  host.start();
  const waits: number[] = [];
  // Lets the newest page live for a while, crashes it and notes the seconds until the next one
  // opens. The delays are whole seconds, so steps of 500 ms measure them exactly.
  const crash = async (livedMs: number) => {
    load();
    await vi.advanceTimersByTimeAsync(livedMs);
    const before = opened.length;
    const since = Date.now();
    newest().page.forcefullyCrashRenderer();
    while (opened.length === before) await vi.advanceTimersByTimeAsync(500);
    waits.push((Date.now() - since) / 1000);
  };
  // Failures in a row double the wait from 1 s on; the seventh would give 64 s and is capped at
  // 60. After a minute of life the next failure counts as the first again.
  for (let n = 0; n < 7; n++) await crash(0);
  await crash(60_000);
  expect(waits).toEqual([1, 2, 4, 8, 16, 32, 60, 1]);

  // Neither loaded nor failed: stuck.
  const before = opened.length;
  // It takes 30 s until the load counts as stuck, then 2 s of waiting, since this is the second
  // failure in a row.
  await vi.advanceTimersByTimeAsync(32_000);
  expect(opened.length).toBe(before + 1);

  host.stop();
  // After stop() the host has no current page, so this crash starts no rebuild.
  newest().page.forcefullyCrashRenderer();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(opened.length).toBe(before + 1);
});
