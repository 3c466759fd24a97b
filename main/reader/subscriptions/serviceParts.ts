import type { Feed, ReaderPolicy } from '../../../src/reader/records';
import type { WritableObservable } from '../../../src/state/observable';
import type { Web } from '../../network';
import type { ReaderStore } from '../../readerStore';
import type { PodcastDirectory } from '../podcastDirectory/podcastDirectory';
import type { ChannelFeeds } from '../youtubeChannels/channelFeeds';
import type { YoutubeClient } from '../youtubeChannels/youtubeClient';
import type { FeedHit, Locator, ReaderJobs } from './findFeed';
import type { SiteIcons } from './siteIcons';

/** What the operations of the service are made of; each takes the few it needs. */
export interface ServiceParts {
  readonly store: ReaderStore;
  readonly web: Web;
  readonly locator: Locator;
  readonly directory: PodcastDirectory;
  readonly channels: ChannelFeeds;
  readonly youtube: YoutubeClient;
  readonly icons: SiteIcons;
  readonly jobs: ReaderJobs;
  /** For what the learner waits for: a refresh of many sources never stands in its way. */
  readonly urgentJobs: ReaderJobs;
  readonly now: () => number;
  /** Runs a few network tasks at a time. */
  readonly queue: <T>(task: () => Promise<T>) => Promise<T>;
  /** The same for single sources, which don't stand in line behind a refresh of all. */
  readonly shortQueue: <T>(task: () => Promise<T>) => Promise<T>;
  /** The lists are to be read again. */
  readonly changed: () => void;
  readonly policy: WritableObservable<Required<ReaderPolicy>>;
  /** Settles when the account's present policy is in force, or can't be had. */
  readonly askPolicy: () => Promise<unknown>;
  /** The language's name where it is not the one studied. */
  readonly otherLanguageOf: (feed: Feed, jobs: ReaderJobs) => Promise<string | null>;
  /** The feed that the learner looked at last; subscribing to it needs no second fetch. */
  readonly kept: { previewed: FeedHit | null };
}
