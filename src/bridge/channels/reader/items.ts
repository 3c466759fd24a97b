import type {
  ArticleReply,
  ItemChanges,
  ItemMove,
  ItemQuery,
  PositionRecord,
  ReaderItem,
  StoredItem,
  TodayLists,
} from '../../../reader/records';
import { call, event } from '../../channel';

export const items = {
  /** `keep` names items that stay in the list although they were read. */
  today: call<[keep: readonly string[]], TodayLists>('reader:today'),
  sourceItems: call<[sourceKey: string], readonly ReaderItem[]>('reader:sourceItems'),
  allItems: call<[], readonly ReaderItem[]>('reader:allItems'),
  /** What changed in a list since the version that the page has; all of it without one. */
  itemChanges: call<[query: ItemQuery, version: number | null], ItemChanges>('reader:itemChanges'),
  /** The few that were begun last. */
  continuing: call<[], readonly ReaderItem[]>('reader:continuing'),
  item: call<[itemKey: string], StoredItem | null>('reader:item'),
  article: call<[itemKey: string], ArticleReply>('reader:article'),
  markRead: call<[itemKeys: readonly string[], isRead: boolean]>('reader:markRead'),
  /** Those of one source, or all. */
  markAllRead: call<[sourceKey?: string]>('reader:markAllRead'),
  /** Of an article: the sentences read, and how many it has. */
  savePosition:
    call<[itemKey: string, positionSec: number, durationSec: number | null]>('reader:savePosition'),
  /** Items that go by another key now. What a page keeps of them has still to follow. */
  itemMoves: call<[], readonly ItemMove[]>('reader:itemMoves'),
  /** It has followed those with these old keys. */
  endItemMoves: call<[itemKeys: readonly string[]]>('reader:endItemMoves'),
  onPosition: event<[position: PositionRecord]>('reader:position'),
};
