import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, test, vi } from 'vitest';
import { net } from './net';
import { session } from './session';

const lookup = vi.hoisted(() => vi.fn());
vi.mock('node:dns/promises', () => ({ lookup }));

test('a request connects to the address that the host was told, whatever the name means by then', async () => {
  lookup.mockResolvedValueOnce([{ address: '127.0.0.1' }]);
  lookup.mockResolvedValue([{ address: '127.0.0.9' }]);
  const server = createServer((_, response) => response.end('here')).listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;

  const guarded = session.fromPartition('guarded');
  const told: unknown[] = [];
  const filter = { urls: ['http://*/*'] };
  guarded.webRequest.onBeforeRequest(filter, async ({ url }, answer) => {
    told.push((await guarded.resolveHost(new URL(url).hostname)).endpoints);
    answer({ cancel: url.endsWith('/no') });
  });
  guarded.webRequest.onResponseStarted(filter, ({ ip }) => told.push(ip));
  const get = (path: string) =>
    new Promise((resolve, reject) => {
      const url = `http://changing.example:${port}${path}`;
      net
        .request({ url, session: guarded, redirect: 'manual' })
        .on('response', (message) => message.on('data', (chunk: Buffer) => resolve(`${chunk}`)))
        .on('error', reject)
        .end();
    });

  expect(await get('/')).toBe('here');
  expect(told).toEqual([[{ address: '127.0.0.1', family: 'ipv4' }], '127.0.0.1']);
  await expect(get('/no')).rejects.toThrow('net::ERR_BLOCKED_BY_CLIENT');
  server.close();
});
