import {
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import type { Observable, WritableObservable } from '../../../src/state/observable';
import {
  AccountButton,
  AccountColumn,
  type AccountScreens,
  type AccountStore,
  LoginSheet,
  SignInWall,
} from '../account';
import type { FolderShelf, Navigation, SessionKind } from '../frame';
import {
  ErrorBoundary,
  layoutForWindow,
  type PlayedMedia,
  Toast,
  TooltipLayer,
  useObservable,
} from '../kit';
import { enterScreen } from '../session';
import { SIDEBAR_WIDTH, Sidebar } from '../sidebar';
import type { SidebarLayoutStore } from '../stores/folders';
import type { ReaderStore } from '../stores/reader';
import styles from './App.module.css';
import { FloatingSearch } from './search/FloatingSearch';
import type { SearchField } from './search/searchField';
import type { SidebarSwitch } from './sidebarSwitch';
import { SubscribeOverlays } from './subscribe/SubscribeOverlays';
import type { SubscribeScreens } from './subscribe/subscribeScreens';
import { TopBar } from './TopBar';

interface AppProps {
  readonly navigation: Navigation;
  /** Keeps a study session of this kind running, and no other. */
  readonly runSession: (kind: SessionKind) => void;
  /** Whatever can be heard. */
  readonly media: readonly PlayedMedia[];
  readonly account: AccountStore;
  readonly accountScreens: AccountScreens;
  /** A short text over the page, or none. */
  readonly notice: WritableObservable<string | null>;
  /** At the foot of pages that have no bar of their own. */
  readonly nowBar: ReactNode;
  /** Lies over the end of any page while it is open. */
  readonly queue: ReactNode;
  /** The window's own buttons lie over its corner. */
  readonly lights: boolean;
  readonly sidebar: SidebarSwitch;
  /** The window's bar stands above the page. */
  readonly topBar: Observable<boolean>;
  readonly search: SearchField;
  readonly subscriptions: ReaderStore;
  readonly folders: SidebarLayoutStore;
  readonly shelf: FolderShelf;
  readonly isSignedIn: Observable<boolean>;
  readonly subscribing: SubscribeScreens;
  readonly bridge: Pick<Bridge, 'reader' | 'platform' | 'noAccount'>;
}

const onResize = (listener: () => void) => {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
};
const useWindowWidth = () => useSyncExternalStore(onResize, () => window.innerWidth);
const useWindowHeight = () => useSyncExternalStore(onResize, () => window.innerHeight);

/** What plays, or begins to, waits while something covers it. */
function usePauseUnder(isCovered: boolean, all: readonly PlayedMedia[]) {
  useEffect(() => {
    if (!isCovered) return;
    const waiting = new Set<PlayedMedia>();
    const undo = all.map((media) => {
      function hold() {
        waiting.add(media);
        media.pause();
      }
      if (!media.paused) hold();
      media.addEventListener('play', hold);
      return () => media.removeEventListener('play', hold);
    });
    return () => {
      for (const each of undo) each();
      for (const media of waiting) media.play().catch(() => undefined);
    };
  }, [isCovered, all]);
}

/** The window: sidebar and top bar, one page at a time, and a bar at its foot that some pages fill. */
export function App(props: AppProps) {
  const { navigation, runSession, notice, lights, account, accountScreens, search } = props;
  const { subscribing, bridge, shelf } = props;
  const { page, route } = useObservable(navigation);
  const told = useObservable(notice);
  const { wall, login, section } = useObservable(accountScreens);
  const { isOn: hasSidebar, isAway } = useObservable(props.sidebar);
  const isSignedIn = useObservable(props.isSignedIn);
  const hasTopBar = useObservable(props.topBar);
  const [foot, setFoot] = useState<Element | null>(null);
  const [width, height] = [useWindowWidth(), useWindowHeight()];

  usePauseUnder(wall || login, props.media);

  useLayoutEffect(() => runSession(page.session ?? 'local'), [runSession, page]);
  const sheet = wall ? 'loginwall' : login && 'login';
  const screen = section ? 'settings.account' : sheet || page.name;
  useEffect(() => enterScreen(screen), [screen]);

  const isAsked = useObservable(search, (field) => field.isAsked);
  // The button that was pressed goes; another one takes its place.
  const isPressed = useRef(false);
  const toggle = () => {
    isPressed.current = true;
    props.sidebar.toggle();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the sidebar comes or goes
  useEffect(() => {
    if (isPressed.current) document.querySelector<HTMLElement>('[data-sidebar-toggle]')?.focus();
    isPressed.current = false;
  }, [hasSidebar]);
  const corner = lights && !hasSidebar;
  return (
    <>
      <div
        className={styles.window}
        data-studying={page.media !== undefined || undefined}
        inert={wall}
      >
        {hasSidebar && (
          <Sidebar
            {...{ navigation, lights, isSignedIn }}
            subscriptions={props.subscriptions}
            folders={props.folders}
            shelf={shelf}
            onAdd={() => subscribing.add()}
            onLogin={accountScreens.openLogin}
            onToggle={toggle}
          />
        )}
        <div className={styles.main}>
          {hasTopBar && (
            <TopBar
              {...{ navigation, search }}
              lights={corner}
              onSidebar={hasSidebar ? undefined : toggle}
            >
              {!bridge.noAccount && (
                <AccountButton account={account} onOpen={accountScreens.openAccount} />
              )}
            </TopBar>
          )}
          <div className={styles.page}>
            <ErrorBoundary resetKey={page.name}>
              {page.render(route, {
                ...{ height, foot, lights: corner },
                width: hasSidebar ? width - SIDEBAR_WIDTH : width,
                layout: layoutForWindow(width, height),
                ...(!isAway && { sidebar: { isOn: hasSidebar, toggle } }),
              })}
            </ErrorBoundary>
          </div>
          {told !== null && <Toast text={told} onClose={() => notice.set(null)} />}
        </div>
        {section && (
          <AccountColumn
            account={account}
            onLogin={accountScreens.openLogin}
            onClose={accountScreens.closeAccount}
          />
        )}
        <div className={styles.queue}>{props.queue}</div>
        <div ref={setFoot} className={styles.foot}>
          {page.media === undefined && props.nowBar}
        </div>
      </div>
      {isAsked && !hasTopBar && <FloatingSearch search={search} />}
      {!wall && (
        <SubscribeOverlays
          {...{ bridge, navigation, shelf, isSignedIn }}
          screens={subscribing}
          onLogin={accountScreens.openLogin}
        />
      )}
      {wall && <SignInWall account={account} onLogin={accountScreens.openLogin} />}
      {login && <LoginSheet account={account} onClose={accountScreens.closeLogin} />}
      <TooltipLayer />
    </>
  );
}
