/*
 * Checks which addresses may be loaded and which may be named to others. Names are resolved from a
 * fixed table, so no network is needed. The two questions differ where a lookup fails or gives a
 * null address: that stops a load but not the naming.
 */
import { expect, test } from 'vitest';
import { allowedUrl, badResponseIp, mayTellOthers } from './addresses';

const NAMES: Readonly<Record<string, readonly string[]>> = {
  'feeds.example': ['93.184.216.34', '2606:4700::1111'],
  'fake-ip.example': ['198.18.0.9'],
  'inside.example': ['192.168.1.2'],
  'half-inside.example': ['93.184.216.34', '::ffff:10.0.0.1'],
  'translated.example': ['64:ff9b::5db8:d822'],
  'translated-inside.example': ['64:ff9b::a00:1'],
};

test.each([
  ['https://feeds.example/a', true],
  ['https://feeds.example./a', true],
  ['http://93.184.216.34/', true],
  ['http://[2606:4700::1111]/', true],
  ['http://localhost:4880/allowed', true],
  ['ftp://feeds.example/a', false],
  ['no address', false],
  // This machine and its networks, in every spelling.
  ['http://127.0.0.1/', false],
  ['http://2130706433/', false],
  ['http://0x7f.1/', false],
  ['http://0177.0.0.1./', false],
  ['http://0/', false],
  ['http://10.0.0.5/', false],
  ['http://169.254.10.1/', false],
  ['http://100.64.0.1/', false],
  ['http://198.18.0.7/', false],
  ['http://[::1]/', false],
  ['http://[::]/', false],
  ['http://[::ffff:127.0.0.1]/', false],
  ['http://[::127.0.0.1]/', false],
  ['http://[64:ff9b::7f00:1]/', false],
  ['http://[2002:7f00:1::]/', false],
  ['http://[fe80::1]/', false],
  ['http://[fd00::1]/', false],
  ['http://printer/', false],
  ['http://nas.local/', false],
  ['http://nas.local./', false],
  ['http://box.LAN/', false],
  ['http://router.home.arpa/', false],
  ['http://a.localhost/', false],
  // What names resolve to.
  ['http://fake-ip.example/', true],
  ['http://translated.example/', true],
  ['http://translated-inside.example/', false],
  ['http://inside.example/', false],
  ['http://half-inside.example/', false],
  ['http://unknown.example/', false],
])('%s may be loaded: %s', async (address, isAllowed) => {
  const resolve = async (host: string) => NAMES[host] ?? Promise.reject(new Error('unknown'));
  // Only this exact origin opens localhost; "a.localhost" stays refused.
  const lookup = { resolve, proxied: async () => false, allowOrigin: 'http://localhost:4880' };
  expect(await allowedUrl(address, lookup)).toBe(isAllowed);
});

test.each([
  ['https://feeds.example/a', true],
  ['https://unknown.example/a', true],
  ['http://blocked.example/a', true],
  ['http://93.184.216.34/a', true],
  ['http://192.168.1.2/a', false],
  ['http://0/a', false],
  ['http://nas.local/a', false],
  ['http://printer/a', false],
  ['http://inside.example/a', false],
  ['http://half-inside.example/a', false],
  ['no address', false],
])('%s may be named to others: %s', async (address, isAllowed) => {
  const names: typeof NAMES = { ...NAMES, 'blocked.example': ['0.0.0.0', '::'] };
  // A name outside the table fails like a real lookup, and the expected answer for it is true.
  const resolve = async (host: string) => names[host] ?? Promise.reject(new Error('unknown'));
  expect(await mayTellOthers(address, resolve)).toBe(isAllowed);
});

test('behind a proxy unknown names pass, since the proxy resolves them; inner ones do not', async () => {
  const lookup = {
    // Here an unknown name gives an empty list instead of a failure.
    resolve: async (host: string) => NAMES[host] ?? [],
    proxied: async () => true,
    allowOrigin: undefined,
  };
  expect(await allowedUrl('http://unknown.example/', lookup)).toBe(true);
  expect(await allowedUrl('http://inside.example/', lookup)).toBe(false);
  // The flag alone turns the verdict on the same loopback address.
  expect([badResponseIp('127.0.0.1', true), badResponseIp('127.0.0.1', false)]).toEqual([
    false,
    true,
  ]);
});
