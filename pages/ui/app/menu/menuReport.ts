/*
 * Gathers facts from the stores, the media and the interface language into one observable, and
 * sends the menu state built from it to the host. A change in a source runs follow, which takes
 * the whole picture anew; the change of that observable then runs report. The function handed back
 * reads the same observable, so a command is judged by the facts last gathered.
 */
import type { Bridge } from '../../../../src/bridge/channels';
import { onUiLangChange, uiLang } from '../../../../src/i18n';
import type { AppearanceSettings } from '../../../../src/settings/allDefaults';
import { createObservable, type Observable } from '../../../../src/state/observable';
import type { Navigation } from '../../frame';
import type { PlayedMedia } from '../../kit';
import { type ReaderState, shownLayout } from '../../stores/reader';
import { isCinemaLayout, isSecondaryOff, type StudyStore } from '../../stores/study';
import { type MenuFacts, menuEnabled } from './menuEnabled';

export interface MenuReportDeps {
  readonly bridge: Pick<Bridge, 'setMenu' | 'noAccount'>;
  readonly navigation: Navigation;
  readonly study: StudyStore;
  readonly appearance: Observable<Pick<AppearanceSettings, 'color' | 'tray'>>;
  readonly subscriptions: Observable<Pick<ReaderState, 'view' | 'layout' | 'sourceLayout'>>;
  /** The window's bar stands above the page. */
  readonly topBar: Observable<boolean>;
  /** Whatever can be heard. */
  readonly media: readonly PlayedMedia[];
}

/**
 * Tells the host what its menu and its own texts have to follow, now and at every change. Answers
 * whether a command can act at the moment.
 */
export function reportMenuState(deps: MenuReportDeps): (id: string) => boolean {
  const { bridge, navigation, study, appearance, subscriptions, topBar } = deps;

  function look() {
    const { page, canBack } = navigation.get();
    const { list, gate, lineSaved, toggles } = study.get();
    const isStudying = page.media !== undefined;
    const hasLines = list.cues.length > 0;
    const { color, tray } = appearance.get();
    return {
      isStudying,
      isReady: hasLines,
      hasLine: gate !== null || lineSaved !== null,
      isDictating: toggles.dictation === true,
      isCinema: isStudying && page.session !== 'article' && hasLines && isCinemaLayout(study.get()),
      isSecondaryOff: isSecondaryOff(study.get()),
      // A page without the window's bar has its own way back.
      canBack: canBack || !topBar.get(),
      isOnline: page.session !== undefined && page.session !== 'local',
      hasTray: tray,
      hasAccounts: !bridge.noAccount,
      playing: page.media?.paused === false,
      repeat: toggles.repeat === true,
      color,
      layout: shownLayout(subscriptions.get()),
      ui: uiLang(),
    } satisfies MenuFacts & Record<string, unknown>;
  }

  // Filled at once, so the first report below has real values and the returned function can be
  // asked right away.
  const now = createObservable(look());
  const follow = () => now.patch(look());
  function report() {
    // Of the facts only these five go to the host as they are; the others reach it as commands
    // being on or off.
    const { playing, layout, repeat, color, ui } = now.get();
    bridge.setMenu({
      ...menuEnabled(now.get()),
      view: { playing, layout, repeat, color, ui },
    });
  }
  now.subscribe(report);
  report();

  for (const store of [navigation, study, appearance, subscriptions, topBar])
    store.subscribe(follow);
  // Playing and pausing happen on the media itself and not in a store, so `playing` would go stale
  // without these listeners.
  for (const each of deps.media) {
    each.addEventListener('play', follow);
    each.addEventListener('pause', follow);
  }
  onUiLangChange(follow);
  // Ids that menuEnabled doesn't list give undefined and count as enabled: 'speed:1.5' passes,
  // while 'play' on a page without media doesn't.
  return (id) => menuEnabled(now.get())[id] !== false;
}
