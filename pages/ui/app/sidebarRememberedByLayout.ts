/*
 * Works out whether the sidebar shows, from the window size, the current page and the study, with
 * the learner's wishes kept in `wanted`. Changes of page or study and resizes all run `follow`,
 * which publishes the result in `shown`. `toggle` flips the wish for the present kind of layout
 * and then runs `follow` itself.
 */
import { SIDEBAR_AT_FIRST } from '../../../src/settings/allDefaults';
import { createObservable, type Observable } from '../../../src/state/observable';
import type { Navigation } from '../frame';
import { layoutForWindow } from '../kit';
import { isCinemaLayout, type StudyStore } from '../stores/study';

export interface SidebarSwitch
  extends Observable<{
    readonly isOn: boolean;
    /** The cinema has the whole window. */
    readonly isAway: boolean;
  }> {
  toggle(): void;
}

/** Each kind of layout remembers for itself whether the sidebar is wanted. */
export function createSidebarSwitch({
  navigation,
  study,
  window,
}: {
  readonly navigation: Navigation;
  readonly study: StudyStore;
  readonly window: Pick<Window, 'innerWidth' | 'innerHeight' | 'addEventListener'>;
}): SidebarSwitch {
  // A copy, since `toggle` writes into it and the shared defaults must stay as they are.
  const wanted = { ...SIDEBAR_AT_FIRST };
  const shown = createObservable({ isOn: true, isAway: false });

  function kind(): keyof typeof wanted {
    const { sidebar } = layoutForWindow(window.innerWidth, window.innerHeight);
    if (sidebar === 'hidden') return 'narrow';
    return navigation.get().page.media ? 'study' : 'lists';
  }
  function follow() {
    const { media, session } = navigation.get().page;
    const state = study.get();
    // An article counts as no film even when it has media, so it never sends the sidebar away.
    const isFilm = media !== undefined && session !== 'article';
    const isAway = isFilm && isCinemaLayout(state) && state.list.cues.length > 0;
    shown.patch({ isAway, isOn: wanted[kind()] && !isAway });
  }
  navigation.subscribe(follow);
  study.subscribe(follow);
  window.addEventListener('resize', follow);
  follow();

  return {
    get: shown.get,
    subscribe: shown.subscribe,
    toggle() {
      // While the cinema hides the sidebar, a toggle would change the wish unseen.
      if (shown.get().isAway) return;
      const now = kind();
      wanted[now] = !wanted[now];
      follow();
    },
  };
}
