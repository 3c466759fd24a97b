/*
 * Builds the whole application page in one function and draws it with React. Stores, players and
 * screens are made once and handed to each other as arguments, so most of the order follows from
 * who takes whom. Bridge events such as routes, handed-over files and sources to open become calls
 * to navigation, the opener or the subscribe screens. The study store and its host are shared by
 * keys, rooms, menu, tray and window, while `notice` carries short messages from many parts to
 * `App`. Some closures name constants declared further down and may run only once those exist.
 */
import type { ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { scopedDbName } from '../../../src/account/scopedDatabases';
import type { Bridge } from '../../../src/bridge/channels';
import { initUiLang } from '../../../src/i18n/dom';
import { installBrowser } from '../../../src/platform/browser/browser';
import { askBackground } from '../../../src/platform/browser/callBackground';
import { createResultCache } from '../../../src/platform/browser/resultCache';
import { askService } from '../../../src/platform/browser/serviceRequest';
import { desktopPlatform, isMacos } from '../../../src/platform/desktopPlatform';
import { loadSettings, saveSettings, watchSettings } from '../../../src/settings/settingsStore';
import { createObservable } from '../../../src/state/observable';
import { applyDesktopMtDefault, translationRequests } from '../../../src/translation';
import { createVideoMask } from '../../../src/ui/videoMask';
import { createAccountScreens, createAccountStore, watchSignedIn } from '../account';
import { CardFactsContext, createCardFacts } from '../cards';
import {
  createLineRun,
  createNavigation,
  createOpener,
  createQueueControl,
  createSearchField,
  createShowTools,
} from '../frame';
import { ErrorBoundary, escapeStackActive, isModalOpen } from '../kit';
import { startLens } from '../lens';
import { createPlayQueue, createPodcastPlayer, PlayQueueContext, QueueDrawer } from '../listening';
import { MiniWindow } from '../mini';
import {
  createAppHost,
  createShadowRecorder,
  reportUiErrors,
  STUDY_PARTS,
  StudyContext,
} from '../session';
import {
  createSettingsPanel,
  createSettingsTools,
  SettingsToolsContext,
  ShortcutSheet,
} from '../settings';
import { ShareOverlay } from '../share';
import { ShowToolsContext } from '../shows';
import { Sidebar } from '../sidebar';
import { createSidebarLayoutStore } from '../stores/folders';
import { createKnownPhrases } from '../stores/knownPhrases';
import { createReaderStore } from '../stores/reader';
import { createSettingsView } from '../stores/settingsView';
import { createShareScreens } from '../stores/share';
import { createStudyStore, settingsOverlayLink, watchMtFailures } from '../stores/study';
import { loadCinemaSetting } from '../stores/subtitlePlace';
import {
  closeWithLines,
  createAiExplainer,
  LearningPanel,
  NowPlayingSlot,
  type ParkedStudy,
} from '../study';
import { loadBlockedFeedHosts } from '../subscriptions';
import { createTranscriber } from '../transcription';
import { createFirstStart } from '../welcome';
import { App } from './App';
import { watchEntrance } from './entrance';
import { goOnFromWelcome } from './goOnFromWelcome';
import { takeHandOvers } from './handOvers';
import { joinRooms } from './joinRooms';
import { startLooks } from './looks';
import { startMenu } from './menu/startMenu';
import { startTray } from './menu/startTray';
import { openHeard } from './openHeard';
import { openOwnAddress } from './ownAddresses';
import { openRooms } from './rooms';
import { chimeOnSaves } from './saveChime';
import { shareStudiedLine } from './shareStudiedLine';
import { createSidebarSwitch } from './sidebarSwitch';
import { bindStudyPageKeys } from './studyKeys';
import { SubscribeOverlays } from './subscribe/SubscribeOverlays';
import { createSubscribeScreens } from './subscribe/subscribeScreens';
import { followTheme } from './theme';
import { createUpdates } from './updates/createUpdates';
import { watchPageLayout } from './watchPageLayout';
import { watchTopBar } from './watchTopBar';
import { markTitlebarOverlap } from './windowsBar';

/**
 * Starts the application page: builds what lives as long as the page, in this order, and hands it
 * to each other. The first frame waits for nothing but its texts, else it would flash up in Chinese.
 */
export function startUi(bridge: Bridge): void {
  // The `runtime` from here gives the study its `onReply` and the host its version.
  const { runtime } = installBrowser(bridge);
  const root = document.documentElement;
  root.dataset.os = desktopPlatform();
  // The corner is 'menu' on Windows, 'lights' on macOS and unset elsewhere. `App` gets `lights` as
  // true whenever a corner is set, so on Windows too, and the mark must be there before the tree
  // is built below.
  const isWindows = bridge.platform === 'win32';
  if (isWindows) {
    root.dataset.corner = 'menu';
    markTitlebarOverlap(document);
  } else if (bridge.platform === 'darwin') root.dataset.corner = 'lights';
  // Kept as a promise, not awaited, so the rest of the start goes on meanwhile; `draw` waits for
  // it.
  const textsIn = initUiLang({ loadSettings, watchSettings });
  reportUiErrors();
  const settings = createSettingsView({ loadSettings, watchSettings });
  const { appearance, floatSettings } = startLooks(bridge, root);
  followTheme(root, appearance);

  const account = createAccountStore(bridge);
  const settingsPanel = createSettingsPanel(bridge.toFront);
  // Reports each change together with `close`, so whoever reads the link can shut the panel
  // without knowing it.
  settingsPanel.subscribe(() =>
    settingsOverlayLink.report(settingsPanel.get().isOpen, settingsPanel.close),
  );
  // The wall needs `loginWall` and an application with accounts: with `loginWall` and `noAccount`
  // both true there is none.
  const accountScreens = createAccountScreens(account, {
    hasWall: bridge.loginWall && !bridge.noAccount,
    showAccount: () => settingsPanel.open('account'),
  });
  const { openAccount } = accountScreens;
  const firstStart = createFirstStart({
    reader: bridge.reader,
    isSkipped: bridge.skipOnboard,
    saveLanguages: saveSettings,
  });
  // `isCovered` goes on to the rooms, the hand-overs, the menu, the tray and the welcome, so they
  // all judge by the same state.
  const { entrance, isCovered } = watchEntrance(firstStart, accountScreens);
  // Comes after the account screens and the settings panel, because a route may open either.
  bridge.onRoute((path) =>
    openOwnAddress(path, { bridge, openAccount, openSettings: settingsPanel.open }),
  );

  const navigation = createNavigation();
  const notice = createObservable<string | null>(null);
  // A change of page clears the message. Whoever wants to navigate and tell something has to tell
  // it afterwards, or it is wiped.
  navigation.subscribe(() => notice.set(null));
  const opener = createOpener({ tell: notice.set });

  const store = createStudyStore();
  watchMtFailures(store, runtime.onReply);
  const share = createShareScreens();
  // Null while no study is parked, so readers must allow for that, as the mini window does with
  // `?.`.
  const parked = createObservable<ParkedStudy | null>(null);
  const lineRun = createLineRun({ opener, navigation, store, parked });
  // `STUDY_PARTS` is spread first, so the entries named here win over its own. `active` is asked
  // afresh each time: with media on the page, no modal open and `quick` off it is true, and any
  // one of these failing makes it false.
  const host = createAppHost(store, {
    ...STUDY_PARTS,
    lineRun,
    recorder: createShadowRecorder(bridge.shadow),
    openUrl: bridge.openPage,
    version: runtime.getManifest().version,
    // The run through the expressions has its own keys.
    active: () =>
      navigation.get().page.media !== undefined && !isModalOpen() && !store.get().toggles.quick,
    escapeHeld: escapeStackActive,
    // The film fills its own box, and the line over the picture lies outside of it.
    createVideoMask: (events) =>
      createVideoMask(document, events, { homeOf: (video) => video.parentElement }),
    // `pageLayout` is declared further down. Asking for the drawer mode before that line has run
    // would throw, so it is read inside a function and not here.
    drawerMode: () => pageLayout.get().layout.panel.mode === 'drawer',
  });
  const study = { store, host };
  const studyKeys = bindStudyPageKeys({ navigation, store, host });
  const known = createKnownPhrases(bridge.reader, notice.set);
  // Catches its own failure, so the first load and the listener can both drop the promise without
  // an unhandled rejection.
  const loadKnown = () =>
    known.load().catch((error) => console.warn('[Tessaline] 熟了的说法读不到：', error));
  void loadKnown();
  bridge.reader.onChanged(loadKnown); // another machine may have sent some
  // The database name goes in as a function, so it is not worked out on this line.
  const ai = createAiExplainer({
    send: askBackground,
    answers: createResultCache(() => scopedDbName('kiv-ai-answers'), 300),
  });
  closeWithLines(ai, store);
  localStorage.removeItem('wq-ai-explain'); // the answers of all accounts, in older releases

  const transcriber = createTranscriber(bridge.reader);
  const player = createPodcastPlayer({ host: bridge, audio: new Audio(), page: document });
  // The queue takes `isBusy` from the study host, so the host has to exist before it.
  const queue = createQueueControl({
    ...{ player, navigation, opener },
    store: createPlayQueue(),
    reader: bridge.reader,
    isBusy: host.isBusy,
    tell: notice.set,
  });

  // Without accounts this is a constant true, so whatever reads `isSignedIn` below needs no
  // special case for it.
  const isSignedIn = bridge.noAccount ? createObservable(true) : watchSignedIn(account);
  const subscriptions = createReaderStore({ reader: bridge.reader, appearance });
  const folders = createSidebarLayoutStore(bridge.reader);
  const { openLogin } = accountScreens;
  const subscribing = createSubscribeScreens({
    reader: bridge.reader,
    signIn: openLogin,
    async whenSignedIn() {
      // Waits until the account is known and only then reads `isSignedIn`; read earlier, it could
      // give the answer from before the account was known. Without accounts nothing is waited for.
      if (!bridge.noAccount) await account.whenKnown();
      return isSignedIn.get();
    },
    tell: notice.set,
  });
  // A link typed into the search goes to `subscribing.add`, so the subscribe screens have to be
  // built first.
  const search = createSearchField({ navigation, onLink: subscribing.add });
  // Shared by the settings tools and the menu, which open the sheet through `showShortcuts`, and
  // by the `ShortcutSheet` in the dialogs, which gets the observable itself and not its value.
  const shortcutSheet = createObservable(false);
  const showShortcuts = () => shortcutSheet.set(true);
  const settingsTools = createSettingsTools({
    ...{ bridge, settings, saveSettings, appearance, floatSettings, account, isSignedIn },
    ...{ tell: notice.set, showShortcuts },
  });
  // Built after the settings tools because it takes their `settings`, not the settings view
  // created near the top.
  const look = {
    ...{ appearance, settings: settingsTools.settings },
    // A failure is logged and swallowed, so the promise resolves either way and the caller can't
    // tell that the switch did not happen.
    switchTranslation: (enabled: boolean) =>
      askService(translationRequests.configure, { patch: { enabled } }).catch((error) =>
        console.error('[Tessaline] 机翻没切成：', error),
      ),
  };
  function shareLine(index: number) {
    // Pauses before the share screen is asked for, and only if the page has media.
    // `shareStudiedLine` then returns without a picture when the index has no cue or no episode is
    // loaded.
    navigation.get().page.media?.pause();
    shareStudiedLine(store, share, index);
  }
  // The rooms get nearly everything built so far. `sync` is a narrow view of the account store:
  // `get` picks out the one field, but `subscribe` is the store's own, so listeners also hear of
  // account changes that leave `sync` as it was.
  const rooms = openRooms({
    ...{ bridge, settings, appearance, floatSettings, navigation, opener },
    ...{
      known,
      lineRun,
      share,
      sync: { get: () => account.get().sync, subscribe: account.subscribe },
    },
    ...{
      player,
      queue,
      parked,
      transcriber,
      subscriptions,
      folders,
      search,
      isSignedIn,
      isCovered,
    },
    signIn: openLogin,
    study,
    studyParts: {
      ...{ appearance, ai, lineRun, look, known, shareLine },
      captionLook: floatSettings,
      listenToLines: lineRun.listen,
      copyText: bridge.reader.copyText,
      globalWindow: { ...bridge.global, hasPanes: bridge.platform === 'darwin' },
      openSubtitleSettings: () => settingsPanel.open('subtitles'),
      // `place` is spread first, so it can't replace the props set after it. The quick drill goes
      // through the host's `control` event, and sharing through `shareLine`, which pauses first.
      panel: (place) => (
        <LearningPanel
          {...place}
          {...{ known, ai }}
          onQuickDrill={() => host.emit.control('quick')}
          onShare={shareLine}
        />
      ),
      listenTo: studyKeys.listenTo,
    },
    addSubscription: subscribing.add,
    importSubscriptions: subscribing.importOpml,
    isDragging: takeHandOvers({
      ...{ page: window, bridge, isCovered },
      // `isForStudy` is passed on unchanged, so the opener decides what it means for the files.
      openFiles: (paths, isForStudy) => opener.open({ kind: 'files', paths, isForStudy }),
      importOpml: subscribing.importOpmlFile,
      addSubscription: subscribing.add,
    }),
    tell: notice.set,
  });
  // `media` and `shelf` come out of joining the rooms, so the menu, the tray and the sidebar that
  // use them are set up after this.
  const { media, shelf, runSession } = joinRooms(rooms, {
    ...{ navigation, opener, player, parked },
    isReady: loadCinemaSetting(),
  });
  const sidebar = createSidebarSwitch({ navigation, study: store, window });
  // Takes the sidebar switch, so it has to follow it. From here on the host's `drawerMode` can
  // answer.
  const pageLayout = watchPageLayout({ window, sidebar, settings: settingsPanel, study: store });
  const topBar = watchTopBar(navigation);
  // A `startPage` from the bridge wins; the default counts only when it is undefined. With
  // 'podcasts' on a build whose navigation has no such page, the first two branches fail and the
  // reader opens on today. Any other value ends there as well.
  const { startPage = bridge.sample ? 'local' : 'reader' } = bridge;
  if (startPage === 'local') navigation.go('local');
  else if (startPage === 'podcasts' && navigation.has('podcasts')) navigation.go('podcasts');
  else navigation.go('reader', { kind: 'today' });
  // Neither this nor the next call is awaited, so the first page does not wait for them.
  void applyDesktopMtDefault();
  void loadBlockedFeedHosts();
  bridge.reader.onOpenSource((key) => navigation.go('reader', { kind: 'source', key }));
  // The menu gets `isCovered.get`, a function to ask at the moment of a command, where the
  // hand-overs and the tray take the whole observable.
  startMenu(bridge, {
    ...{ navigation, subscriptions, subscribing, appearance, saveSettings, shelf, search },
    ...{ sidebar, topBar, media },
    ...{ settingsPanel, showShortcuts },
    study,
    isCovered: isCovered.get,
    tell: notice.set,
  });
  function welcomed() {
    // Ended first, so `goOnFromWelcome` is not called while the first start still runs.
    firstStart.end();
    goOnFromWelcome(navigation, isCovered);
  }
  // The handler that comes back also serves the mini window, so its buttons and the tray act
  // alike.
  const act = startTray(bridge, {
    ...{ navigation, media, parked, player, isCovered },
    study,
  });
  if (isMacos()) startLens({ lens: bridge.lens, settings, saveSettings, isSignedIn });
  // A function, so the setting is read when it is asked for, not once at the start.
  chimeOnSaves(() => appearance.get().chime);

  const updates = createUpdates(bridge);
  const container = document.getElementById('root');
  // Narrows the type for `createRoot` and names the missing element in the error.
  if (!container) throw new Error('The page has no #root');
  const shows = createShowTools({
    ...{ bridge, navigation, opener, player, subscriptions, isSignedIn },
    signIn: openLogin,
  });
  const page = createRoot(container);
  // The parameter hides the global `window`: in here it is the tree to draw. The three contexts
  // wrap the error boundary from outside, so they still stand when the boundary replaces what is
  // inside it.
  async function draw(window: ReactNode) {
    // Without this wait the tree would be drawn before its texts are in. If `textsIn` rejects,
    // `render` is not reached.
    await textsIn;
    page.render(
      <SettingsToolsContext value={settingsTools}>
        <ShowToolsContext value={shows}>
          <StudyContext value={study}>{window}</StudyContext>
        </ShowToolsContext>
      </SettingsToolsContext>,
    );
  }
  // This tree is put together once, here and not inside a component. So `createCardFacts` runs a
  // single time and the functions passed to `App` stay the same ones when it renders again; moved
  // into a component, they would be made anew on each render.
  void draw(
    <ErrorBoundary root>
      <PlayQueueContext value={queue}>
        <CardFactsContext value={createCardFacts(bridge.reader)}>
          <App
            {...{ navigation, runSession, media, notice, account, accountScreens, entrance }}
            {...{ sidebar, pageLayout, topBar, search, updates }}
            settings={settingsPanel}
            onWelcomed={welcomed}
            hasNoAccount={bridge.noAccount === true}
            renderSidebar={(place) => (
              <Sidebar
                {...{ ...place, navigation, subscriptions, folders, shelf, isSignedIn }}
                onAdd={() => subscribing.add()}
                onLogin={openLogin}
              />
            )}
            dialogs={
              <>
                <SubscribeOverlays
                  {...{ bridge, navigation, shelf, isSignedIn, screens: subscribing }}
                  onLogin={openLogin}
                />
                <ShortcutSheet isOpen={shortcutSheet} />
                <ShareOverlay
                  screens={share}
                  images={bridge.reader}
                  canShare={bridge.platform === 'darwin'}
                />
              </>
            }
            nowBar={
              <NowPlayingSlot
                {...{ player, queue, parked, appearance }}
                onOpen={(item) => {
                  // `onOpen` does not wait for the opening, so a failure has to be caught here or
                  // it would be an unhandled rejection.
                  openHeard(item, { bridge, navigation, opener }).catch((error) =>
                    console.error('[Tessaline] 播放详情没打开：', error),
                  );
                }}
              />
            }
            queue={
              <QueueDrawer
                queue={queue}
                subscriptions={subscriptions}
                readItem={bridge.reader.item}
              />
            }
            lights={root.dataset.corner !== undefined}
            popupMenu={isWindows ? bridge.popupMenu : undefined}
          />
          {!bridge.noMini && (
            <MiniWindow
              {...{ appearance, navigation, parked, player }}
              onAct={act}
              onOpen={() => {
                // Hides the mini window, brings the main one to the front and then reopens the
                // parked study. With nothing parked, the first two steps still happen.
                bridge.hideMini();
                bridge.toFront();
                parked.get()?.open();
              }}
            />
          )}
        </CardFactsContext>
      </PlayQueueContext>
    </ErrorBoundary>,
  );
}
