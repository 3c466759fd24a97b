import type { Observable } from './observable';

/** The same value, which nobody follows before the first listener comes: `follow` runs once, then. */
export function followedByFirst<T>(value: Observable<T>, follow: () => void): Observable<T> {
  let isFollowed = false;
  return {
    get: value.get,
    subscribe(listener) {
      if (!isFollowed) {
        isFollowed = true;
        follow();
      }
      return value.subscribe(listener);
    },
  };
}
