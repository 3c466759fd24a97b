import { useMemo } from 'react';
import {
  followSavedLines,
  followSavedWords,
  type SavedLine,
  type SavedWord,
} from '../../../../src/saved';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { useObservable } from '../../kit';
import { linesSeen } from '../library';

/** What the learner keeps, the newest first. */
export interface SavedItems {
  readonly lines: readonly SavedLine[];
  readonly words: readonly SavedWord[];
  /** False until the lists were read. */
  readonly isRead: boolean;
}

const items = createObservable<SavedItems>({ lines: [], words: [], isRead: false });
let isFollowing = false;

async function follow() {
  isFollowing = true;
  const followed = [
    followSavedLines((lines) => items.patch({ lines })),
    followSavedWords((words) => items.patch({ words })),
  ] as const;
  const [lines, words] = await Promise.all([followed[0].read(), followed[1].read()]);
  items.set({ lines, words, isRead: true });
}

/** One for the whole page: whoever is first has the lists read. */
export const savedItems: Observable<SavedItems> = {
  get: items.get,
  subscribe(listener) {
    if (!isFollowing) {
      follow().catch((error) => console.error('[Tessaline] 读收藏失败：', error));
    }
    return items.subscribe(listener);
  },
};

export const useSavedItems = (): SavedItems => useObservable(savedItems);

/** Newly saved lines to listen to: those that are here, and that can be played here. */
export function useNewLines(lines: readonly SavedLine[]): readonly SavedLine[] {
  const seen = useObservable(linesSeen);
  return useMemo(
    () => lines.filter(({ id, text, platform }) => text && platform !== 'netflix' && !seen.has(id)),
    [lines, seen],
  );
}
