import { createRoot } from 'react-dom/client';
import type { Bridge } from '../../../src/bridge/channels';
import { initUiLang } from '../../../src/i18n/dom';
import { installBrowser } from '../../../src/platform/browser/browser';
import { askBackground } from '../../../src/platform/browser/callBackground';
import { desktopPlatform } from '../../../src/platform/desktopPlatform';
import { loadSettings, saveSettings, watchSettings } from '../../../src/settings/settingsStore';
import { studyLangOverride } from '../../../src/settings/studyLang';
import { applyDesktopMtDefault } from '../../../src/translation';
import { createAccountScreens, createAccountStore } from '../account';
import { ErrorBoundary, escapeStackActive, isModalOpen, layoutForWindow } from '../kit';
import { bindMediaControls, createLocalPlayer, startLocalStudy } from '../local';
import { createAppHost, reportUiErrors, STUDY_PARTS } from '../session';
import { createKnownPhrases } from '../stores/knownPhrases';
import { createSettingsView } from '../stores/settingsView';
import { createSessionSwitcher, createStudyStore, watchMtFailures } from '../stores/study';
import { loadCinemaSetting } from '../stores/subtitlePlace';
import { createAiExplainer } from '../study';
import { App } from './App';
import { watchFileDrops } from './fileDrops';
import { followContentLanguage } from './followContentLanguage';
import { startLooks } from './looks';
import { reportMenuState } from './menuReport';
import { createNavigation, type SessionKind } from './navigation';
import { chimeOnSaves } from './saveChime';
import { bindStudyPageKeys } from './studyKeys';
import { followSystemTheme } from './systemTheme';

/**
 * Starts the application page: builds what lives as long as the page, in this order, and hands it
 * to each other. Nothing here waits: the first frame comes at once.
 */
export function startUi(bridge: Bridge): void {
  const { runtime } = installBrowser(bridge);
  const root = document.documentElement;
  root.dataset.os = desktopPlatform();
  followSystemTheme(root);
  initUiLang({ loadSettings, watchSettings });
  reportUiErrors();
  const settings = createSettingsView({ loadSettings, watchSettings });
  const { appearance, floatSettings } = startLooks(bridge.reader, root);

  const account = createAccountStore(bridge);
  const accountScreens = createAccountScreens(account, { hasWall: bridge.loginWall });
  bridge.onRoute((path) => {
    if (!bridge.noAccount && path.startsWith('/account.html')) accountScreens.openAccount();
  });

  const study = createStudyStore();
  watchMtFailures(study, runtime.onReply);
  const player = createLocalPlayer({ files: bridge.fs, settings, studyLangOverride });
  const host = createAppHost(study, {
    ...STUDY_PARTS,
    openUrl: bridge.openPage,
    version: runtime.getManifest().version,
    active: () => player.studying() && !isModalOpen(),
    escapeHeld: escapeStackActive,
    drawerMode: () => layoutForWindow(innerWidth, innerHeight).panel.mode === 'drawer',
  });
  bindMediaControls({ player, host, keepAwake: bridge.keepAwake });

  const isCinemaKnown = loadCinemaSetting();
  const sessions = createSessionSwitcher<SessionKind>({
    async local() {
      await isCinemaKnown;
      return startLocalStudy({ host, player, appearance });
    },
  });
  void applyDesktopMtDefault();

  const known = createKnownPhrases(bridge.reader);
  known.load().catch((error) => console.warn('[Tessaline] 熟了的说法读不到：', error));
  const ai = createAiExplainer({ send: askBackground, storage: localStorage });

  const navigation = createNavigation({ player, host });
  const studyKeys = bindStudyPageKeys({ navigation, media: player.video, store: study, host });
  const isDragging = watchFileDrops(window, bridge.fs.dropped, (paths) =>
    navigation.openFiles(paths, false),
  );
  bridge.fs.onOpen((paths) => void navigation.openFiles(paths, true));
  reportMenuState(bridge.setMenu);
  followContentLanguage(player.session);
  chimeOnSaves(() => appearance.get().chime);
  void player.session.refreshRecent();

  const container = document.getElementById('root');
  if (!container) throw new Error('The page has no #root');
  createRoot(container).render(
    <ErrorBoundary root>
      <App
        navigation={navigation}
        runSession={sessions.use}
        player={player}
        study={study}
        host={host}
        known={known}
        ai={ai}
        listenTo={studyKeys.listenTo}
        appearance={appearance}
        floatSettings={floatSettings}
        settings={settings}
        saveSettings={saveSettings}
        account={account}
        accountScreens={accountScreens}
        hasAccount={!bridge.noAccount}
        reveal={bridge.fs.reveal}
        lights={bridge.platform === 'darwin'}
        isDragging={isDragging}
      />
    </ErrorBoundary>,
  );
}
