export type SourceKind = 'podcast' | 'site' | 'youtube';

/** A transcript that a feed offers for an episode. */
export interface TranscriptRef {
  readonly url: string;
  readonly type: string;
  readonly language?: string;
}

/** One entry of a feed. Texts are plain, addresses begin with http:// or https://. */
export interface FeedItem {
  readonly guid?: string;
  readonly title: string;
  readonly summary: string;
  /** The whole text, where the feed brings it. */
  readonly body?: string;
  readonly link?: string;
  /** Milliseconds since the epoch. */
  readonly publishedAt?: number;
  readonly durationSec?: number;
  readonly audioUrl?: string;
  readonly audioType?: string;
  readonly imageUrl?: string;
  readonly episode?: number;
  readonly transcripts: readonly TranscriptRef[];
  /** Video site only: just paying members may watch it. */
  readonly membersOnly?: boolean;
}

/** What every format of feed becomes. */
export interface Feed {
  readonly kind: SourceKind;
  readonly title: string;
  readonly author?: string;
  readonly description: string;
  readonly imageUrl?: string;
  readonly siteUrl?: string;
  readonly language?: string;
  /** The show's own id; it stays when the show moves. */
  readonly podcastGuid?: string;
  /** Where the show says that its feed is from now on. Often its own address, or a dead one. */
  readonly newFeedUrl?: string;
  readonly items: readonly FeedItem[];
}

/** What the server said to recognise an unchanged feed by. */
export interface FeedMeta {
  readonly etag?: string;
  readonly lastModified?: string;
}
