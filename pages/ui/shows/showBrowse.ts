import type { Bridge } from '../../../src/bridge/channels';
import type { BrowseItem, BrowseReply } from '../../../src/reader/records';
import { createNewest } from '../../../src/state/newest';
import { createObservable, type Observable } from '../../../src/state/observable';

export type FoundShow = Extract<BrowseReply, { readonly status: 'found' }>;

export interface ShowBrowseState {
  /** Null until the show has answered, and where it can't be read. */
  readonly found: FoundShow | null;
  /** The first answer came, whatever it was. */
  readonly done: boolean;
  readonly items: readonly BrowseItem[];
  /** There are further pages. */
  readonly more: boolean;
  readonly isLoadingMore: boolean;
}

/** What a show has, read from its feed without subscribing. Channels come page by page. */
export interface ShowBrowse extends Observable<ShowBrowseState> {
  /** Reads the show from its beginning. */
  open(): Promise<void>;
  /** Adds the next page. It fails for good: what is there stays. */
  loadMore(): Promise<void>;
  /** Answers that are still to come count no more. */
  close(): void;
}

const NEW: ShowBrowseState = {
  found: null,
  done: false,
  items: [],
  more: false,
  isLoadingMore: false,
};

export function createShowBrowse(
  reader: Pick<Bridge['reader'], 'browse' | 'browseMore'>,
  feedUrl: string,
): ShowBrowse {
  const state = createObservable(NEW);
  const openings = createNewest();

  async function open() {
    const isNewest = openings.begin();
    state.set(NEW);
    const reply = await reader.browse(feedUrl).catch((error) => {
      console.warn('[Tessaline] 节目的条目没取到：', error);
      return null;
    });
    if (!isNewest()) return;
    if (reply?.status !== 'found') state.patch({ done: true });
    else state.patch({ done: true, found: reply, items: reply.items, more: reply.more });
  }

  async function loadMore() {
    const { found, more, isLoadingMore } = state.get();
    if (!found?.url || !more || isLoadingMore) return;
    const isNewest = openings.join();
    state.patch({ isLoadingMore: true });
    const page = await reader.browseMore(found.url).catch((error) => {
      console.warn('[Tessaline] 下一页没取到：', error);
      return { items: [], more: false };
    });
    if (!isNewest()) return;
    state.patch({
      items: [...state.get().items, ...page.items],
      more: page.more && page.items.length > 0,
      isLoadingMore: false,
    });
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    open,
    loadMore,
    close() {
      openings.drop();
    },
  };
}
