import { createObservable, type Observable } from '../../../src/state/observable';
import type { AccountScreens } from '../account';
import type { FirstStart } from '../welcome';

/** What stands before the whole window: nothing, for most people. */
export type Entrance = 'unknown' | 'welcome' | 'sign-in' | 'none';

export interface EntranceWatch {
  readonly entrance: Observable<Entrance>;
  /** Nobody can use what is behind it. */
  readonly isCovered: Observable<boolean>;
}

/** Another person's data takes a restart. It comes at once, and nothing is shown before. */
const RESTARTS_WITHIN_MS = 600;

export function watchEntrance(
  firstStart: FirstStart,
  accountScreens: AccountScreens,
): EntranceWatch {
  function now(): Entrance {
    const { wall } = accountScreens.get();
    if (firstStart.get() === 'unknown' || wall === null) return 'unknown';
    if (firstStart.get() === 'welcome') return 'welcome';
    return wall ? 'sign-in' : 'none';
  }
  const entrance = createObservable(now());
  const isCovered = createObservable(entrance.get() !== 'none');
  function set(next: Entrance) {
    entrance.set(next);
    isCovered.set(next !== 'none');
  }
  let signedInAt = Number.NEGATIVE_INFINITY;
  let hadWall = accountScreens.get().wall;
  function follow() {
    const { wall } = accountScreens.get();
    if (hadWall && !wall) signedInAt = performance.now();
    hadWall = wall;
    const restWaitMs = signedInAt + RESTARTS_WITHIN_MS - performance.now();
    if (now() === 'none' && restWaitMs > 0) setTimeout(follow, restWaitMs);
    else set(now());
  }
  firstStart.subscribe(follow);
  accountScreens.subscribe(follow);
  return { entrance, isCovered };
}
