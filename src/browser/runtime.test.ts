/*
 * Drives one page's runtime shim through a fake relay whose callbacks the tests trigger by hand.
 * Incoming requests must bring exactly one reply under their id, a failed outgoing request must
 * reach observers and caller, and a start must tell of an installation or update before the
 * startup.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Bridge } from '../bridge/channels';
import type { RuntimeDelivery, RuntimeResult } from '../bridge/relayedRequests';
import { createRuntimeShim, type MessageListener } from './runtime';

const sender = { id: 'tessaline-desktop', url: 'app://ui/ui/index.html' };

function createPage({ isFirstRun = async () => false } = {}) {
  let deliver: (delivery: RuntimeDelivery) => void = () => {};
  let start: () => void = () => {};
  const send = vi.fn(async (_body?: string): Promise<RuntimeResult> => ({ ok: true }));
  const reply = vi.fn<Bridge['runtime']['reply']>();
  const relay: Bridge['runtime'] = {
    send,
    reply,
    onMessage: (listener) => {
      deliver = listener;
    },
    onStarted: (listener) => {
      start = listener;
    },
  };
  const runtime = createRuntimeShim({
    relay,
    isFirstRun,
    platform: 'linux',
    dev: false,
    version: '1',
  });
  return {
    runtime,
    send,
    reply,
    // Looks the variable up at the time of the call, so it reaches the shim's listener whenever
    // that was registered.
    start: () => start(),
    deliver: (d: RuntimeDelivery) => deliver(d),
  };
}

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

const answersNow: MessageListener = (_message, _sender, reply) => reply('now');
/**
 * Returning true announces that the reply will follow, as in browser extensions; without it the
 * request would not wait for the timer.
 */
const answersLater: MessageListener = (_message, _sender, reply) => {
  setTimeout(() => reply('later'));
  return true;
};
/**
 * Stands before another listener in the table, to show that its failure doesn't keep the next one
 * from answering.
 */
const raises: MessageListener = () => {
  throw new Error('broken');
};

// With two answers the slow listener is registered first, yet the immediate reply wins and the
// timer's is dropped. A promise is not the value true, so that request ends without an answer.
test.each([
  { title: 'no listener', listeners: [], answer: undefined },
  { title: 'an answer at once', listeners: [answersNow], answer: '"now"' },
  { title: 'an answer later', listeners: [raises, answersLater], answer: '"later"' },
  { title: 'two answers', listeners: [answersLater, answersNow], answer: '"now"' },
  { title: 'a promise in place of true', listeners: [async () => true], answer: undefined },
])('a request is answered exactly once: $title', async ({ listeners, answer }) => {
  const { runtime, reply, deliver } = createPage();
  for (const listener of listeners) runtime.onMessage.addListener(listener);
  deliver({ id: 7, body: '{"type":"PING"}', sender });
  await vi.waitFor(() => expect(reply).toHaveBeenCalled());
  // The wait above ends at the first reply. This pause gives a second one, such as that from the
  // timer, time to show up before the calls are counted.
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect(reply.mock.calls).toEqual([[7, answer]]);
});

test('observers hear a failure of the relay before the caller does', async () => {
  const { runtime, send } = createPage();
  send.mockResolvedValueOnce({ ok: false, error: '后台没有回应，请稍后再试' });
  const heard = vi.fn();
  runtime.onReply(heard);
  const asked = runtime.sendMessage({ type: 'PING' });
  await expect(asked).rejects.toThrow('后台没有回应，请稍后再试');
  // Checked without waiting: by the time the caller sees the rejection, the observer must have
  // been called.
  expect(heard).toHaveBeenCalledWith({ type: 'PING' }, { error: '后台没有回应，请稍后再试' });
});

// A failed look at the first-run state counts as an update, and the startup is still told.
test.each([
  { isFirstRun: async () => true, reason: 'install' },
  { isFirstRun: async () => false, reason: 'update' },
  { isFirstRun: () => Promise.reject(new Error('closed')), reason: 'update' },
])('each start tells first "$reason", then the start itself', async ({ isFirstRun, reason }) => {
  const { runtime, start } = createPage({ isFirstRun });
  const heard: unknown[] = [];
  runtime.onStartup.addListener(() => heard.push('startup'));
  runtime.onInstalled.addListener((details) => heard.push(details));
  start();
  await vi.waitFor(() => expect(heard).toEqual([{ reason }, 'startup']));
});
