import type { HomeKind, HomeScope } from './homeCells';
import { createFall, type FallStore } from './waterfall/createFall';

/** What a waterfall shows, and where it was left. */
export interface FeedPlace {
  readonly scope: HomeScope;
  readonly kind: HomeKind;
  readonly fall: FallStore;
}

/** For when the learner comes back from an item. */
export interface FeedMemory {
  current: FeedPlace;
}

export const newFeedPlace = (scope: HomeScope = 'rec', kind: HomeKind = 'all'): FeedPlace => ({
  scope,
  kind,
  fall: createFall(),
});
