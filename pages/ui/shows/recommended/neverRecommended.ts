/**
 * Tells whether a show is on a fixed list of those not to promote, by its channel id or by
 * patterns for its title and feed address.
 */
interface PromotedShow {
  readonly channelId?: string;
  readonly title: string;
  readonly feedUrl?: string;
}

/** Shows that sell their transcripts are never recommended. */
const NO_PROMOTE: {
  readonly channelIds: readonly string[];
  readonly series: readonly { readonly title: RegExp; readonly feed: RegExp }[];
} = { channelIds: [], series: [] };

export function isNoPromoteShow({ channelId = '', title, feedUrl = '' }: PromotedShow): boolean {
  // Either pattern is enough. Keep the g flag off them, or test() would carry its position over to
  // the next show.
  const isOf = ({ title: ofTitle, feed }: (typeof NO_PROMOTE.series)[number]) =>
    ofTitle.test(title) || feed.test(feedUrl.trim());
  return NO_PROMOTE.channelIds.includes(channelId) || NO_PROMOTE.series.some(isOf);
}
