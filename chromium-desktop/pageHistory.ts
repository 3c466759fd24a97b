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

export function followHistory(session: DevToolsSession): PageHistory {
  let known: { readonly id: number; readonly url: string; readonly title: string }[] = [];
  let active = -1;
  let hasBegun = false;
  return {
    entries: () => known.map(({ url, title }) => ({ url, title })),
    activeIndex: () => active,
    goTo(index) {
      const entry = known[index];
      if (entry) session.tell('Page.navigateToHistoryEntry', { entryId: entry.id });
      return entry?.url;
    },
    async refresh() {
      // The blank page that each one starts with is no place to go back to.
      if (!hasBegun) session.tell('Page.resetNavigationHistory');
      hasBegun = true;
      const history = await session.send('Page.getNavigationHistory').catch(() => undefined);
      if (!history) return;
      active = history.currentIndex;
      known = history.entries.map(({ id, url, title }) => ({ id, url: fromBrowser(url), title }));
    },
  };
}
