// Which cards home shows, and in which order.

import type { ItemKind, ReaderItem, SourceKind } from '../../../../src/reader/records';
import { CARD_FRAME, CARD_PADDING, type DemoLang } from '../../cards';
import { type Recommendation, recCardHeight } from '../../shows';
import type { HomeKind } from './homeTabs';
import { type MixedCell, mixRecommendations, recKey } from './mixRecommendations';
import { type NotInterested, withoutHidden } from './notInterested';
import { collapseSameDay } from './oneCardADay';

export const ITEM_KIND_OF: Readonly<Record<SourceKind, ItemKind>> = {
  podcast: 'episode',
  youtube: 'video',
  site: 'article',
};

/** One cell of the waterfall. */
export type HomeCell =
  | { readonly demo: DemoLang }
  /** Ways to subscribe to something. */
  | { readonly tools: true }
  | MixedCell;

export const cellKeyOf = (cell: HomeCell): string => {
  if ('demo' in cell) return 'demo';
  if ('tools' in cell) return 'tools';
  return 'rec' in cell ? recKey(cell.rec) : cell.item.key;
};

interface Liked {
  readonly items: readonly ReaderItem[];
  readonly kind: HomeKind;
  readonly prefs: NotInterested;
}

const isOfKind = (wanted: HomeKind, kind: ItemKind) => wanted === 'all' || kind === wanted;

const likedItems = ({ items, kind, prefs }: Liked) =>
  withoutHidden(
    items.filter((item) => isOfKind(kind, item.kind)),
    prefs,
  );

/** The items as they come, the newest first, with recommendations in between. */
export function homeCells({
  recommended,
  seen,
  newFor,
  ...liked
}: Liked & {
  readonly recommended: readonly Recommendation[];
  /** What was shown before keeps its place. */
  readonly seen: Parameters<typeof mixRecommendations>[2];
  /** The studied language of somebody without subscriptions. */
  readonly newFor: string | null;
}): readonly HomeCell[] {
  const mixed = mixRecommendations(
    collapseSameDay(likedItems(liked)),
    recommended.filter((rec) => isOfKind(liked.kind, ITEM_KIND_OF[rec.kind])),
    seen,
  );
  return newFor !== null && liked.kind === 'all' ? [...firstCells(newFor), ...mixed] : mixed;
}

/** The same for a single source. */
export const sourceCells = (liked: Liked): readonly HomeCell[] =>
  likedItems(liked).map((item) => ({ item: { ...item, more: 0 } }));

/** Pixels, until the cell was built once. */
export function estimateCellHeight(cell: HomeCell, columnWidth: number, hasQuote: boolean): number {
  if ('demo' in cell) return 300;
  if ('tools' in cell) return 116;
  if ('rec' in cell) return recCardHeight(cell.rec, columnWidth);
  const width = columnWidth - CARD_PADDING;
  const { kind, more } = cell.item;
  const stack = more > 0 ? 12 : 0;
  if (hasQuote) return CARD_FRAME + stack + 170;
  if (kind === 'video') return CARD_FRAME + stack + width * 0.5625;
  return CARD_FRAME + stack + (kind === 'episode' ? width : 150);
}

/** What home has for somebody without subscriptions. */
const firstCells = (studied: string): readonly HomeCell[] =>
  studied === 'ja' || studied === 'en' ? [{ demo: studied }, { tools: true }] : [{ tools: true }];
