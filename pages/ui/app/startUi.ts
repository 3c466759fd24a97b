/*
 * Starts the page in a fixed order: browser layer and texts, settings and looks, the account, then
 * navigation, the frame and its rooms, and last the drawing. `frame` is the common bundle that
 * rooms, menu, tray and window take, often spread together with what was built after it. Events
 * from the bridge, such as a source to open or a global key, end in navigation or in the tray
 * commands. `notice` carries short messages to the window.
 */
import { hasAccounts } from '../../../src/account/secondServer';
import type { Bridge } from '../../../src/bridge/channels';
import { installBrowser } from '../../../src/browser/browser';
import { initUiLang } from '../../../src/i18n/dom';
import { isMacos } from '../../../src/platform/desktopPlatform';
import { loadSettings, saveSettings, watchSettings } from '../../../src/settings/settingsStore';
import { createObservable } from '../../../src/state/observable';
import { keepToFreeTranslators } from '../../../src/translation';
import { createNavigation, createOpener } from '../frame';
import { startLens } from '../lens';
import { createTrayCommands, showLineInTray } from '../miniPlayer';
import { chimeOnSaves, reportUiErrors } from '../session';
import { createSettingsPanel } from '../settings';
import { createLoadedSettings } from '../stores/loadedSettings';
import { settingsOverlayLink } from '../stores/study';
import { loadCinemaSetting } from '../stores/subtitlePlace';
import { loadBlockedFeedHosts } from '../subscriptions';
import { createUpdates } from '../updates';
import { createFrame } from './createFrame';
import { drawWindow } from './drawWindow';
import { followTheme } from './followTheme';
import { followWindow } from './followWindow';
import { goOnFromWelcome } from './goOnFromWelcome';
import { joinRooms } from './joinRooms';
import { markSystem } from './markSystem';
import { startMenu } from './menu/startMenu';
import { openRooms } from './openRooms';
import { openFirstPage } from './pageAtStart';
import { pauseAtSleep } from './pauseAtSleep';
import { createSidebarSwitch } from './sidebarRememberedByLayout';
import { startAccount } from './startAccount';
import { startLooks } from './startLooks';
import { watchPageLayout } from './watchPageLayout';
import { watchTopBar } from './watchTopBar';

/** Starts the application page: builds what lives as long as the page, and hands it to each other. */
export function startUi(host: Bridge): void {
  // Without accounts the flag is set on a copy, so everything below that reads `bridge.noAccount`
  // agrees and `host` itself stays unchanged.
  const bridge: Bridge = hasAccounts() ? host : { ...host, noAccount: true };
  const { runtime } = installBrowser(bridge);
  markSystem(bridge.platform, document);
  followWindow(bridge, document);
  // Not awaited here, so the start goes on; `drawWindow` gets it at the end.
  const textsIn = initUiLang({ loadSettings, watchSettings });
  reportUiErrors();
  const settings = createLoadedSettings({ loadSettings, watchSettings });
  const looks = startLooks(bridge, document.documentElement);
  followTheme(document.documentElement, looks.appearance);

  const settingsPanel = createSettingsPanel(bridge.toFront);
  // Hands out `close` with the state, so whoever reads the link can shut the panel.
  settingsPanel.subscribe(() =>
    settingsOverlayLink.report(settingsPanel.get().isOpen, settingsPanel.close),
  );
  const person = startAccount(bridge, settingsPanel);
  const { isSignedIn, isCovered } = person;

  const navigation = createNavigation();
  const notice = createObservable<string | null>(null);
  // A change of page clears the message, so one set just before navigating is lost.
  navigation.subscribe(() => notice.set(null));
  const opener = createOpener({ tell: notice.set });
  const frame = createFrame({
    bridge,
    runtime,
    settings,
    looks,
    person,
    settingsPanel,
    navigation,
    opener,
    tell: notice.set,
    // `pageLayout` is declared further down, so this must not be called while the frame or the
    // rooms are being built: it would throw.
    isPanelDrawer: () => pageLayout.get().layout.panel.mode === 'drawer',
  });
  const rooms = joinRooms(openRooms(frame), {
    ...frame,
    navigation,
    opener,
    isReady: loadCinemaSetting(),
  });

  pauseAtSleep(bridge, frame.study, rooms.media);

  const { store } = frame.study;
  const sidebar = createSidebarSwitch({ navigation, study: store, window });
  // Takes the sidebar switch, so it has to come after it. From here on `isPanelDrawer` can answer.
  const pageLayout = watchPageLayout({ window, sidebar, settings: settingsPanel, study: store });
  const topBar = watchTopBar(navigation);
  openFirstPage(bridge, navigation);

  void keepToFreeTranslators();
  void loadBlockedFeedHosts();
  bridge.reader.onOpenSource((key) => navigation.go('reader', { kind: 'source', key }));
  const bars = { sidebar, pageLayout, topBar };
  startMenu(bridge, {
    ...frame,
    ...rooms,
    ...bars,
    saveSettings,
    settingsPanel,
    showShortcuts: frame.settingsTools.showShortcuts,
    isCovered: isCovered.get,
  });
  showLineInTray(bridge, { ...frame, ...rooms });
  // One set of commands serves both the global keys and the window drawn below.
  const onMiniAct = createTrayCommands(frame);
  bridge.onGlobalKey(onMiniAct);
  if (isMacos()) startLens({ lens: bridge.lens, settings, saveSettings, isSignedIn });
  // A function, so the setting is read when it is asked for, not once at the start.
  chimeOnSaves(() => looks.appearance.get().chime);

  drawWindow(textsIn, frame, {
    ...person,
    ...rooms,
    ...bars,
    notice,
    settings: settingsPanel,
    updates: createUpdates(bridge),
    onMiniAct,
    onWelcomed() {
      // Ended first, so `goOnFromWelcome` is not called while the first start still runs.
      person.firstStart.end();
      goOnFromWelcome(navigation, isCovered);
    },
  });
}
