import type {
  ArticleReply,
  PositionRecord,
  PrepProgress,
  ReaderItem,
  ReaderSource,
  StoredItem,
} from '../../../../src/reader/records';
import { HOME_AT_FIRST, SUBSCRIPTION_AT_FIRST } from '../../../../src/settings/allDefaults';
import type { ReaderLayouts } from './listOrCards';

/** Home, or one subscription. */
export type ReaderView =
  { readonly kind: 'today' } | { readonly kind: 'source'; readonly key: string };

export const keyOfView = (view: ReaderView): string =>
  view.kind === 'today' ? 'today' : `source:${view.key}`;

export interface ReaderState extends ReaderLayouts {
  readonly view: ReaderView;
  /** Every item of the subscriptions, newest first. Read only while home is a waterfall. */
  readonly all: readonly ReaderItem[];
  /** The lists were read once. */
  readonly loaded: boolean;
  /** The lists of this view were read. Until then they are empty. */
  readonly listed: boolean;
  /** The one with the newest item first. */
  readonly sources: readonly ReaderSource[];
  /** The unread items of home, or all items of the source; newest first. */
  readonly items: readonly ReaderItem[];
  /** The few that were begun last; none in a source. */
  readonly continuing: readonly ReaderItem[];
  readonly selected: string | null;
  /** The selected item, once it was read. */
  readonly detail: StoredItem | null;
  /** Its text, where it is an article. */
  readonly article: ArticleReply | null;
  /** The latest word on each item's preparation, by its key. */
  readonly progress: ReadonlyMap<string, PrepProgress>;
  readonly refreshing: boolean;
  /** What "mark all as read" marked last, until that can no longer be undone. */
  readonly undoRead: readonly string[] | null;
}

export const NEW_STATE: ReaderState = {
  view: { kind: 'today' },
  layout: HOME_AT_FIRST.layout,
  sourceLayout: SUBSCRIPTION_AT_FIRST.layout,
  all: [],
  loaded: false,
  listed: false,
  sources: [],
  items: [],
  continuing: [],
  selected: null,
  detail: null,
  article: null,
  progress: new Map(),
  refreshing: false,
  undoRead: null,
};

/** Counts of a subscription without what only paying members can play. */
export const withoutMembers = (source: ReaderSource): ReaderSource => ({
  ...source,
  total: source.total - source.membersTotal,
  unread: source.unread - source.membersUnread,
});

/** What a saved position changes in the lists; empty where none of them holds its item. */
export function mergePosition(
  { all, items, continuing, detail, view }: ReaderState,
  { key, positionSec, durationSec, readAt, finishedAt, atLine }: PositionRecord,
): Partial<ReaderState> {
  const position = { positionSec, durationSec, readAt, finishedAt };
  const merge = (list: readonly ReaderItem[], more: Partial<ReaderItem> = {}) => {
    const at = list.findIndex((item) => item.key === key);
    const item = list[at];
    return item && { at, item: { ...item, ...position, ...more } };
  };
  const listed = merge(items, view.kind === 'source' ? { atLine } : {});
  const stored = merge(all);
  const begun = merge(continuing);
  return {
    ...(listed && { items: items.with(listed.at, listed.item) }),
    ...(stored && { all: all.with(stored.at, stored.item) }),
    ...(begun && { continuing: [begun.item, ...continuing.toSpliced(begun.at, 1)] }),
    ...(detail?.key === key && { detail: { ...detail, ...position } }),
  };
}
