import {
  type Clip,
  type ClipFolder,
  listClipFolders,
  listClips,
  watchClipFolders,
  watchClips,
} from '../../../../src/clips';
import { followedByFirst } from '../../../../src/state/followedByFirst';
import { createObservable } from '../../../../src/state/observable';
import { useObservable } from '../../kit';

export interface ClipLists {
  /** The newest first. */
  readonly clips: readonly Clip[];
  readonly folders: readonly ClipFolder[];
  /** False until the lists were read. */
  readonly isRead: boolean;
}

const lists = createObservable<ClipLists>({ clips: [], folders: [], isRead: false });

async function follow() {
  /** What was heard meanwhile is newer than what is being read. */
  let heard: Partial<ClipLists> = {};
  const hear = (change: Partial<ClipLists>) => {
    heard = { ...heard, ...change };
    lists.patch(change);
  };
  watchClips((clips) => hear({ clips }));
  watchClipFolders((folders) => hear({ folders }));
  const [clips, folders] = await Promise.all([listClips(), listClipFolders()]);
  lists.patch({ clips, folders, ...heard, isRead: true });
}

/** One for the whole page: whoever is first has the lists read. */
const clipLists = followedByFirst(lists, () => {
  follow().catch((error) => console.error('[Tessaline] 读不到摘录：', error));
});

export const useClips = (): ClipLists => useObservable(clipLists);

const countOf = ({ clips }: ClipLists) => clips.length;

export const useClipCount = (): number => useObservable(clipLists, countOf);
