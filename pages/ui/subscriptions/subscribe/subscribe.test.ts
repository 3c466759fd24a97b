/*
 * Checks how errors become failures, how failures become text, and how the list of blocked hosts
 * is loaded and matched. That list is state of the module and outlives a test, so the cases on
 * texts come before the test that fills it.
 */
import { expect, test } from 'vitest';
import { isBlockedFeedHost, loadBlockedFeedHosts } from './blockedFeedHosts';
import { classifySubscribeFailure, subscribeFailureText } from './subscribeFailure';

const CLOSED = 'https://feed.xyzfm.space/a';

// "14041" contains 404 but is no status, because digits stand on both sides of it.
test.each([
  ['Error invoking remote method: Error: sources-full:50', { full: 50 }],
  ['Error invoking remote method: Error: 404', { http: 404 }],
  ['item 14041 is gone', 'retry'],
  ['offline', 'retry'],
] as const)('takes "%s" for %o', (message, failure) => {
  expect(classifySubscribeFailure(new Error(message))).toEqual(failure);
});

test.each([
  [{ full: 50 }, CLOSED, '订阅已满 50 个，先退订几个再订'],
  [{ http: 403 }, CLOSED, '没订上：小宇宙不让第三方直接读这档的源'],
  [{ http: 404 }, CLOSED, '没订上：源回了 404'],
  ['retry', CLOSED, '没订上：小宇宙不让第三方直接读这档的源'],
  ['retry', undefined, '没订上，再试一次'],
] as const)('explains %o of %s', (failure, url, text) => {
  expect(subscribeFailureText(failure, url)).toBe(text);
});

test('knows the hosts that some networks cannot reach', async () => {
  const answer = (reply: unknown) => async () => Response.json(reply);
  const isBlocked = () =>
    ['https://cdn.far.example/a.mp3', 'https://sofar.example/'].map(isBlockedFeedHost);
  // The capital is lowered and the number 3 dropped, which leaves far.example. It covers
  // cdn.far.example but not sofar.example, which merely ends in the same letters.
  await loadBlockedFeedHosts(answer({ v: 1, blocked: ['Far.example', 3] }));
  expect(isBlocked()).toEqual([true, false]);
  // A reply with another version is ignored, so the earlier list must still hold.
  await loadBlockedFeedHosts(answer({ v: 2, blocked: ['sofar.example'] }));
  expect(isBlocked()).toEqual([true, false]);
  expect(subscribeFailureText('retry', 'https://far.example/feed')).toBe(
    '没订上：这个节目的服务器在你所在的网络可能无法访问',
  );
});
