import { createObservable, type Observable } from '../../../src/state/observable';
import {
  LEAST_BESIDE_SETTINGS,
  layoutForWindow,
  SETTINGS_WIDTH,
  SIDEBAR_WIDTH,
  type WindowLayout,
} from '../kit';
import type { SettingsPanel } from '../settings';
import type { StudyStore } from '../stores/study';
import type { SidebarSwitch } from './sidebarRememberedByLayout';

/** What the window leaves to the page. Sizes are in pixels. */
export interface PageLayout {
  readonly layout: WindowLayout;
  readonly width: number;
  readonly windowWidth: number;
  readonly height: number;
  /** The settings stand beside the page, and not over its end. */
  readonly isBesideSettings: boolean;
}

/** Follows the window, and the sidebar and the settings that share it with the page. */
export function watchPageLayout({
  window,
  sidebar,
  settings,
  study,
}: {
  readonly window: Pick<Window, 'innerWidth' | 'innerHeight' | 'addEventListener'>;
  readonly sidebar: SidebarSwitch;
  readonly settings: SettingsPanel;
  readonly study: Pick<StudyStore, 'patch'>;
}): Observable<PageLayout> {
  function look(): PageLayout {
    const { innerWidth: windowWidth, innerHeight: height } = window;
    const layout = layoutForWindow(windowWidth, height);
    const room = sidebar.get().isOn ? windowWidth - SIDEBAR_WIDTH : windowWidth;
    const isBesideSettings =
      settings.get().isOpen && room - SETTINGS_WIDTH >= LEAST_BESIDE_SETTINGS;
    return {
      windowWidth,
      height,
      isBesideSettings,
      width: isBesideSettings ? room - SETTINGS_WIDTH : room,
      // The settings take the place of the learning panel, which then comes as a drawer.
      layout: isBesideSettings ? { ...layout, panel: { mode: 'drawer' } } : layout,
    };
  }
  const now = createObservable(look());
  const follow = () => now.set(look());
  let hasSettings = settings.get().isOpen;
  settings.subscribe(() => {
    const { isOpen } = settings.get();
    // The drawer may have been left open when it was last the panel's place.
    if (isOpen && !hasSettings) study.patch({ drawer: false });
    hasSettings = isOpen;
    follow();
  });
  sidebar.subscribe(follow);
  window.addEventListener('resize', follow);
  return now;
}
