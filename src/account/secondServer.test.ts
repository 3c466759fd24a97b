/*
 * Checks when `withMirror` turns to the second server and when it must not, with request functions
 * that stand in for the network. Some of them record what they were asked, so a test can tell a
 * request sent once from one sent again. The last test is about `readReaderPolicy` and needs no
 * server.
 */
import { expect, test, vi } from 'vitest';
import { readReaderPolicy } from './limitsFromServer';
import { withMirror } from './secondServer';

const ours = 'https://first.example/auth/v1/token?x=1';

function createServers(reachable: readonly string[]) {
  const asked: string[] = [];
  const request = vi.fn(async (input: RequestInfo | URL, init?: RequestInit) => {
    const sent = new Request(input, init);
    const { host } = new URL(sent.url);
    // Recorded before the checks below, so attempts that fail count too. Without a body only the
    // host remains.
    asked.push(`${host} ${await sent.text()}`.trim());
    sent.signal.throwIfAborted();
    if (!reachable.includes(host)) throw new TypeError(`${host} is gone`);
    return new Response('', { status: 500 });
  });
  // The slash at the end has to be stripped by `withMirror`. Otherwise the rest of the address
  // would begin with `auth`, not with a slash, and no request would count as one for the first
  // server.
  return { asked, send: withMirror('https://first.example/', 'https://mirror.example', request) };
}

test('once the first server is out of reach, the mirror answers for good', async () => {
  const { asked, send } = createServers(['mirror.example']);
  await send(new Request(ours, { method: 'POST', body: 'secret' }));
  await send(new URL(ours));
  // The body reaches both servers, as the mirror gets a copy. The second request skips the first
  // server.
  expect(asked).toEqual(['first.example secret', 'mirror.example secret', 'mirror.example']);
  expect(send.usingMirror()).toBe(true);
});

test('a first server that never answers is out of reach too', async () => {
  vi.useFakeTimers();
  const send = withMirror('https://first.example', 'https://mirror.example', (input, init) =>
    String(input).startsWith('https://mirror')
      ? Promise.resolve(new Response('found'))
      : new Promise((_, reject) => init?.signal?.addEventListener('abort', reject)),
  );
  const answer = send(ours);
  // After 5 seconds of silence the health check goes out, and it gets 5 seconds as well. Only then
  // is the first request aborted.
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  expect(await (await answer).text()).toBe('found');
});

test('a first server that is only slow gets a request once', async () => {
  vi.useFakeTimers();
  const asked: string[] = [];
  const send = withMirror('https://first.example', 'https://mirror.example', async (input) => {
    asked.push(String(input));
    if (input === ours) await new Promise((resolve) => setTimeout(resolve, 15_000));
    return new Response('found');
  });
  const answer = send(ours, { method: 'POST' });
  await vi.advanceTimersByTimeAsync(15_000);
  vi.useRealTimers();
  expect(await (await answer).text()).toBe('found');
  // The health check at 5 seconds is answered, so the request may go on until its answer comes at
  // 15.
  expect(asked.filter((address) => address !== 'https://first.example/auth/v1/health')).toEqual([
    ours,
  ]);
  expect(send.usingMirror()).toBe(false);
});

test("another network's page is no answer of ours", async () => {
  const headers = { 'content-type': 'text/html; charset=utf-8' };
  const send = withMirror(
    'https://first.example',
    'https://mirror.example',
    async () => new Response('<!doctype html>', { headers }),
  );
  await expect(send(ours)).rejects.toThrow('web page');
  // The mirror's answer is a web page too, and the switch is made only after a proper answer.
  expect(send.usingMirror()).toBe(false);
});

// The second address begins with the same text as the first server's, but goes on with `.org`, so
// it is passed through.
test.each([
  { title: 'an error status is an answer', address: ours, reachable: ['first.example'] },
  { title: 'another host', address: 'https://first.example.org/', reachable: [] },
  { title: 'a cancelled request', address: ours, signal: AbortSignal.abort(), reachable: [] },
])('no mirror for $title', async ({ address, reachable, signal }) => {
  const { asked, send } = createServers(reachable);
  // Two of the cases reject, which doesn't matter here: only the number of requests and the switch
  // do.
  await send(address, { signal }).catch(() => undefined);
  expect(asked.length).toBeLessThan(2);
  expect(send.usingMirror()).toBe(false);
});

// A limit of 0 voids the whole policy, while a malformed list is left out and a list loses just
// its bad entries.
test.each([
  { reply: { sourcesLimit: 0 }, policy: undefined },
  { reply: { sourcesLimit: 80, noFullText: 'x' }, policy: { sourcesLimit: 80 } },
  {
    reply: { sourcesLimit: 80, noFullText: ['news.example', 'Upper.example', '-a.example', 'x'] },
    policy: { sourcesLimit: 80, noFullText: ['news.example'] },
  },
])('reads the policy $reply', ({ reply, policy }) => {
  expect(readReaderPolicy(reply)).toEqual(policy);
});
