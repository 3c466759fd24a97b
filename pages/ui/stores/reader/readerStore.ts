import type { Bridge } from '../../../../src/bridge/channels';
import type { ItemQuery, ReaderItem } from '../../../../src/reader/records';
import { createNewest } from '../../../../src/state/newest';
import { createObservable, type Observable } from '../../../../src/state/observable';
import type { AppearanceStore } from '../appearance';
import { createFollowedList } from './followedList';
import { chosenLayouts, type ReaderLayout, storedLayouts } from './listOrCards';
import {
  keyOfView,
  mergePosition,
  NEW_STATE,
  type ReaderState,
  type ReaderView,
  withoutMembers,
} from './readerState';
import { createReload } from './reloadAfterChanges';
import { isNewUnread, markOpenedAsRead } from './unread';

/** The subscriptions as the page shows them. It follows what the host changes by itself. */
export interface ReaderStore extends Observable<ReaderState> {
  show(view: ReaderView): Promise<void>;
  /** Opens an item's detail, and marks it as read. */
  select(itemKey: string): Promise<void>;
  deselect(): void;
  /** Leaves an item where it is although it is read by now, until another view is shown. */
  keep(itemKey: string): void;
  setLayout(layout: ReaderLayout): Promise<void>;
  /** Fetches what is new in the shown source, or in all. */
  refresh(): Promise<void>;
  markAllRead(): Promise<void>;
  undoAllRead(): Promise<void>;
  dismissUndo(): void;
  markRead(itemKey: string): Promise<void>;
  markUnread(itemKey: string): Promise<void>;
  unsubscribe(sourceKey: string): Promise<void>;
  /** Begins an item's preparation, or goes on with it. */
  prepare(itemKey: string): Promise<void>;
  stopPrep(itemKey: string): Promise<void>;
  /** Bytes of the speech model that are still to be loaded. */
  modelBytes(): Promise<number>;
}

interface ReaderStoreDeps {
  readonly reader: Bridge['reader'];
  readonly appearance: Pick<AppearanceStore, 'get' | 'subscribe'>;
  readonly now?: () => number;
}

/** The synced record of this application's settings. */
const SETTING = 'desktop';

export function createReaderStore({
  reader,
  appearance,
  now = Date.now,
}: ReaderStoreDeps): ReaderStore {
  const state = createObservable(NEW_STATE);
  /** Unread when they were opened in this view: they stay in the list of home. */
  let keep: readonly string[] = [];
  const loads = createNewest();
  /** The learner's choice counts, also while the stored one is still being read. */
  let isLayoutChosen = false;
  let hideMembers = appearance.get().hideMembers;

  const stay = (itemKey: string) => {
    if (!keep.includes(itemKey)) keep = [...keep, itemKey];
  };
  const isSelected = (itemKey: string) => state.get().selected === itemKey;
  const shownSource = () => {
    const { view } = state.get();
    return view.kind === 'source' ? view.key : undefined;
  };
  /** The same list where there is nothing to hide, so that screens need not draw it again. */
  const visible = (items: readonly ReaderItem[]) =>
    hideMembers && items.some(({ membersOnly }) => membersOnly)
      ? items.filter(({ membersOnly }) => !membersOnly)
      : items;

  const readShown = createFollowedList(reader.itemChanges);
  const readAll = createFollowedList(reader.itemChanges);

  async function load(): Promise<void> {
    const isNewest = loads.begin();
    const sourceKey = shownSource();
    const isHome = sourceKey === undefined;
    const [sources, continuing] = await Promise.all([
      reader.sources(),
      isHome ? reader.continuing() : [],
    ]);
    if (!isNewest()) return;
    if (!isHome && !sources.some(({ key }) => key === sourceKey)) {
      await show({ kind: 'today' });
      return;
    }
    const query: ItemQuery = isHome ? { list: 'unread', keep } : { list: 'source', key: sourceKey };
    async function loadShown() {
      for await (const items of readShown(query)) {
        if (!isNewest()) return;
        state.patch({
          loaded: true,
          listed: true,
          sources: hideMembers ? sources.map(withoutMembers) : sources,
          items: visible(items),
          continuing: visible(continuing),
        });
      }
    }
    async function loadAll() {
      if (state.get().layout !== 'grid') return;
      for await (const all of readAll({ list: 'all' })) {
        if (!isNewest()) return;
        state.patch({ all: visible(all) });
      }
    }
    // The cards of home don't wait for the end of a long list.
    await Promise.all([loadShown(), loadAll()]);
    if (!isNewest()) return;
    const { selected, detail } = state.get();
    if (selected === null || detail?.key !== selected) return;
    const again = await reader.item(selected);
    if (!isSelected(selected)) return;
    if (again) state.patch({ detail: again });
    else deselect();
  }
  const reload = createReload(load);
  const deselect = () => state.patch({ selected: null, detail: null, article: null });

  async function readDetail(itemKey: string) {
    const detail = await reader.item(itemKey);
    if (!isSelected(itemKey)) return;
    if (!detail) {
      deselect();
      return;
    }
    state.patch({ detail });
    if (detail.readAt === null) stay(itemKey);
    markOpenedAsRead(reader, detail);
    if (detail.kind !== 'article') return;
    const article = await reader.article(itemKey);
    if (isSelected(itemKey)) state.patch({ article });
    // Its row still leads to the web page.
    if (article.full && !detail.articleText) reload.soon();
  }

  async function show(view: ReaderView) {
    keep = [];
    const isOther = keyOfView(view) !== keyOfView(state.get().view);
    state.patch({
      view,
      selected: null,
      detail: null,
      article: null,
      ...(isOther && { listed: false, items: [], continuing: [] }),
    });
    await reload.now();
  }

  async function readLayout() {
    const stored = await reader.setting(SETTING);
    if (isLayoutChosen) return;
    const layouts = storedLayouts(stored);
    if (layouts) state.patch(layouts);
  }

  reader.onChanged(reload.soon);
  reader.onPosition((position) => state.patch(mergePosition(state.get(), position)));
  reader.onProgress((progress) =>
    state.patch({ progress: new Map(state.get().progress).set(progress.key, progress) }),
  );
  appearance.subscribe(() => {
    if (appearance.get().hideMembers === hideMembers) return;
    hideMembers = appearance.get().hideMembers;
    void reload.now();
  });
  readLayout()
    .catch((error) => console.warn('[Tessaline] 订阅的版式读不到：', error))
    .then(reload.now);

  return {
    get: state.get,
    subscribe: state.subscribe,
    show,
    async select(itemKey) {
      if (isSelected(itemKey)) return;
      state.patch({ selected: itemKey, detail: null, article: null });
      try {
        await readDetail(itemKey);
      } catch (error) {
        // An item that stayed selected could not be tried again.
        if (isSelected(itemKey)) deselect();
        throw error;
      }
    },
    keep(itemKey) {
      if (state.get().items.some(({ key }) => key === itemKey)) stay(itemKey);
    },
    deselect,
    async setLayout(layout) {
      isLayoutChosen = true;
      reader
        .saveSetting(SETTING, { viewLayout: layout })
        .catch((error) => console.error('[Tessaline] 订阅的版式没存上：', error));
      state.patch(chosenLayouts(layout));
      await reload.now();
    },
    async refresh() {
      state.patch({ refreshing: true });
      try {
        await reader.refresh(shownSource());
      } finally {
        state.patch({ refreshing: false });
      }
    },
    async markAllRead() {
      const time = now();
      const marked = state.get().items.filter((item) => isNewUnread(item, time));
      if (marked.length === 0) return;
      await reader.markAllRead(shownSource());
      state.patch({ undoRead: marked.map(({ key }) => key) });
    },
    async undoAllRead() {
      const marked = state.get().undoRead;
      state.patch({ undoRead: null });
      if (marked) await reader.markRead(marked, false);
    },
    dismissUndo: () => state.patch({ undoRead: null }),
    markRead: (itemKey) => reader.markRead([itemKey], true),
    markUnread: (itemKey) => reader.markRead([itemKey], false),
    unsubscribe: reader.unsubscribe,
    async prepare(itemKey) {
      await reader.transcribe(itemKey);
    },
    stopPrep: reader.stopPrep,
    modelBytes: reader.modelBytes,
  };
}
