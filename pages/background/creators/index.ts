import type { HostedBackend } from '../../../src/account/backend';
import { fetchReaderPolicy } from '../../../src/account/readerPolicy';
import { truncate } from '../../../src/core/truncate';
import { CHANNEL_ID, channelFeedUrl } from '../../../src/youtube/address';
import type { AccountService } from '../account';
import { startPeriodicTasks } from '../periodicTasks';
import { BAD_REQUEST, forOwnInterface, type RequestTable } from '../routeMessages';
import { createSyncApi } from '../sync';
import { type Creators, createCreatorsService } from './creators';
import { type CreatorUpdates, createCreatorUpdates } from './creatorUpdates';
import { fetchFeedViaProxy } from './feedProxy';

const LONGEST_TITLE = 200;

const isChannelId = (value: unknown): value is string =>
  typeof value === 'string' && CHANNEL_ID.test(value);

function creatorRequests(creators: Creators, updates: CreatorUpdates): RequestTable {
  const forChannel = (run: (channelId: string) => unknown) => (request: { channelId?: unknown }) =>
    isChannelId(request.channelId) ? run(request.channelId) : BAD_REQUEST;
  return forOwnInterface({
    CREATORS_LIST: ({ fresh }) => creators.list({ fresh: fresh === true }),
    CREATORS_ADD: ({ channelId, title }) =>
      isChannelId(channelId) && typeof title === 'string'
        ? creators.add(channelId, truncate(title, LONGEST_TITLE).toWellFormed())
        : BAD_REQUEST,
    CREATORS_REMOVE: forChannel(creators.remove),
    CREATORS_UNDO: forChannel(creators.undo),
    CREATORS_UPDATES({ refresh }) {
      if (refresh) void updates.refresh().catch(() => undefined);
      return updates.list();
    },
    CREATORS_UPDATES_SEEN: ({ through, channelId }) =>
      Number.isSafeInteger(through) &&
      Number(through) > 0 &&
      (channelId === undefined || isChannelId(channelId))
        ? updates.mark(Number(through), channelId)
        : BAD_REQUEST,
  });
}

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
  return creatorRequests(creators, updates);
}
