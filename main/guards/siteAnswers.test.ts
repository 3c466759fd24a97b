/*
 * Sends one made-up request through both stages of a session: the question before it leaves, then
 * the headers of its answer. A fake session keeps the listeners that get registered, so the test
 * can call them by hand. The name resolves to a public address in all rows, so the request passes,
 * and the answer is judged by its kind, its address and the proxy.
 */
import type { Session } from 'electron';
import { expect, test, vi } from 'vitest';
import { guard } from '../network';
import { checkSiteAnswers } from './siteAnswers';

type Listener = (details: object, answer: (reply: { cancel?: boolean }) => void) => void;

/** What our pages load from a name that had a public address when it was checked. */
test.each([
  { what: 'a cover from elsewhere', resourceType: 'image', ip: '93.184.215.14', isRefused: false },
  { what: 'a cover from the network', resourceType: 'image', ip: '192.168.1.1', isRefused: true },
  { what: 'sound from this machine', resourceType: 'media', ip: '::1', isRefused: true },
  { what: 'sound by a proxy here', resourceType: 'media', ip: '127.0.0.1', proxy: 'PROXY x:1' },
  { what: 'a chat service at home', resourceType: 'xhr', ip: '192.168.1.1', isRefused: false },
  { what: 'what is stored here', resourceType: 'image', isRefused: false },
])('$what: refused $isRefused', async ({ isRefused = false, proxy = 'DIRECT', ...details }) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const listeners: Record<string, Listener> = {};
  // Drops the filter, so the address patterns take no part in this test.
  const keep = (name: string) => (_filter: object, listener: Listener) => {
    listeners[name] = listener;
  };
  const session = {
    resolveHost: async () => ({ endpoints: [{ address: '93.184.215.14' }] }),
    resolveProxy: async () => proxy,
    webRequest: { onBeforeRequest: keep('request'), onHeadersReceived: keep('answer') },
  } as unknown as Session;
  const { isFromInside } = guard(session, undefined, ['media', 'image']);
  // No page is a reader here, so an answer that is let through gets an empty reply and keeps its
  // headers.
  checkSiteAnswers(session, () => false, isFromInside);

  // Without a registered listener the promise stays open, and the test runs into its time limit.
  const ask = (name: string) =>
    new Promise((resolve) =>
      listeners[name]?.({ url: 'https://a.example/1', ...details }, resolve),
    );
  expect(await ask('request')).toEqual({ cancel: false });
  expect(await ask('answer')).toEqual(isRefused ? { cancel: true } : {});
});
