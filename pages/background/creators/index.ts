import type { HostedBackend } from '../../../src/account/backend';
import { fetchReaderPolicy } from '../../../src/account/readerPolicy';
import { channelFeedUrl } from '../../../src/youtube/address';
import type { AccountService } from '../account';
import { startPeriodicTasks } from '../periodicTasks';
import type { RequestTable } from '../routeMessages';
import { createSyncApi } from '../sync';
import { creatorAnswers } from './creatorAnswers';
import { createCreatorsService } from './creators';
import { createCreatorUpdates } from './creatorUpdates';
import { fetchFeedViaProxy } from './feedProxy';

/** The channels that a user follows, and once an hour their new videos. */
export function startCreators(deps: {
  readonly account: AccountService;
  readonly backend: HostedBackend;
}): RequestTable {
  const { account, backend } = deps;
  const creators = createCreatorsService({
    api: createSyncApi(backend),
    session: account.current,
    policy: async (token) => (await fetchReaderPolicy(backend, token))?.sourcesLimit,
    now: Date.now,
  });
  const { local } = browser.storage;
  const updates = createCreatorUpdates({
    session: account.current,
    subscriptions: creators.list,
    store: {
      get: async (key) => (await local.get(key))[key],
      set: (key, value) => local.set({ [key]: value }),
    },
    now: Date.now,
    async rss(channelId, token) {
      const proxy = {
        fetch: (...request: Parameters<typeof fetch>) => fetch(...request),
        token: async () => token,
      };
      const feed = await fetchFeedViaProxy(proxy, channelFeedUrl(channelId));
      return feed?.status === 200 ? new TextDecoder().decode(feed.bytes) : undefined;
    },
  });
  startPeriodicTasks({
    'creator-rss-updates': { minutes: 60, run: () => updates.refresh().catch(() => undefined) },
  });
  return creatorAnswers(creators, updates);
}
