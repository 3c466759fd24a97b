/*
 * Wires the service for followed channels to the one for their new videos and hands both to
 * creatorAnswers, whose result goes back to the caller. Both share the account's session, and the
 * second gets its channels through the first one's list. A periodic task starts each refresh;
 * feeds come through the proxy as bytes and leave here as text.
 */
import { fetchReaderPolicy } from '../../../src/account/limitsFromServer';
import type { HostedBackend } from '../../../src/account/secondServer';
import { channelFeedUrl } from '../../../src/youtube/address';
import type { AccountService } from '../account';
import { startPeriodicTasks } from '../periodicTasks';
import type { Answers } from '../routeMessages';
import { createSyncApi } from '../sync';
import { CHANNELS_ASKED_EVERY_MINUTES } from './channelsAskedEvery';
import { creatorAnswers } from './creatorAnswers';
import { createCreatorsService } from './creators';
import { fetchFeedViaProxy } from './feedProxy';
import { createNewVideos } from './newVideos';

/** The channels that a user follows, and now and then their new videos. */
export function startCreators(deps: {
  readonly account: AccountService;
  readonly backend: HostedBackend;
}): Answers {
  const { account, backend } = deps;
  const creators = createCreatorsService({
    api: createSyncApi(backend),
    session: account.current,
    // No policy gives undefined, for which the service puts its own default.
    policy: async (token) => (await fetchReaderPolicy(backend, token))?.sourcesLimit,
    now: Date.now,
  });
  const { local } = browser.storage;
  const updates = createNewVideos({
    session: account.current,
    subscriptions: creators.list,
    store: {
      // The storage answers with an object of the keys found. A missing key becomes undefined,
      // which the readers take as empty.
      get: async (key) => (await local.get(key))[key],
      set: (key, value) => local.set({ [key]: value }),
    },
    now: Date.now,
    async rss(channelId, token) {
      const proxy = {
        // Wrapped because browsers refuse a native fetch that is called as a method of another
        // object, as `deps.fetch(...)` would do.
        fetch: (...request: Parameters<typeof fetch>) => fetch(...request),
        token: async () => token,
      };
      const feed = await fetchFeedViaProxy(proxy, channelFeedUrl(channelId));
      // No etag is sent along, so the whole feed is asked for; anything but a 200 counts as no
      // text.
      return feed?.status === 200 ? new TextDecoder().decode(feed.bytes) : undefined;
    },
  });
  startPeriodicTasks({
    'creator-rss-updates': {
      minutes: CHANNELS_ASKED_EVERY_MINUTES,
      // A failed run must not end as an unhandled rejection.
      run: () => updates.refresh().catch(() => undefined),
    },
  });
  return creatorAnswers(creators, updates);
}
