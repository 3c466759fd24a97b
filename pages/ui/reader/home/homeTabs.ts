// The tabs above home's cards.

import type { ItemKind } from '../../../../src/reader/records';
import type { PillTab } from '../../kit';

export type HomeScope = 'rec' | 'subs';
/**
 * `'all'` is no item's own kind, so a value of this type can't be used directly as an `ItemKind`.
 */
export type HomeKind = 'all' | ItemKind;

/** The tab's name, for whoever leads there. */
export const RECOMMENDATIONS_TAB = 'recommendations';

type Tabs<Id extends string> = readonly PillTab<Id>[];

/**
 * An id outside `HomeScope` fails to compile here, but a scope left out of the list doesn't.
 */
export const HOME_SCOPES: Tabs<HomeScope> = [
  { id: 'rec', label: '推荐', attrs: { name: RECOMMENDATIONS_TAB } },
  { id: 'subs', label: '订阅' },
];

export const HOME_KINDS: Tabs<HomeKind> = [
  { id: 'all', label: '全部' },
  { id: 'episode', label: '播客' },
  { id: 'video', label: '视频' },
  { id: 'article', label: '文章' },
];
