/*
 * Turns the id of a menu command into an action on the page. The returned function first asks
 * whether the command may run: no covering wall, enabled, no modal dialog in the way, and no gate
 * on the study. Then commandOf looks for the id among the general commands, the ones that carry a
 * number after a colon, and the study commands, which need a page with media. What a command
 * throws or rejects with is logged and told to the learner in one place.
 */
import { worksBeforeSignIn } from '../../../../src/account/worksBeforeSignIn';
import type { Settings } from '../../../../src/settings/allDefaults';
import type { FolderShelf, Navigation, SearchField } from '../../frame';
import { isModalOpen, togglePlayback } from '../../kit';
import type { AppHost } from '../../session';
import type { SettingsPanel } from '../../settings';
import { type AppearanceStore, appearancePopovers } from '../../stores/appearance';
import type { ReaderStore } from '../../stores/reader';
import { gateFlashText, type StudyStore } from '../../stores/study';
import { APPEARANCE_EVENT, GLOBAL_TOGGLE_EVENT, PANEL_OUT_EVENT } from '../../study';
import type { SidebarSwitch } from '../sidebarRememberedByLayout';
import type { SubscribeScreens } from '../subscribe/subscribeScreens';

export interface MenuCommandDeps {
  readonly navigation: Navigation;
  readonly study: { readonly store: StudyStore; readonly host: Pick<AppHost, 'emit'> };
  readonly subscriptions: Pick<
    ReaderStore,
    'get' | 'subscribe' | 'refresh' | 'markAllRead' | 'setLayout'
  >;
  readonly subscribing: Pick<SubscribeScreens, 'add' | 'importOpml' | 'exportOpml'>;
  readonly appearance: Pick<AppearanceStore, 'get' | 'subscribe' | 'set'>;
  readonly saveSettings: (change: Partial<Settings>) => Promise<unknown>;
  readonly shelf: Pick<FolderShelf, 'pick'>;
  readonly search: Pick<SearchField, 'ask'>;
  readonly sidebar: Pick<SidebarSwitch, 'toggle'>;
  readonly settingsPanel: Pick<SettingsPanel, 'open'>;
  readonly showShortcuts: () => void;
  /** Whether a command can act now. */
  readonly isEnabled: (id: string) => boolean;
  /** The sign-in wall stands before everything. */
  readonly isCovered: () => boolean;
  readonly tell: (text: string) => void;
}

type Commands = Readonly<Record<string, () => unknown>>;

/** Their dialog is the system's own. */
const OVER_DIALOGS = ['open-files', 'open-folder'];

/** Carries out what the learner chose in the application menu, by mouse or by key. */
export function createMenuCommands(deps: MenuCommandDeps): (id: string) => void {
  const { navigation, study, subscriptions, subscribing, appearance, shelf, search } = deps;
  const { emit } = study.host;
  // Settles even when saving fails: the error is logged here, so the catch around the commands
  // doesn't see it and tell isn't called.
  const save = (change: Partial<Settings>) =>
    deps
      .saveSettings(change)
      .catch((error) => console.error('[Tessaline] 菜单里改的设置没存上：', error));

  /** Where the text shows its own way to it, else in the settings. */
  function showAppearance() {
    if (appearancePopovers.isAny()) dispatchEvent(new Event(APPEARANCE_EVENT));
    else deps.settingsPanel.open(navigation.get().page.media ? 'subtitles' : 'read');
  }

  // Several functions are listed bare, such as search.ask and navigation.back, and are called
  // without their object, so they must not depend on `this`.
  const general: Commands = {
    'open-files': () => shelf.pick('files'),
    'open-folder': () => shelf.pick('folder'),
    'add-feed': () => subscribing.add(),
    'import-opml': subscribing.importOpml,
    'export-opml': subscribing.exportOpml,
    search: search.ask,
    find: search.ask,
    'refresh-feeds': subscriptions.refresh,
    'mark-all-read': subscriptions.markAllRead,
    'view-list': () => subscriptions.setLayout('list'),
    'view-grid': () => subscriptions.setLayout('grid'),
    'toggle-sidebar': deps.sidebar.toggle,
    back: navigation.back,
    account: () => deps.settingsPanel.open('account'),
    settings: () => deps.settingsPanel.open(),
    appearance: showAppearance,
    'keys-help': deps.showShortcuts,
    tray: () => appearance.set({ tray: !appearance.get().tray }),
    'color:system': () => appearance.set({ color: 'system' }),
    'color:dark': () => appearance.set({ color: 'dark' }),
    'reps:loop': () => save({ repeatCount: 'loop' }),
    'panel-out': () => dispatchEvent(new Event(PANEL_OUT_EVENT)),
    global: () => dispatchEvent(new Event(GLOBAL_TOGGLE_EVENT)),
  };

  // The media is looked at again after the toggle: cardClose is emitted if it is then playing, and
  // not after a pause.
  function play() {
    const { media } = navigation.get().page;
    if (!media) return;
    togglePlayback(media);
    if (!media.paused) emit.cardClose();
  }
  const studying: Commands = {
    play,
    ...Object.fromEntries(
      (['flow', 'practice', 'dictation', 'shadow', 'cinema'] as const).map((mode) => [
        mode,
        () => emit.mode(mode),
      ]),
    ),
    explain: () => emit.action('explain'),
    book: () => emit.openTab('book'),
    saved: () => emit.openTab('saved'),
    ...Object.fromEntries(
      (['replay', 'prev', 'next', 'repeat', 'autoPause', 'saveLine', 'maskSecondary'] as const).map(
        (control) => [control, () => emit.control(control)],
      ),
    ),
  };

  function commandOf(id: string): (() => unknown) | undefined {
    const [name, value] = id.split(':');
    // The whole id comes first: 'reps:loop' is found here, while 'reps:3' falls through to the
    // next line and saves repeatCount 3. The other way round, 'loop' would become NaN.
    if (Object.hasOwn(general, id)) return general[id];
    if (name === 'reps') return () => save({ repeatCount: Number(value) });
    if (name === 'speed') return () => save({ speed: Number(value) });
    // hasOwn keeps inherited names such as 'toString' from passing as commands.
    return navigation.get().page.media && Object.hasOwn(studying, id) ? studying[id] : undefined;
  }

  return async (id) => {
    // The tray command is exempt: menuEnabled reports it as off while the tray setting is off, and
    // then it could not be used to switch the tray on again.
    if (deps.isCovered() || (id !== 'tray' && !deps.isEnabled(id))) return;
    if (isModalOpen() && !OVER_DIALOGS.includes(id)) return;
    const state = study.store.get();
    // While the gate is set, a study command that doesn't work before sign-in only flashes a text.
    // On a page without media it goes on instead, and finds no command.
    const isGated = Object.hasOwn(studying, id) && !worksBeforeSignIn(id);
    if (state.gate && isGated && navigation.get().page.media) {
      emit.flash(gateFlashText(state));
      return;
    }
    try {
      // An id that leads to no command does nothing. Awaiting brings rejected promises into the
      // same catch as thrown errors.
      await commandOf(id)?.();
    } catch (error) {
      console.error(`[Tessaline] 菜单命令没做成（${id}）：`, error);
      deps.tell('没做成，再试一次');
    }
  };
}
