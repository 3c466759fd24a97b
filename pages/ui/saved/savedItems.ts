import {
  followSavedLines,
  followSavedWords,
  type SavedLine,
  type SavedWord,
} from '../../../src/saved';
import { createObservable, type Observable } from '../../../src/state/observable';
import { useObservable } from '../kit';

/** What the learner keeps, the newest first. */
export interface SavedItems {
  readonly lines: readonly SavedLine[];
  readonly words: readonly SavedWord[];
}

const items = createObservable<SavedItems>({ lines: [], words: [] });
let isFollowing = false;

/** Read for the first screen that asks, and followed for as long as the page lives. */
function follow() {
  if (isFollowing) return;
  isFollowing = true;
  const warn = (error: unknown) => console.warn('[Tessaline] 读收藏失败：', error);
  const showLines = (lines: SavedItems['lines']) => items.patch({ lines });
  const showWords = (words: SavedItems['words']) => items.patch({ words });
  followSavedLines(showLines).read().then(showLines).catch(warn);
  followSavedWords(showWords).read().then(showWords).catch(warn);
}

export const savedItems: Observable<SavedItems> = {
  get: items.get,
  subscribe(listener) {
    follow();
    return items.subscribe(listener);
  },
};

export const useSavedItems = (): SavedItems => useObservable(savedItems);
