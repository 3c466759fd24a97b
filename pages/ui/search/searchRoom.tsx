/*
 * Makes the search page and ties its results to the navigation, the opener and the subscriptions
 * of the frame. The tools are built once per room, so they stay the same between renders, as the
 * effect in `SearchPage` needs. `Results` follows the frame's observables and passes their current
 * values on.
 */
import { studyLangSetting } from '../../../src/settings/studyLang';
import { loadOnce } from '../../../src/state/loadOnce';
import type { AppFrame, Page, Room } from '../frame';
import { sourceLangs, useSourceLang } from '../items';
import { useObservable } from '../kit';
import { loadExpressionIndex } from './expressionIndex';
import { SearchPage, type SearchTools } from './SearchPage';

/** Results for what stands in the window's search box. */
export function searchRoom(frame: AppFrame): Room {
  const { bridge, navigation, opener, search, subscriptions } = frame;
  const openSource = (key: string) => navigation.go('reader', { kind: 'source', key });
  // The languages of the shows are read when the expressions are first asked for, not when the
  // room is built.
  const tools: SearchTools = {
    reader: bridge.reader,
    expressions: loadOnce(() =>
      loadExpressionIndex(
        bridge.reader,
        sourceLangs(subscriptions.get().sources, studyLangSetting()),
      ),
    ),
    openLine: ({ key, ms }) => void opener.open({ kind: 'episode', key }, { ms }),
    openItem({ key, sourceKey }) {
      // Goes to the item's show first, then selects the item there without waiting for the
      // outcome.
      openSource(sourceKey);
      void subscriptions.select(key);
    },
    openSource,
    openShow: ({ feedUrl, title, imageUrl }) =>
      navigation.go('show', { kind: 'podcast', feedUrl, title, imageUrl }),
    signIn: frame.signIn,
    cancel: search.cancel,
  };

  const page: Page<'search'> = {
    name: 'search',
    topBar: true,
    render: () => <Results frame={frame} tools={tools} />,
  };
  return { pages: [page] };
}

interface ResultsProps {
  readonly frame: Pick<AppFrame, 'search' | 'subscriptions' | 'isSignedIn'>;
  readonly tools: SearchTools;
}

function Results({ frame, tools }: ResultsProps) {
  // Trimmed here, so a box with nothing but spaces gives the empty query, for which no expressions
  // are loaded.
  const query = useObservable(frame.search, ({ text }) => text.trim());
  const isSignedIn = useObservable(frame.isSignedIn);
  const langOf = useSourceLang(useObservable(frame.subscriptions, ({ sources }) => sources));
  return <SearchPage query={query} isSignedIn={isSignedIn} langOf={langOf} tools={tools} />;
}
