import { HOME_AT_FIRST, SUBSCRIPTION_AT_FIRST } from '../../../../src/settings/allDefaults';
import type { Recommendation } from '../../shows';
import type { EpisodeFilter } from '../subscription/filtersAndOrder';
import type { HomeKind, HomeScope } from './homeTabs';
import { createFall, type FallStore } from './waterfall/createFall';

/** What home or a source shows, and where its waterfall was left. */
export interface HomePlace {
  readonly scope: HomeScope;
  readonly kind: HomeKind;
  readonly fall: FallStore;
  /** Of a source's list. */
  filter: EpisodeFilter;
  /** The keys of its cells as they were shown last. */
  cellKeys: readonly string[];
  /** They take a moment to be there again. Others suit another language. */
  recommended: { readonly lang: string; readonly list: readonly Recommendation[] };
}

/** For when the learner comes back from an item. */
export interface HomeMemory {
  current: HomePlace;
}

/** Begins at the top, with what was recommended before. */
export const newHomePlace = (
  recommended: HomePlace['recommended'] = { lang: '', list: [] },
  scope: HomeScope = HOME_AT_FIRST.scope,
  kind: HomeKind = HOME_AT_FIRST.kind,
): HomePlace => ({
  scope,
  kind,
  fall: createFall(),
  filter: SUBSCRIPTION_AT_FIRST.filter,
  cellKeys: [],
  recommended,
});
