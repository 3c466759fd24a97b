import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import type { Settings } from '../../../src/settings/settings';
import type { SettingsStore } from '../../../src/settings/settingsStore';
import type { Observable } from '../../../src/state/observable';
import {
  AccountButton,
  AccountColumn,
  type AccountScreens,
  type AccountStore,
  LoginSheet,
  SignInWall,
} from '../account';
import { ErrorBoundary, layoutForWindow, TooltipLayer, useObservable } from '../kit';
import { LocalPage, type LocalPlayer } from '../local';
import { type AppHost, enterScreen } from '../session';
import type { AppearanceStore, DesktopRecord, FloatSettings } from '../stores/appearance';
import type { KnownPhrases } from '../stores/knownPhrases';
import type { StudyStore } from '../stores/study';
import { type AiExplainer, LearningPanel, StudyPage } from '../study';
import styles from './App.module.css';
import { LanguageChoice } from './LanguageChoice';
import { isStudyRoute, type Navigation, SESSION_OF, type SessionKind } from './navigation';
import type { StudyPageKeys } from './studyKeys';

interface AppProps {
  readonly navigation: Navigation;
  /** Keeps a study session of this kind running, and no other. */
  readonly runSession: (kind: SessionKind) => void;
  readonly player: LocalPlayer;
  readonly study: StudyStore;
  readonly host: AppHost;
  readonly known: KnownPhrases;
  readonly ai: AiExplainer;
  readonly listenTo: StudyPageKeys['listenTo'];
  readonly appearance: AppearanceStore;
  readonly floatSettings: DesktopRecord<FloatSettings>;
  readonly settings: Observable<Settings | null>;
  readonly saveSettings: SettingsStore['saveSettings'];
  readonly account: AccountStore;
  readonly accountScreens: AccountScreens;
  readonly hasAccount: boolean;
  readonly reveal: Bridge['fs']['reveal'];
  /** The window's own buttons lie over the page's corner. */
  readonly lights: boolean;
  /** Files are held over the window. */
  readonly isDragging: Observable<boolean>;
}

const onResize = (listener: () => void) => {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
};
const useWindowWidth = () => useSyncExternalStore(onResize, () => window.innerWidth);
const useWindowHeight = () => useSyncExternalStore(onResize, () => window.innerHeight);

/** What plays, or begins to, waits while something covers it. */
function usePauseUnder(isCovered: boolean, { video, feed }: LocalPlayer) {
  useEffect(() => {
    if (!isCovered) return;
    let isWaiting = false;
    function hold() {
      isWaiting = true;
      video.pause();
    }
    if (!video.paused) hold();
    video.addEventListener('play', hold);
    return () => {
      video.removeEventListener('play', hold);
      if (isWaiting) feed.player.play();
    };
  }, [isCovered, video, feed]);
}

/** The window: one page at a time, and a bar at its foot that some pages fill. */
export function App(props: AppProps) {
  const { navigation, runSession, player, lights, account, accountScreens } = props;
  const route = useObservable(navigation);
  const settings = useObservable(props.settings);
  const isDragging = useObservable(props.isDragging);
  const { wall, login, section } = useObservable(accountScreens);
  const [foot, setFoot] = useState<Element | null>(null);
  const [width, height] = [useWindowWidth(), useWindowHeight()];

  usePauseUnder(wall || login, player);

  useLayoutEffect(() => runSession(SESSION_OF[route.name]), [runSession, route.name]);
  const sheet = wall ? 'loginwall' : login && 'login';
  const screen = section ? 'settings.account' : sheet || route.name;
  useEffect(() => enterScreen(screen), [screen]);

  function page() {
    switch (route.name) {
      case 'local':
        return (
          <LocalPage
            player={player}
            isDropTarget={isDragging}
            lights={lights}
            barEnd={
              props.hasAccount && (
                <AccountButton account={account} onOpen={accountScreens.openAccount} />
              )
            }
            reveal={props.reveal}
            onPlay={navigation.study}
            onBack={navigation.back}
          >
            {settings && <LanguageChoice settings={settings} saveSettings={props.saveSettings} />}
          </LocalPage>
        );
      case 'study':
        return (
          <StudyPage
            player={player}
            store={props.study}
            host={props.host}
            appearance={props.appearance}
            captionLook={props.floatSettings}
            layout={layoutForWindow(width, height)}
            width={width}
            height={height}
            barSlot={foot}
            lights={lights}
            panel={(place) => (
              <LearningPanel
                {...place}
                store={props.study}
                host={props.host}
                known={props.known}
                ai={props.ai}
              />
            )}
            ai={props.ai}
            listenTo={props.listenTo}
            onBack={navigation.back}
          />
        );
    }
  }

  return (
    <>
      <div className={styles.window} data-studying={isStudyRoute(route) || undefined} inert={wall}>
        <ErrorBoundary resetKey={route.name}>{page()}</ErrorBoundary>
        {section && (
          <AccountColumn
            account={account}
            onLogin={accountScreens.openLogin}
            onClose={accountScreens.closeAccount}
          />
        )}
        <div ref={setFoot} className={styles.foot} />
      </div>
      {wall && <SignInWall account={account} onLogin={accountScreens.openLogin} />}
      {login && <LoginSheet account={account} onClose={accountScreens.closeLogin} />}
      <TooltipLayer />
    </>
  );
}
