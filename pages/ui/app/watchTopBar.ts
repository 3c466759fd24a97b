/*
 * Turns the page's `topBar`, a plain boolean or an observable, into one lasting observable. Each
 * navigation change first drops the former subscription, so a page that was left can't move the
 * bar any more.
 */
import { createObservable, type Observable } from '../../../src/state/observable';
import type { Navigation } from '../frame';

/** Whether the window's bar stands above the page. */
export function watchTopBar(navigation: Navigation): Observable<boolean> {
  const isShown = createObservable(false);
  let undo = () => {};
  function follow() {
    undo();
    const { topBar = false } = navigation.get().page;
    if (typeof topBar === 'boolean') {
      undo = () => {};
      isShown.set(topBar);
      return;
    }
    undo = topBar.subscribe(() => isShown.set(topBar.get()));
    isShown.set(topBar.get());
  }
  navigation.subscribe(follow);
  follow();
  return isShown;
}
