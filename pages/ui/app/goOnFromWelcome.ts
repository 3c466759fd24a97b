import type { Observable } from '../../../src/state/observable';
import type { Navigation } from '../frame';
import { RECOMMENDATIONS_TAB } from '../reader';

/** Home needs a moment to be drawn. */
const MOST_FRAMES = 30;

/** Somebody new begins with what is recommended; the keyboard does, too. */
export function goOnFromWelcome(navigation: Navigation, isCovered: Observable<boolean>): void {
  navigation.go('reader', { kind: 'today' });
  let frames = 0;
  function focusTab() {
    const [tab] = document.getElementsByName(RECOMMENDATIONS_TAB);
    if (!isCovered.get()) frames += 1;
    if (tab && !isCovered.get()) tab.focus({ focusVisible: false });
    else if (frames < MOST_FRAMES) requestAnimationFrame(focusTab);
  }
  requestAnimationFrame(focusTab);
}
