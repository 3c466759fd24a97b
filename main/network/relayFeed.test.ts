import { afterAll, beforeAll, expect, test } from 'vitest';
import { addSignedIn, createServices, type Services } from '../../fixtures/services';
import { relayAsFetched } from './relayFeed';

const FEED = 'https://feeds.example/1';

let services: Services;
let signedIn: string;
beforeAll(async () => {
  services = await createServices();
  signedIn = await addSignedIn(services);
  services.feeds.set(FEED, { body: '<rss/>', etag: '"1"', finalUrl: 'https://new.example/1' });
});
afterAll(() => services.close());

const relay = (token: () => Promise<string>) =>
  relayAsFetched({
    mayTell: async (address) => !address.includes('inside'),
    token,
    fetch,
    url: `${services.deployment.apiUrl}/feed/v1/fetch`,
  });

test('brings a feed by way of the server, and hears when it is unchanged', async () => {
  const ask = relay(async () => signedIn);
  const fresh = await ask(FEED, {});
  expect(fresh).toMatchObject({ url: 'https://new.example/1', keptUrl: FEED, status: 200 });
  expect(fresh?.contentType).toBe('application/xml');
  expect(Buffer.from(fresh?.bytes ?? []).toString()).toBe('<rss/>');
  const same = await ask(FEED, { 'if-none-match': '"1"' });
  expect([same?.status, same?.bytes.length, same?.headers.get('etag')]).toEqual([304, 0, '"1"']);
});

test('every failure is just no help', async () => {
  services.feeds.set('https://inside.example/', { body: '<rss/>' });
  expect(await relay(async () => signedIn)('https://inside.example/', {})).toBeNull();
  expect(await relay(async () => signedIn)('https://feeds.example/unknown', {})).toBeNull();
  expect(await relay(async () => '')(FEED, {})).toBeNull();
  expect(await relay(() => Promise.reject(new Error('not up yet')))(FEED, {})).toBeNull();
  services.faults.add({ on: '/feed/v1/', cut: 'midway' });
  expect(await relay(async () => signedIn)(FEED, {})).toBeNull();
});
