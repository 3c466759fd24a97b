/*
 * Turns a typed address into a preview of the show behind it. `preview` normalises the address,
 * lets the directory resolve it to a feed address, has the locator find the feed, and `describe`
 * condenses the hit into what is shown. A lookup that fails is answered with a status instead of a
 * rejection. A hit that somebody waits for also goes into the shared `kept.previewed`, where
 * subscribing picks it up.
 */
import { cadenceOf } from '../../../src/reader/howOften';
import { shownDescription, shownName } from '../../../src/reader/longestShownTexts';
import type { FeedItem, FeedPreview, PreviewItem } from '../../../src/reader/records';
import { typedUrl } from '../../../src/reader/typedAddress';
import { isYoutubeUrl } from '../../../src/youtube/address';
import { siteOf } from '../../network';
import { xiaoyuzhouTarget } from '../podcastDirectory/xiaoyuzhou';
import { YoutubeUnavailable } from '../youtubeChannels/channelFeeds';
import type { FeedHit } from './findFeed';
import { ABOUT_CHARACTERS, LATEST_SHOWN } from './howMuchPreviewsShow';
import type { ServiceParts } from './serviceParts';
import type { ShowKeys } from './subscribedAlready';

/**
 * Blanks are folded before the cut, so runs of spaces and line breaks don't use up the characters
 * allowed.
 */
const previewItem = (item: FeedItem): PreviewItem => ({
  title: shownName(item.title),
  durationSec: item.durationSec ?? null,
  audioUrl: item.audioUrl ?? null,
  imageUrl: item.imageUrl ?? null,
  summary: item.summary.replace(/\s+/g, ' ').trim().slice(0, ABOUT_CHARACTERS),
});

export function createPreviews(
  parts: Pick<
    ServiceParts,
    'directory' | 'locator' | 'jobs' | 'urgentJobs' | 'otherLanguageOf' | 'kept'
  > &
    Pick<ShowKeys, 'subscribedKeyOf'>,
) {
  const { directory, locator, jobs, urgentJobs, otherLanguageOf, subscribedKeyOf, kept } = parts;

  // Looking up the subscription may itself refresh a stored show, so this can take network time
  // and can fail.
  async function describe(
    hit: FeedHit,
    runner: typeof jobs,
  ): Promise<Extract<FeedPreview, { status: 'found' }>> {
    const { url, feed } = hit;
    const { kind, title, author, imageUrl, description, items } = feed;
    const dates = items.map((item) => item.publishedAt);
    return {
      status: 'found',
      url,
      kind,
      title: shownName(title),
      author: author ? shownName(author) : null,
      imageUrl: imageUrl ?? null,
      description: shownDescription(description),
      cadence: cadenceOf(dates, kind),
      total: items.length,
      fullText: items.some((item) => Boolean(item.body)),
      recent: items.slice(0, LATEST_SHOWN).map(previewItem),
      subscribedKey: await subscribedKeyOf(hit),
      otherLanguage: await otherLanguageOf(feed, runner),
    };
  }

  return {
    /** Shows what an address would subscribe to. A `background` one nobody waits for. */
    async preview(
      typed: string,
      { background = false }: { readonly background?: boolean } = {},
    ): Promise<FeedPreview> {
      const url = typedUrl(typed);
      if (!url) return { status: 'broken', url: typed };
      const runner = background ? jobs : urgentJobs;
      const isXiaoyuzhou = xiaoyuzhouTarget(url) !== null;
      try {
        // A failed Xiaoyuzhou lookup counts as "no feed address" and ends in the note
        // 'xiaoyuzhou'; a failed Apple lookup goes to the catch below.
        const feedUrl = isXiaoyuzhou
          ? await directory.feedForXiaoyuzhou(url).catch(() => null)
          : await directory.resolveApple(url);
        const hit = feedUrl ? await locator.locate(feedUrl, runner) : null;
        if (hit) {
          // Background previews leave this alone, or they would displace the hit that the learner
          // is about to subscribe to.
          if (!background) kept.previewed = hit;
          // Without `await`, a rejection of `describe` would slip past the catch.
          return await describe(hit, runner);
        }
        if (isYoutubeUrl(url)) return { status: 'youtube', url };
        // 'xiaoyuzhou-blocked' means that a feed address was known but gave no feed.
        const note = feedUrl ? 'xiaoyuzhou-blocked' : 'xiaoyuzhou';
        return { status: 'nofeed', url, ...(isXiaoyuzhou && { note }) };
      } catch (error) {
        console.warn('[Tessaline] 打不开订阅地址：', siteOf(url), String(error));
        if (isXiaoyuzhou) return { status: 'nofeed', url, note: 'xiaoyuzhou-blocked' };
        const isUnavailable = error instanceof YoutubeUnavailable || isYoutubeUrl(url);
        return { status: isUnavailable ? 'youtube' : 'broken', url };
      }
    },
  };
}
