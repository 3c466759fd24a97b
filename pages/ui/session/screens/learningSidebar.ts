/*
 * Gives the session its handle on the learning panel, which is mostly a set of small writes to the
 * `list` part of the study store. Nearly all of them go through `patchList`, which drops a change
 * that alters nothing. Creating the sidebar also publishes the explanation and casual speech
 * models, and `destroy` withdraws them but leaves the list as it stands.
 */
import type { LangCaps } from '../../../../src/settings/languagesToStudy';
import {
  type PanelTabsStore,
  pickPanelTab,
  type SettingsOverlayLink,
  type StudyListState,
  type StudyStore,
  type StudyTab,
} from '../../stores/study';
import type { PanelModels } from '../givenParts';
import type { LearningSidebar, SidebarEvents } from './studyHost';

/** Changes the learning panel's part of the state, when something in it is another one. */
export function patchList(store: StudyStore, change: Partial<StudyListState>): void {
  const { list } = store.get();
  const names = Object.keys(change) as (keyof StudyListState)[];
  // Members are compared by identity: setting the tab that is already chosen is silent, while a
  // new array with the same words counts as a change.
  if (names.some((name) => !Object.is(list[name], change[name]))) {
    store.patch({ list: { ...list, ...change } });
  }
}

export interface SidebarLinks {
  readonly shownTabs: PanelTabsStore;
  readonly settingsOverlay: SettingsOverlayLink;
}

export function createLearningSidebar(
  store: StudyStore,
  links: SidebarLinks,
  models: PanelModels,
  events: SidebarEvents,
  caps: LangCaps,
): LearningSidebar {
  // The book comes first because the explanation model is built with it.
  const book = models.createCasualSpeechModel(events);
  const explain = models.createExplainModel(events, book);
  store.patch({ models: { explain, book }, caps });

  const patch = (change: Partial<StudyListState>) => patchList(store, change);
  const select = (tab: StudyTab) => patch({ tab });

  return {
    study: explain.study,
    transcript: {
      // Without cues no index can be valid, so the active line goes to -1 in the same patch.
      setCues: (cues, analyses) =>
        patch({ cues, analyses, ...(cues.length === 0 && { active: -1 }) }),
      setActive: (active) => patch({ active }),
      setSavedCues: (savedCues) => patch({ savedCues }),
    },
    tab: () => store.get().list.tab,
    setTab(tab) {
      links.settingsOverlay.close();
      select(tab);
    },
    setShownTabs(tabs) {
      const before = links.shownTabs.get();
      links.shownTabs.set(tabs);
      // Read back so that the comparison is with what the store now holds, not with the argument.
      // The tab is picked again only if that value is another one.
      const shown = links.shownTabs.get();
      if (shown !== before) select(pickPanelTab(store.get().list.tab, shown));
    },
    settingsOpen: links.settingsOverlay.open,
    setVisible: (visible) => patch({ visible }),
    setMask: (masked) => patch({ masked }),
    // The number only has to differ from the last one, so going from 4 to 5 makes each request a
    // change.
    resetScroll: () => patch({ scrollEpoch: store.get().list.scrollEpoch + 1 }),
    setSaved: (words) => patch({ words }),
    setLines: (lines, ctx) => patch({ lines, ctx }),
    setSavedSegment: (segment) => patch({ segment }),
    setStuck: (stuck, stuckRunning) => patch({ stuck, stuckRunning }),
    setGate: (gate) => patch({ gate }),
    destroy: () => store.patch({ models: null }),
  };
}
