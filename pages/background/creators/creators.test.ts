/*
 * Tests following channels and finding their new videos against local services, with real sign-in,
 * storage of items and feed proxy. The tests steer them through the variables below: the session,
 * the clock and the store of the new videos. These are reset before each test, but the account's
 * items are not. The second test therefore builds on the channels that the first one leaves
 * followed, and their order matters.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { createServices, type Services } from '../../../fixtures/services';
import { channelFeedUrl } from '../../../src/youtube/address';
import { createAuthClient } from '../account/authClient';
import { createSyncApi } from '../sync';
import { createCreatorsService } from './creators';
import { fetchFeedViaProxy } from './feedProxy';
import { createNewVideos } from './newVideos';

const user = { email: 'anna@example.com', password: 'password' };
const HOUR_MS = 3_600_000;
/**
 * `UC` and 22 letters, the 24 characters of a channel id.
 */
const channel = (letter: string) => `UC${letter.repeat(22)}`;
const [FIRST, SECOND] = [channel('a'), channel('b')] as const;

let services: Services;
let session: { userId: string; token: string; aheadMs: number } | null;
let signedIn: typeof session;
let now: number;
let stored: Map<string, unknown>;

beforeAll(async () => {
  services = await createServices();
  services.users.add(user);
  const backend = {
    url: services.url,
    anonKey: services.deployment.backendAnonKey ?? '',
    fetch,
  };
  const found = await createAuthClient(backend, Date.now).signIn(user.email, user.password);
  signedIn = { userId: found.user.id, token: found.access_token, aheadMs: 0 };
});
afterAll(() => services.close());
// `session` goes back to the one sign-in made at the start, since a test may set it to null.
beforeEach(() => {
  session = signedIn;
  now = Date.now();
  stored = new Map();
  services.feeds.clear();
});

/**
 * Each call makes new services over the same account, clock and store, so what one pair saved is
 * there for the next.
 */
function start(limit = 2) {
  const backend = {
    url: services.url,
    anonKey: services.deployment.backendAnonKey ?? '',
    fetch,
  };
  const creators = createCreatorsService({
    api: createSyncApi(backend),
    // A function, so that a test can sign out between two calls on the same service.
    session: async () => session,
    policy: async () => limit,
    now: () => now,
  });
  const updates = createNewVideos({
    session: async () => session,
    subscriptions: () => creators.list({ fresh: true }),
    store: {
      get: async (key) => stored.get(key),
      set: async (key, value) => void stored.set(key, value),
    },
    now: () => now,
    async rss(channelId, token) {
      const proxy = {
        fetch,
        token: async () => token,
        address: `${services.url}/feed/v1/fetch`,
      };
      const feed = await fetchFeedViaProxy(proxy, channelFeedUrl(channelId));
      // Any status but 200 counts as no feed.
      return feed?.status === 200 ? new TextDecoder().decode(feed.bytes) : undefined;
    },
  });
  return { creators, updates };
}

/**
 * Replaces the channel's whole feed. Ids are filled up with zeros to the 11 characters of a video
 * id, so `old` becomes `old00000000`, while the title stays `old`.
 */
function publish(channelId: string, ...videos: readonly (readonly [id: string, at: number])[]) {
  const entries = videos.map(
    ([id, at]) =>
      `<entry><id>yt:video:${id.padEnd(11, '0')}</id><title>${id}</title>
       <published>${new Date(at).toISOString()}</published></entry>`,
  );
  const body = `<feed xmlns="http://www.w3.org/2005/Atom"
    xmlns:yt="http://www.youtube.com/xml/schemas/2015">
    <yt:channelId>${channelId}</yt:channelId>${entries.join('')}</feed>`;
  services.feeds.set(channelFeedUrl(channelId), { body });
}

test('follows channels up to the limit, and takes back a removal', async () => {
  const { creators } = start();
  expect(await creators.add(FIRST, 'One')).toMatchObject({ ok: true, limit: 2, used: 1 });
  const addedAt = now;
  now += 1000;
  await creators.add(SECOND, 'Two');
  expect(await creators.add(channel('c'), 'Three')).toEqual({
    ok: false,
    reason: 'full',
    limit: 2,
  });
  // The list is full, but this channel is already on it: the call succeeds, `used` stays 2, and
  // the first title is kept.
  expect(await creators.add(FIRST, 'Again')).toMatchObject({ ok: true, used: 2 });
  expect(services.items.of(user.email)[0]).toMatchObject({
    key: `rss:https://www.youtube.com/feeds/videos.xml?channel_id=${FIRST}`,
    value: { kind: 'youtube', url: channelFeedUrl(FIRST), title: 'One', addedAt },
  });

  now += 1000;
  expect(await creators.remove(FIRST)).toMatchObject({ mine: [{ channelId: SECOND }] });
  now += 1000;
  // The removed channel comes back with its old title and `addedAt`, though two seconds have
  // passed since it was added.
  expect(await creators.undo(FIRST)).toMatchObject({
    mine: [{ channelId: SECOND }, { channelId: FIRST, title: 'One', addedAt }],
  });
  // A server that fails must not look like an empty list, nor like being signed out.
  services.faults.add({ on: '/rest/v1/items', answer: { status: 500 } });
  expect(await creators.list({ fresh: true })).toEqual({ ok: false, reason: 'network' });
  session = null;
  expect(await creators.remove(FIRST)).toEqual({ ok: false, reason: 'signed-out' });
});

test('new videos are those since the last look, and are seen once', async () => {
  const { updates } = start();
  // Published before anybody has looked, so it isn't new.
  publish(FIRST, ['old', now - 5000]);
  await updates.refresh();
  expect(await updates.list()).toEqual({ items: [], seenThrough: 0 });

  now += HOUR_MS - 1000; // an alarm can be early
  // `future` is dated 5 s ahead, and `old` now lies 6 s before the first look. That leaves `new`,
  // from a second ago.
  publish(FIRST, ['future', now + 5000], ['new', now - 1000], ['old', now - HOUR_MS - 5000]);
  // Two at once must not list the video twice. Its `receivedAt` is the time of this look, not of
  // publishing.
  await Promise.all([updates.refresh(), updates.refresh()]);
  const { items } = await updates.list();
  expect(items.map(({ title, receivedAt }) => [title, receivedAt])).toEqual([['new', now]]);
  await updates.refresh(); // too soon
  // A time ahead of the clock isn't accepted, as it would hide videos that are still to come.
  await updates.mark(now + 1);
  expect((await updates.list()).seenThrough).toBe(0);
  // With a channel, the mark applies to that one, and the general one stays at 0.
  await updates.mark(now, FIRST);
  expect(await updates.list()).toMatchObject({ seenThrough: 0, seenByChannel: { [FIRST]: now } });

  now += HOUR_MS;
  // After the removal, the next refresh drops the channel's video and its own mark as well.
  await start().creators.remove(FIRST);
  await updates.refresh();
  expect(await updates.list()).toEqual({ items: [], seenThrough: 0 });
});
