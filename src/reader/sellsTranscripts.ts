interface KnownShow {
  readonly channelId?: string;
  readonly title: string;
  readonly feedUrl?: string;
}

/** Who sells their own transcripts: these shows are never recommended, nor their transcripts shared. */
const SELLERS: {
  readonly channelIds: readonly string[];
  readonly series: readonly { readonly title: RegExp; readonly feed: RegExp }[];
} = { channelIds: [], series: [] };

export function sellsTranscripts({ channelId = '', title, feedUrl = '' }: KnownShow): boolean {
  const isOf = ({ title: ofTitle, feed }: (typeof SELLERS.series)[number]) =>
    ofTitle.test(title) || feed.test(feedUrl.trim());
  return SELLERS.channelIds.includes(channelId) || SELLERS.series.some(isOf);
}
