/*
 * Checks how the host's own requests find their way, using real servers on this machine and a
 * faked name lookup. One test changes a name's address between two lookups and expects the request
 * to stick to the first; the other sends requests through a proxy named in the environment.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, test, vi } from 'vitest';
import { net } from './net';
import { userProxyFlags } from './proxy';
import { type Session, session } from './session';

/**
 * Mocks are moved above the imports, so the function they use must be created up there too.
 */
const lookup = vi.hoisted(() => vi.fn());
vi.mock('node:dns/promises', () => ({ lookup }));

/**
 * Settles with the first chunk, which is enough for these short bodies.
 */
const get = (from: Session, url: string) =>
  new Promise((resolve, reject) => {
    net
      .request({ url, session: from, redirect: 'manual' })
      .on('response', (message) => message.on('data', (chunk: Buffer) => resolve(`${chunk}`)))
      .on('error', reject)
      .end();
  });

test('a request connects to the address that the host was told, whatever the name means by then', async () => {
  lookup.mockResolvedValueOnce([{ address: '127.0.0.1' }]);
  // Later lookups give an address where the server doesn't listen, so a request that looked the
  // name up twice would fail to connect.
  lookup.mockResolvedValue([{ address: '127.0.0.9' }]);
  const server = createServer((_, response) => response.end('here')).listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;

  const guarded = session.fromPartition('guarded');
  const told: unknown[] = [];
  const filter = { urls: ['http://*/*'] };
  guarded.webRequest.onBeforeRequest(filter, async ({ url }, answer) => {
    // Asking for the address inside the hook is the point: the request already holds the name then
    // and must connect to the same answer.
    told.push((await guarded.resolveHost(new URL(url).hostname)).endpoints);
    answer({ cancel: url.endsWith('/no') });
  });
  guarded.webRequest.onResponseStarted(filter, ({ ip }) => told.push(ip));
  const site = `http://changing.example:${port}`;

  expect(await get(guarded, `${site}/`)).toBe('here');
  expect(told).toEqual([[{ address: '127.0.0.1', family: 'ipv4' }], '127.0.0.1']);
  await expect(get(guarded, `${site}/no`)).rejects.toThrow('net::ERR_BLOCKED_BY_CLIENT');
  server.close();
});

test('the application takes the proxy that the environment names, also for names unknown here', async () => {
  // Every lookup fails from here on, so far.example can only be reached by way of the proxy.
  lookup.mockRejectedValue(new Error('ENOTFOUND'));
  const asked: unknown[] = [];
  const proxy = createServer((request, response) => {
    asked.push(request.url);
    response.end('by way of it');
  });
  // A proxy either passes requests on or opens a way for them, as its client wishes.
  proxy.on('connect', ({ url }, socket) => {
    asked.push(url);
    // After the 200 the socket is handed back to the same server as a new connection, so a
    // tunnelled request gets the same answer as a forwarded one.
    socket.write('HTTP/1.1 200 OK\r\n\r\n');
    proxy.emit('connection', socket);
  });
  await once(proxy.listen(0, '127.0.0.1'), 'listening');
  const { port } = proxy.address() as AddressInfo;
  vi.stubEnv('http_proxy', `127.0.0.1:${port}`);
  vi.stubEnv('no_proxy', 'near.example');

  const read = async (url: string) => (await net.fetch(url)).text();
  expect(await read('http://far.example/')).toBe('by way of it');
  expect(await get(session.fromPartition('proxied'), 'http://far.example/')).toBe('by way of it');
  expect(await session.defaultSession.resolveProxy('http://far.example/')).toContain(`${port}`);
  // Requests that go directly must leave this count unchanged, which is checked at the end.
  const count = asked.length;
  // The entry near.example covers its subdomains as well.
  expect(await session.defaultSession.resolveProxy('http://www.near.example/')).toBe('DIRECT');
  // Pages go the same way.
  expect(userProxyFlags()).toEqual([
    `--proxy-server=http=http://127.0.0.1:${port}`,
    '--proxy-bypass-list=near.example;.near.example',
  ]);
  // This machine's own servers are asked directly.
  const own = createServer((_, response) => response.end('here')).listen(0, '127.0.0.1');
  await once(own, 'listening');
  expect(await read(`http://127.0.0.1:${(own.address() as AddressInfo).port}/`)).toBe('here');
  expect(asked).toHaveLength(count);
  own.close();
  proxy.close();
});
