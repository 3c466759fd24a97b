import pLimit from 'p-limit';
import type { ReaderPolicy, TranscriptRef } from '../../../src/reader/records';
import { SUBSCRIPTIONS_ALLOWED } from '../../../src/reader/subscriptionsAllowed';
import { createObservable } from '../../../src/state/observable';
import {
  createHostGate,
  createWeb,
  type FetchReply,
  type HostGate,
  type Web,
  type WebFetch,
} from '../../network';
import type { ReaderStore } from '../../readerStore';
import { NO_FULL_TEXT } from '../articles/noFullText';
import { createPodcastDirectory } from '../podcastDirectory/podcastDirectory';
import { createChannelFeeds } from '../youtubeChannels/channelFeeds';
import { createYoutubeClient, type YoutubeClient } from '../youtubeChannels/youtubeClient';
import { createAskFeedForNews } from './askFeedForNews';
import { createBrowsing } from './browseWithoutSubscribing';
import { createLocator, type ReaderJobs } from './findFeed';
import { createImporting } from './importSubscriptions';
import { createOtherLanguageOf } from './notInStudyLanguage';
import { createRefreshing } from './refreshSubscriptions';
import { REFRESH_EVERY_MS } from './refreshTimes';
import type { ServiceParts } from './serviceParts';
import { createPreviews } from './showPreviews';
import { createSiteIcons } from './siteIcons';
import { createShowKeys, subscribedKeys } from './subscribedAlready';
import { createSubscribing } from './subscribing';

const AT_ONCE = 4;

export interface ReaderServiceDeps {
  readonly store: ReaderStore;
  /** The guarded one. */
  readonly fetch: WebFetch;
  readonly jobs: ReaderJobs;
  readonly urgentJobs?: ReaderJobs;
  readonly changed: () => void;
  /** How far an import is. */
  readonly onImport: (progress: { readonly done: number; readonly total: number }) => void;
  readonly studyLang: () => string;
  /** Has the account's policy set anew. */
  readonly askPolicy?: () => Promise<unknown>;
  readonly now?: () => number;
  readonly youtube?: YoutubeClient;
  readonly gate?: HostGate;
  readonly relay?: (
    address: string,
    headers: Readonly<Record<string, string>>,
  ) => Promise<FetchReply | null>;
}

/** Everything that the reader does on the network. */
export function createReaderService(deps: ReaderServiceDeps) {
  const { store, fetch, jobs, urgentJobs = jobs, changed, studyLang, now = Date.now } = deps;
  const { gate = createHostGate({ now }), youtube = createYoutubeClient(fetch), relay } = deps;
  const web: Web = createWeb({ fetch, gate, now, ...(relay && { relay }) });
  const directory = createPodcastDirectory({ web, gate, now, studyLang });
  const channels = createChannelFeeds({
    web,
    client: youtube,
    parseFeed: jobs.parseFeed,
    storedItem: store.item,
    now,
  });
  const policy = createObservable({
    sourcesLimit: SUBSCRIPTIONS_ALLOWED,
    noFullText: NO_FULL_TEXT,
  });

  const parts: ServiceParts = {
    store,
    web,
    locator: createLocator({ web, channels, directory }),
    directory,
    channels,
    youtube,
    icons: createSiteIcons({ web, store, now, retryMs: REFRESH_EVERY_MS }),
    jobs,
    urgentJobs,
    now,
    queue: pLimit(AT_ONCE),
    shortQueue: pLimit(AT_ONCE),
    changed,
    policy,
    askPolicy: deps.askPolicy ?? (async () => undefined),
    otherLanguageOf: createOtherLanguageOf(studyLang),
    kept: { previewed: null },
  };
  const { refresh, refreshWhole, startTimer, forget } = createRefreshing({
    ...parts,
    askFeedForNews: createAskFeedForNews(parts),
  });
  const showKeys = createShowKeys({ store, refreshWhole });
  const { subscribe, admit } = createSubscribing({ ...parts, ...showKeys });

  const withKeys = <Show extends { readonly feedUrl: string }>(shows: readonly Show[]) => {
    const find = subscribedKeys(store);
    return shows.map((show) => ({ ...show, subscribedKey: find(show.feedUrl) }));
  };

  return {
    web,
    gate,
    ...createPreviews({ ...parts, ...showKeys }),
    ...createBrowsing({ ...parts, ...showKeys }),
    refresh,
    startTimer,
    ...createImporting({ ...parts, ...showKeys, admit, onImport: deps.onImport }),
    subscribe,
    async unsubscribe(sourceKey: string): Promise<void> {
      forget(sourceKey);
      await store.removeSource(sourceKey);
      changed();
    },
    /** The transcript that a feed offers, as SubRip text; null when there is none to be had. */
    async fetchTranscript({ url, type }: TranscriptRef): Promise<string | null> {
      const { status, bytes, contentType } = await web.get(url);
      return status < 400 ? urgentJobs.toSrt({ bytes, contentType }, type) : null;
    },
    searchShows: async (...words: Parameters<typeof directory.searchShows>) =>
      withKeys(await directory.searchShows(...words)),
    topShows: async (...choice: Parameters<typeof directory.topShows>) =>
      withKeys(await directory.topShows(...choice)),
    podcastGenres: directory.podcastGenres,
    /** The key of the subscription to a feed; null when there is none. */
    subscribedKey: (feedUrl: string) => subscribedKeys(store)(feedUrl),
    setPolicy: (next: ReaderPolicy): void => policy.patch(next),
    /** Hosts whose articles are never fetched in full. */
    noFullTextHosts: (): readonly string[] => policy.get().noFullText,
  };
}

export type ReaderService = ReturnType<typeof createReaderService>;
