import { once } from 'node:events';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { session } from 'electron';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { createWorld, redirect } from '../../fixtures/world';
import { guardedSession } from './guard';
import { createWebFetch } from './webFetch';

/** What a request to `/login` brings, as "host authorization". */
const seen: string[] = [];

function answer(request: IncomingMessage, response: ServerResponse) {
  const { pathname, searchParams } = new URL(request.url ?? '', 'http://x');
  const status = Number(searchParams.get('status') ?? 302);
  switch (pathname) {
    case '/to':
      response.writeHead(status, { location: searchParams.get('url') ?? '' }).end();
      break;
    case '/login':
      seen.push(`${request.headers.host} ${request.headers.authorization}`);
      response.end('in');
      break;
    case '/large':
      response.end(Buffer.alloc(20_000_000));
      break;
    case '/slow':
      response.write('begin');
      break;
    default:
      response.end('page');
  }
}

const servers = [createServer(answer), createServer(answer)];
let own = '';
let other = '';
beforeAll(async () => {
  for (const server of servers) await once(server.listen(0, '127.0.0.1'), 'listening');
  const [first, second] = servers.map((server) => (server.address() as AddressInfo).port);
  own = `http://127.0.0.1:${first}`;
  other = `http://127.0.0.1:${second}`;
});
afterAll(() => {
  for (const server of servers) server.close().closeAllConnections();
});

test('whatever a feed writes, nothing reaches this machine', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const world = await createWorld({
    sites: {
      'feeds.example': ({ query }) => {
        const next = query.get('to');
        return next ? redirect(next, 302) : { body: 'feed' };
      },
    },
  });
  world.addresses.set('trap.example', ['127.0.0.1']);
  vi.stubEnv('TESSALINE_CHROMIUM_SITES', world.env.TESSALINE_CHROMIUM_SITES);
  const { fetch } = guardedSession({
    allowOrigin: undefined,
    onBadAddress: () => {},
    feeds: () => [],
  });
  const after = (address: string) => `https://feeds.example/?to=${encodeURIComponent(address)}`;
  expect(await (await fetch(after('http://feeds.example/'))).text()).toBe('feed');

  const { port } = new URL(own);
  const names = ['127.0.0.1', '0x7f.1', '[::ffff:127.0.0.1]', '0', 'localhost', 'trap.example'];
  const inside = names.map((name) => `http://${name}:${port}/login`);
  for (const address of [...inside, ...inside.map(after), after(after(inside[0] ?? ''))]) {
    await expect(fetch(address), address).rejects.toThrow('net::ERR_BLOCKED_BY_CLIENT');
  }
  expect(seen).toEqual([]);
  vi.unstubAllEnvs();
  await world.close();
});

test('a time-out also ends a body that stalls', async () => {
  const { fetch } = guardedSession({ allowOrigin: own, onBadAddress: () => {}, feeds: () => [] });
  const response = await fetch(`${own}/slow`, { signal: AbortSignal.timeout(100) });
  await expect(response.text()).rejects.toThrow('timeout');
});

test('answers that are closed early leave their connections to others', async () => {
  const fetch = createWebFetch(session.fromPartition('closing'));
  for (let count = 0; count < 6; count++) await (await fetch(`${own}/large`)).body?.cancel();
  const signal = AbortSignal.timeout(3000);
  expect(await (await fetch(`${own}/page`, { signal })).text()).toBe('page');
});

test('name and password travel as a header, to their own host only', async () => {
  const fetch = createWebFetch(session.fromPartition('free'));
  const withLogin = (address: string) => address.replace('//', '//me:s%40fe@');
  await fetch(withLogin(`${own}/to?url=/login`));
  await fetch(withLogin(`${own}/to?url=${other}/login`));
  const login = `Basic ${Buffer.from('me:s@fe').toString('base64')}`;
  expect(seen).toEqual([`${new URL(own).host} ${login}`, `${new URL(other).host} undefined`]);
});

test('tells where redirects led, and which address to keep', async () => {
  const fetch = createWebFetch(session.fromPartition('free'));
  const ways = async (address: string) => {
    const { url, keptUrl } = await fetch(address);
    return [url, keptUrl];
  };
  const end = `${other}/page`;
  const away = `${own}/to?url=${end}`;
  expect(await ways(`${away}&status=301`)).toEqual([end, end]);
  expect(await ways(away)).toEqual([end, away]);
  const detour = `${own}/to?status=308&url=${encodeURIComponent(away)}`;
  expect(await ways(detour)).toEqual([end, away]);
  const signed = `${own}/to?status=301&url=${end}?signature=1`;
  expect(await ways(signed)).toEqual([`${end}?signature=1`, signed]);
});
