import type { Feed, FeedMeta } from '../../../src/reader/records';
import type { WebBody } from '../../../src/textEncoding';
import { isYoutubeUrl } from '../../../src/youtube/address';
import { type FetchReply, metaOf, textOf, Unreachable, type Web } from '../../network';
import type { PodcastDirectory } from '../podcastDirectory/podcastDirectory';
import type { ChannelFeeds } from '../youtubeChannels/channelFeeds';
import { directoryLinkIn, feedLinks } from './feedLinksOnPage';

/** What the reader's threads do for the service; the ones the learner waits for have their own. */
export interface ReaderJobs {
  /** `url` is where the document came from. Large ones are also decoded in the thread. */
  parseFeed(document: WebBody, url: string): Promise<Feed>;
  /** A feed's transcript as SubRip text; null when there is no line in it. */
  toSrt(document: WebBody, type: string): Promise<string | null>;
  /** Null when it can't tell. */
  detectLanguage(text: string): Promise<string | null>;
}

export interface FeedHit {
  /** The feed's address. */
  readonly url: string;
  readonly feed: Feed;
  readonly meta: FeedMeta;
}

export interface Locator {
  /** Null when the reply is no feed. */
  parse(reply: FetchReply, jobs: ReaderJobs): Promise<Feed | null>;
  /** The feed at an address; null when something else is there. */
  read(address: string, jobs: ReaderJobs): Promise<FeedHit | null>;
  /** The feed at, or behind, an address; null when there is none. */
  locate(address: string, jobs: ReaderJobs): Promise<FeedHit | null>;
}

/** More would hold up the learner, and look like an attack to the site. */
const MOST_NAMED = 5;

export function createLocator(deps: {
  readonly web: Web;
  readonly channels: Pick<ChannelFeeds, 'locateYoutube'>;
  readonly directory: Pick<PodcastDirectory, 'resolveApple'>;
}): Locator {
  const { web, channels, directory } = deps;

  const parse: Locator['parse'] = ({ bytes, contentType, url }, jobs) =>
    jobs.parseFeed({ bytes, contentType }, url).catch(() => null);

  async function read(address: string, jobs: ReaderJobs): Promise<FeedHit | null> {
    const reply = await web.getFeed(address);
    const feed = reply.status < 400 ? await parse(reply, jobs) : null;
    return feed && { url: reply.keptUrl, feed, meta: metaOf(reply) };
  }

  /** One bad address does not end the search, a site that is gone does. */
  async function firstFeed(addresses: readonly string[], jobs: ReaderJobs) {
    for (const address of addresses) {
      try {
        const hit = await read(address, jobs);
        if (hit) return hit;
      } catch (error) {
        if (error instanceof Unreachable) return null;
      }
    }
    return null;
  }

  async function behindDirectoryButton(html: string, jobs: ReaderJobs) {
    const link = directoryLinkIn(html);
    const address = link ? await directory.resolveApple(link).catch(() => null) : null;
    return address ? firstFeed([address], jobs) : null;
  }

  return {
    parse,
    read,
    async locate(address, jobs) {
      if (isYoutubeUrl(address)) return channels.locateYoutube(address);
      const reply = await web.getFeed(address);
      if (reply.status >= 400) throw new Error(String(reply.status));
      const feed = await parse(reply, jobs);
      if (feed) return { url: reply.keptUrl, feed, meta: metaOf(reply) };
      const html = textOf(reply);
      const { named, guessed } = feedLinks({ url: reply.url, html, headers: reply.headers });
      return (
        (await firstFeed(named.slice(0, MOST_NAMED), jobs)) ??
        (await behindDirectoryButton(html, jobs)) ??
        (await firstFeed(guessed, jobs))
      );
    },
  };
}
