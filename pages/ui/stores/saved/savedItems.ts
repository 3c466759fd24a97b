import {
  followSavedLines,
  followSavedWords,
  removeSavedLine,
  removeSavedWord,
  type SavedLine,
  type SavedWord,
} from '../../../../src/saved';
import { followedByFirst } from '../../../../src/state/followedByFirst';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { useObservable } from '../../kit';

/** What the learner keeps, the newest first. */
export interface SavedItems {
  readonly lines: readonly SavedLine[];
  readonly words: readonly SavedWord[];
  /** False until the lists were read. */
  readonly isRead: boolean;
}

const items = createObservable<SavedItems>({ lines: [], words: [], isRead: false });
/** Ids of what is just being removed: it is out of sight before the store is done with it. */
const leaving = new Set<string>();

const staying = <Item extends { readonly id: string }>(list: readonly Item[]) =>
  leaving.size === 0 ? list : list.filter(({ id }) => !leaving.has(id));

const lists = {
  lines: followedOnce(followSavedLines, (lines) => items.patch({ lines })),
  words: followedOnce(followSavedWords, (words) => items.patch({ words })),
};

/** Follows a stored list from the first reading on, and shows it without what is leaving. */
function followedOnce<Item extends { readonly id: string }>(
  follow: (listener: (list: readonly Item[]) => void) => { read(): Promise<readonly Item[]> },
  show: (list: readonly Item[]) => void,
) {
  let latest: readonly Item[] = [];
  const keep = (list: readonly Item[]) => {
    latest = list;
    show(staying(latest));
  };
  return {
    read: async () => keep(await follow(keep).read()),
    showAgain: () => show(staying(latest)),
  };
}

async function follow() {
  await Promise.all([lists.lines.read(), lists.words.read()]);
  items.patch({ isRead: true });
}

/** One for the whole page: whoever is first has the lists read. */
export const savedItems: Observable<SavedItems> = followedByFirst(items, () => {
  follow().catch((error) => console.error('[Tessaline] 读收藏失败：', error));
});

/** Takes something off the lists. It comes back, and this fails, where that can't be stored. */
export async function unsave(kind: 'lines' | 'words', id: string): Promise<void> {
  leaving.add(id);
  lists[kind].showAgain();
  try {
    await (kind === 'lines' ? removeSavedLine(id) : removeSavedWord(id));
  } catch (error) {
    leaving.delete(id);
    lists[kind].showAgain();
    throw error;
  }
  leaving.delete(id);
}

/** Counts what is kept, once somebody has had the lists read. */
export const useSavedCount = (count: (saved: SavedItems) => number): number =>
  useObservable(items, count);

export const useSavedItems = (): SavedItems => useObservable(savedItems);
