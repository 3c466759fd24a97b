import type { NavigationEntry } from 'electron';
import { fromBrowser } from './addresses';
import type { DevToolsSession } from './devtools';

export interface PageHistory {
  entries(): NavigationEntry[];
  activeIndex(): number;
  /** The address it leads to; undefined when there is no such entry. */
  goTo(index: number): string | undefined;
  /** The host reads the history at once, so it is fetched before the host hears of a change. */
  refresh(): Promise<void>;
}

const START_PAGE = /^(?:about:blank|data:text\/html,$|http:\/\/[a-z]+\.localhost\/\.desktop\/)/;

export function followHistory(session: DevToolsSession): PageHistory {
  let known: { readonly id: number; readonly url: string; readonly title: string }[] = [];
  let active = -1;
  return {
    entries: () => known.map(({ url, title }) => ({ url, title })),
    activeIndex: () => active,
    goTo(index) {
      const entry = known[index];
      if (entry) session.tell('Page.navigateToHistoryEntry', { entryId: entry.id });
      return entry?.url;
    },
    async refresh() {
      const history = await session.send('Page.getNavigationHistory').catch(() => undefined);
      if (!history) return;
      // The blank page that each one starts with is no place to go back to.
      const begin = START_PAGE.test(history.entries[0]?.url ?? '') ? 1 : 0;
      active = history.currentIndex - begin;
      known = history.entries
        .slice(begin)
        .map(({ id, url, title }) => ({ id, url: fromBrowser(url), title }));
    },
  };
}
