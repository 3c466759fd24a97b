/*
 * Puts a text in the store and sets it back to null after a delay, using one timer.
 */
import type { StudyStore } from '../../stores/study';
import { GLANCE_MS } from './howLongNoticesStay';

/** A short text over the subtitles, which clears itself. */
export function createShortNotice(store: StudyStore) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    show(flashText: string, ms = GLANCE_MS) {
      // Otherwise the timer of an earlier text would clear this one too soon.
      clearTimeout(timer);
      store.patch({ flashText });
      timer = setTimeout(() => store.patch({ flashText: null }), ms);
    },
    stop: () => clearTimeout(timer),
  };
}
