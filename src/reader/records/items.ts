export type ItemKind = 'episode' | 'article' | 'video';
export type PrepState = 'queued' | 'running' | 'failed' | 'done';
export type PrepStep = 'download' | 'remux' | 'transcribe' | 'fetch' | 'analyze' | 'done';

/** How far an item's preparation is; all null while it has none. */
export interface ItemPreparation {
  readonly prepStep: PrepStep | null;
  readonly prepState: PrepState | null;
  /** Percent of the step. */
  readonly prepProgress: number | null;
  readonly prepError: string | null;
  /** The transcript's lines. */
  readonly prepLines: number | null;
  readonly prepEngine: string | null;
}

interface ItemFacts {
  readonly key: string;
  readonly sourceKey: string;
  readonly kind: ItemKind;
  readonly title: string;
  readonly summary: string;
  readonly link: string | null;
  readonly publishedAt: number | null;
  /** Of an article: its sentences. */
  readonly durationSec: number | null;
  readonly audioUrl: string | null;
  readonly imageUrl: string | null;
  readonly episode: number | null;
  readonly hasTranscript: boolean;
  readonly readAt: number | null;
  /** Of an article: the sentences read. */
  readonly positionSec: number;
  readonly finishedAt: number | null;
  /** Null where that is not known. */
  readonly membersOnly: boolean | null;
  readonly sourceTitle: string;
  readonly sourceImage: string | null;
}

/** An item as lists carry it, without its long texts; the summary is cut. */
export interface ReaderItem extends ItemFacts, ItemPreparation {
  /** The length of the stored article. */
  readonly articleChars: number | null;
  /** How many transcript lines have begun at the position; only for a started episode. */
  readonly atLine?: number | null;
}

/** An item with everything that is stored of it. */
export interface StoredItem extends ItemFacts, ItemPreparation {
  readonly body: string | null;
  readonly audioType: string | null;
  /** JSON of the transcript that the feed offers. */
  readonly transcript: string | null;
  /** Empty where its site had none for us. */
  readonly articleText: string | null;
  /** The source's language. */
  readonly language: string | null;
}

/** An item, or a subscription with all of its items, that goes by another key than before. */
export interface ItemMove {
  readonly from: string;
  readonly to: string;
  /** The old key is another item's now. */
  readonly isTaken?: boolean;
}

/** What changed with a saved position. */
export interface PositionRecord {
  readonly key: string;
  readonly positionSec: number;
  readonly durationSec: number | null;
  readonly readAt: number;
  readonly finishedAt: number | null;
  readonly atLine: number | null;
  /** The item's place in the lists changed, so they must be read again. */
  readonly listChanged: boolean;
}

/** The open items, and the few that were begun. */
export interface TodayLists {
  readonly unread: readonly ReaderItem[];
  readonly continuing: readonly ReaderItem[];
}

/** A list of items, by what belongs to it. */
export type ItemQuery =
  /** `keep` names items that stay although they were read. */
  | { readonly list: 'unread'; readonly keep: readonly string[] }
  | { readonly list: 'all' }
  | { readonly list: 'source'; readonly key: string };

export interface PlacedItem {
  /** Its index in the changed list. */
  readonly at: number;
  readonly item: ReaderItem;
}

/** What makes a new list of the one that a page has. Long ones come in several answers. */
export interface ItemChanges {
  /** To be given with the next question, so that it is answered with what changed since. */
  readonly version: number;
  /** They begin with an empty list, whatever the page has. */
  readonly isWhole: boolean;
  readonly removed: readonly string[];
  readonly put: readonly PlacedItem[];
  /** The same question brings the rest. */
  readonly hasMore: boolean;
}
