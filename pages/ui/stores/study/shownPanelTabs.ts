import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import type { PanelTab } from '../../../../src/settings/choices/panelTabs';
import { createObservable, type Observable } from '../../../../src/state/observable';

/** The list of lines is always there; the other tabs can be switched off. */
export type StudyTab = PanelTab | 'cues';

export interface PanelTabsStore extends Observable<readonly PanelTab[]> {
  /** Shows these tabs, in this order. Unknown ones don't count, and none at all changes nothing. */
  set(tabs: readonly string[]): void;
  reset(): void;
}

const ALL = DEFAULT_SETTINGS.tabOrder;

const isSameList = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && a.every((item, at) => item === b[at]);

export function createPanelTabsStore(): PanelTabsStore {
  const shown = createObservable<readonly PanelTab[]>(ALL);
  return {
    get: shown.get,
    subscribe: shown.subscribe,
    set(tabs) {
      const known = [...new Set(tabs)].filter((tab): tab is PanelTab =>
        ALL.some((known) => known === tab),
      );
      if (known.length > 0 && !isSameList(known, shown.get())) shown.set(known);
    },
    reset: () => shown.set([...ALL]),
  };
}

/** The optional tabs of the learning panel that are shown. */
export const panelTabsStore = createPanelTabsStore();

/** How the tabs stand in the panel: the list of lines comes second. */
export function panelTabsInOrder([first, ...others]: readonly PanelTab[]): readonly StudyTab[] {
  return first ? [first, 'cues', ...others] : ['cues'];
}

/** The tab to show when `tab` was asked for. */
export function pickPanelTab(tab: StudyTab, shown: readonly PanelTab[]): StudyTab {
  const isShown = (wanted: StudyTab) => wanted === 'cues' || shown.includes(wanted);
  return [tab, 'explain' as const].find(isShown) ?? 'cues';
}
