// What the reader's database offers to the rest of the host. Small reads and writes answer at once.
// Whatever may take long (whole feeds, everything about the search index) runs in a thread of its
// own and answers later.
import type { Cue } from '../../src/core/cue';
import type {
  Feed,
  FeedMeta,
  ItemChanges,
  ItemMove,
  ItemQuery,
  PositionRecord,
  PrepTask,
  ReaderItem,
  ReaderSource,
  SampleLine,
  SearchBodyPage,
  SearchResults,
  SourceRecord,
  StoredItem,
  TranscriptLine,
} from '../../src/reader/records';
import type { ItemMoves } from './feeds/itemMoves';
import type { ReusedIds } from './feeds/newItemsWithOldIds';
import type { SyncedRecords } from './sync/syncedRecords';
import type { SyncRounds } from './sync/syncRounds';
import type { SyncRows } from './sync/syncRows';

export interface SourceStore {
  /** Every source with its counts, the one with the newest item first; without merely tried ones. */
  sources(): Omit<ReaderSource, 'keep1'>[];
  /** Where the same sources are fetched from; far quicker. */
  sourceAddresses(): Pick<SourceRecord, 'key' | 'url'>[];
  source(key: string): SourceRecord | null;
  /** Subscriptions that another one to the same show has taken in. */
  joinedSources(): ItemMove[];
  /** Private feeds count, merely tried ones don't. */
  sourceCount(): number;
  subscribed(key: string): boolean;
  /** Makes a source that was merely tried a subscription, with its items and positions. */
  unmarkBrowsed(key: string): void;
  /** Tried sources that nobody has touched since `before`. */
  expiredBrowsed(before: number): string[];
  markFetched(key: string, error: string | null): void;
  setIcon(key: string, iconUrl: string): void;
}

export interface ItemStore {
  item(key: string): StoredItem | null;
  itemKeyByAudio(sourceKey: string, audioUrl: string): string | null;
  saveArticle(key: string, text: string): void;
  markRead(keys: readonly string[], isRead: boolean): void;
  /** Null for an item that is not stored. */
  savePosition(key: string, positionSec: number, durationSec: number | null): PositionRecord | null;
}

export type PrepTaskPatch = Partial<Omit<PrepTask, 'itemKey' | 'updatedAt'>>;

export interface PrepTaskStore {
  task(itemKey: string): PrepTask | null;
  /** Makes the task on first use. Does nothing once the item is gone. */
  saveTask(itemKey: string, patch: PrepTaskPatch): void;
  /** What a quit or a crash left behind. */
  unfinishedTasks(): string[];
  /** Done, and the learner has finished the episode since. */
  finishedTasks(): string[];
  /** Stopped when the machine went on battery; what has still to be loaded waits for its feed, too. */
  waitingPower(): string[];
  /** In the order in which they were done. */
  doneTasks(): string[];
  sourceTaskKeys(sourceKey: string): string[];
}

export interface AutoPrepChoice {
  /** Take sources that the learner opened lately. */
  readonly recent?: boolean;
  readonly on?: readonly string[];
  readonly off?: readonly string[];
}

export interface FreshItem {
  readonly sourceKey: string;
  readonly title: string;
  readonly sourceTitle: string;
}

/** Picks for what the machine does by itself. */
export interface FreshItemStore {
  autoPrepKeys(limit: number, choice?: AutoPrepChoice): string[];
  /** New articles whose text has not been fetched yet. */
  prefetchKeys(sourceKeys: readonly string[], limit: number): string[];
  /**
   * Unread items that refreshes have brought since this was last asked, each of them once. What is
   * much older than `since` is no news.
   */
  freshItems(sourceKeys: readonly string[], since: number): FreshItem[];
}

/** Lists grow to tens of thousands of items. */
export interface ItemLists {
  /** `keep` names items that stay in the list although they were read. */
  unreadItems(keep: readonly string[]): Promise<ReaderItem[]>;
  /** The few that were begun last, of tried sources too. */
  continuing(): Promise<ReaderItem[]>;
  allItems(): Promise<ReaderItem[]>;
  sourceItems(sourceKey: string): Promise<ReaderItem[]>;
  /** What changed in a list since the version that the caller has; all of it without one. */
  itemChanges(query: ItemQuery, version: number | null): Promise<ItemChanges>;
}

/** Feeds, their items and their search index; works in threads of its own. */
export interface StoreJobs extends ItemLists {
  /** Keeps what the learner did with the items, and items that the feed has dropped. */
  saveFeed(key: string, url: string, feed: Feed, meta: FeedMeta): Promise<void>;
  /** Like `saveFeed`, for a show that is played without being subscribed to. */
  saveBrowsed(key: string, url: string, feed: Feed, meta: FeedMeta): Promise<void>;
  /** Takes in what stands beside another subscription to the same show. Saving a feed does, too. */
  joinSources(): Promise<void>;
  removeSource(key: string): Promise<void>;
  /** The open items of one source, or of all. */
  markAllRead(sourceKey?: string): Promise<void>;
  /** Replaces the transcript that can be searched. Like positions, it is kept in standard time. */
  indexLines(
    itemKey: string,
    sourceKey: string,
    cues: readonly Pick<Cue, 'begin' | 'ref' | 'text'>[],
  ): Promise<void>;

  search(words: string): Promise<SearchResults>;
  searchTitles(words: string): Promise<SearchResults>;
  searchBodyPage(words: string, cursor: number): Promise<SearchBodyPage>;
  quotes(itemKeys: readonly string[]): Promise<Record<string, string>>;
  /** An episode's transcript. */
  lines(itemKey: string): Promise<TranscriptLine[]>;
  lineSample(): Promise<SampleLine[]>;
}

export interface ReaderStore
  extends SourceStore,
    ItemStore,
    PrepTaskStore,
    FreshItemStore,
    StoreJobs,
    ItemMoves,
    ReusedIds,
    SyncedRecords,
    Pick<SyncRows, 'syncRead'>,
    SyncRounds {
  /** What another machine adds may be a show that stands here already. */
  syncApply(...args: Parameters<SyncRows['syncApply']>): Promise<ReturnType<SyncRows['syncApply']>>;
  close(): void;
}
