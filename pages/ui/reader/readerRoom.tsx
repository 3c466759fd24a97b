import type { AppFrame, Page, Room } from '../frame';
import { ONLINE_MS } from '../kit';
import { keyOfView, type ReaderView } from '../stores/reader';
import { followItemMoves } from './followItemMoves';
import { newHomePlace } from './home/homeMemory';
import { ReaderPage, type ScrollPlace } from './ReaderPage';
import { createReaderTools, ReaderToolsContext } from './readerTools';
import { TranscribePage } from './transcribing/TranscribePage';

declare module '../frame/page' {
  interface Routes {
    /** An episode that is heard while it is transcribed. */
    transcribing: { readonly key: string };
  }
}

/** Home, and the page of each subscription. */
export function readerRoom(frame: AppFrame): Room {
  const { navigation, subscriptions, queue } = frame;
  const tools = createReaderTools(frame);
  followItemMoves({
    reader: frame.bridge.reader,
    queue: queue.store,
    player: frame.player,
    folders: frame.folders,
    notInterested: tools.notInterested,
  });
  const place: { current: ScrollPlace | null } = { current: null };
  const feed = { current: newHomePlace() };
  let opened: ReaderView | null = null;
  /** Another list was shown since. Who comes back from an item finds all as it was. */
  let isLeft = true;

  const page: Page<'reader'> = {
    name: 'reader',
    topBar: true,
    keyOf: keyOfView,
    open(view) {
      const isSame = opened !== null && keyOfView(view) === keyOfView(opened);
      const isShown = navigation.get().page === page;
      if (isSame && !isShown && !isLeft) return;
      isLeft = false;
      opened = view;
      // Chosen again where it is shown, the page only goes to its top.
      if (!isSame || !isShown) feed.current = newHomePlace(feed.current.recommended);
      void subscriptions.show(view);
    },
    render: () => (
      <ReaderToolsContext value={tools}>
        <ReaderPage
          place={place}
          feed={feed}
          onSaved={navigation.has('saved') ? () => navigation.go('saved') : undefined}
        />
      </ReaderToolsContext>
    ),
  };

  const transcribing: Page<'transcribing'> = {
    name: 'transcribing',
    keyOf: () => null,
    render: ({ key }, view) => (
      <ReaderToolsContext value={tools}>
        <TranscribePage key={key} itemKey={key} {...view} onBack={navigation.back} />
      </ReaderToolsContext>
    ),
  };

  navigation.subscribe(() => {
    const { page: shown } = navigation.get();
    if (shown !== page && shown.topBar) isLeft = true;
  });
  // What is heard or studied was read by then, and stays in the list all the same.
  queue.current.subscribe(() => {
    const { entry } = queue.current.get() ?? {};
    if (entry) subscriptions.keep(entry.key);
  });

  // Where the computer started or woke up without a connection, no subscription could be asked.
  function refreshFailed() {
    for (const { key, lastError } of subscriptions.get().sources) {
      if (!lastError) continue;
      frame.bridge.reader
        .refresh(key)
        .catch((error) => console.warn('[Tessaline] 联网后没能刷新：', error));
    }
  }
  window.addEventListener('online', () => setTimeout(refreshFailed, ONLINE_MS));

  let { sources } = subscriptions.get();
  subscriptions.subscribe(() => {
    const now = subscriptions.get();
    // A subscription that is gone leads home by itself.
    if (opened && now.view !== opened && navigation.get().page === page) {
      navigation.go('reader', now.view);
    }
    if (now.sources === sources) return;
    sources = now.sources;
    const known = new Set(sources.map(({ key }) => `source:${key}`));
    navigation.forget((key) => key.startsWith('source:') && !known.has(key));
  });

  return { pages: [page, transcribing] };
}
