import type { AppFrame, Page, Room } from '../frame';
import type { ReaderView } from '../stores/reader';
import { ReaderPage } from './ReaderPage';

const keyOf = (view: ReaderView) => (view.kind === 'today' ? 'today' : `source:${view.key}`);

/** Home, and the page of each subscription. */
export function readerRoom({ navigation, subscriptions }: AppFrame): Room {
  const page: Page<'reader'> = {
    name: 'reader',
    topBar: true,
    keyOf,
    open(view) {
      opened = view;
      void subscriptions.show(view);
    },
    render: () => <ReaderPage subscriptions={subscriptions} />,
  };

  let opened: ReaderView | null = null;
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

  return { pages: [page] };
}
