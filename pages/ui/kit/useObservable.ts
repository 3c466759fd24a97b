import { useSyncExternalStore } from 'react';
import type { Observable } from '../../../src/state/observable';

/** Renders again only when the chosen part of the store's value changes. */
export function useObservable<T, Part = T>(
  store: Observable<T>,
  choose: (value: T) => Part = (value) => value as unknown as Part,
): Part {
  return useSyncExternalStore(store.subscribe, () => choose(store.get()));
}
