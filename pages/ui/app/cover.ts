/*
 * Works out from the first start and the sign-in wall what stands before the window, and keeps
 * that current in two observables. Both sources lead to the same recalculation, and nothing here
 * ends the subscriptions, so the watch lasts as long as its sources.
 */
import { createObservable, type Observable } from '../../../src/state/observable';
import type { AccountScreens } from '../account';
import type { FirstStart } from '../welcome';

/** What stands before the whole window: nothing, for most people. */
export type Cover = 'unknown' | 'welcome' | 'sign-in' | 'none';

export interface CoverWatch {
  readonly cover: Observable<Cover>;
  /** Nobody can use what is behind it. */
  readonly isCovered: Observable<boolean>;
}

export function watchCover(firstStart: FirstStart, accountScreens: AccountScreens): CoverWatch {
  // The order decides: with 'welcome' and a wall both due, the answer is 'welcome', and 'sign-in'
  // follows once the first start has moved on. A `wall` of null means not known yet, unlike false.
  function now(): Cover {
    const { wall } = accountScreens.get();
    if (firstStart.get() === 'unknown' || wall === null) return 'unknown';
    if (firstStart.get() === 'welcome') return 'welcome';
    return wall ? 'sign-in' : 'none';
  }
  const cover = createObservable(now());
  // 'unknown' counts as covered as well.
  const isCovered = createObservable(cover.get() !== 'none');
  function follow() {
    // `cover` first, since the next line reads it back.
    cover.set(now());
    isCovered.set(cover.get() !== 'none');
  }
  firstStart.subscribe(follow);
  accountScreens.subscribe(follow);
  return { cover, isCovered };
}
