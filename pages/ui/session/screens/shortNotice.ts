import type { StudyStore } from '../../stores/study';

/** For a few words that are read at a glance. */
const STAYS_MS = 1500;
/** For a sentence. */
export const SENTENCE_STAYS_MS = 4000;

/** A short text over the subtitles, which clears itself. */
export function createShortNotice(store: StudyStore) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    show(flashText: string, ms = STAYS_MS) {
      clearTimeout(timer);
      store.patch({ flashText });
      timer = setTimeout(() => store.patch({ flashText: null }), ms);
    },
    stop: () => clearTimeout(timer),
  };
}
