/*
 * Puts the window together from observables that are held outside it; the foot element is the only
 * state it keeps itself. Navigation supplies the current page, which receives its measures, the
 * foot and the switches for settings and sidebar through render(). The entrance decides whether
 * all of this lies inert under the welcome page. Sign-in, tooltips and the menu button are
 * siblings of the inert part, so they keep working over it. Effects pass on what follows from the
 * state: which session runs, what is paused and which screen is in view.
 */
import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import { keysOf } from '../../../src/keys/appKeys';
import type { Observable, WritableObservable } from '../../../src/state/observable';
import { AccountButton, type AccountScreens, type AccountStore, LoginSheet } from '../account';
import type { Navigation, SearchField } from '../frame';
import { ErrorBoundary, IconButton, type PlayedMedia, TooltipLayer, useObservable } from '../kit';
import { enterScreen } from '../session';
import { SettingsPage, type SettingsPanel } from '../settings';
import type { SessionKind } from '../stores/materialLangs';
import { UpdateStatus, type Updates } from '../updates';
import { WelcomePage } from '../welcome';
import styles from './App.module.css';
import { passFirstFrame } from './firstFrame';
import { HeardHeading } from './HeardHeading';
import { OneNoticeAtATime } from './OneNoticeAtATime';
import { usePauseUnder } from './pauseUnderDialogs';
import { FloatingSearch } from './search/FloatingSearch';
import type { SidebarSwitch } from './sidebarRememberedByLayout';
import { TopBar } from './TopBar';
import { useFocusInPage } from './useFocusInPage';
import { useSidebarToggle } from './useSidebarToggle';
import type { PageLayout } from './watchPageLayout';
import type { Entrance } from './welcomeOrSignIn';
import { MenuButton } from './windowsBar';

interface AppProps {
  readonly navigation: Navigation;
  /** Keeps a study session of this kind running, and no other. */
  readonly runSession: (kind: SessionKind) => void;
  /** Whatever can be heard. */
  readonly media: readonly PlayedMedia[];
  readonly account: AccountStore;
  readonly accountScreens: AccountScreens;
  /** What stands before all of this. */
  readonly entrance: Observable<Entrance>;
  /** The welcome page was answered. */
  readonly onWelcomed: () => void;
  readonly settings: SettingsPanel;
  /** A short text over the page, or none. */
  readonly notice: WritableObservable<string | null>;
  /** At the foot of pages that have no bar of their own. */
  readonly nowBar: ReactNode;
  /** Lies over the end of any page while it is open. */
  readonly queue: ReactNode;
  /** The window's own buttons lie over its corner, or the menu's. */
  readonly lights: boolean;
  /** Given where the window has no menu bar. */
  readonly popupMenu: Bridge['popupMenu'] | undefined;
  readonly sidebar: SidebarSwitch;
  readonly pageLayout: Observable<PageLayout>;
  /** The window's bar stands above the page. */
  readonly topBar: Observable<boolean>;
  readonly search: SearchField;
  readonly updates: Updates;
  readonly renderSidebar: (place: SidebarPlace) => ReactNode;
  /** The application does without accounts. */
  readonly hasNoAccount: boolean;
  /** Dialogs that can open over any page. */
  readonly dialogs: ReactNode;
}

/**
 * What the sidebar needs from the window: whether it must leave room for the window's buttons, and
 * how to hide itself.
 */
interface SidebarPlace {
  readonly lights: boolean;
  readonly onToggle: () => void;
}

/** The window: sidebar and top bar, one page at a time, and a bar at its foot that some pages fill. */
export function App(props: AppProps) {
  const { navigation, runSession, notice, lights, account, accountScreens, search, updates } =
    props;
  const { page, route } = useObservable(navigation);
  const { wall, login } = useObservable(accountScreens);
  // Only the step is selected, so the status in the top bar appears when there is one and is left
  // out otherwise.
  const update = useObservable(updates, ({ step }) => step);
  const hasTopBar = useObservable(props.topBar);
  const entrance = useObservable(props.entrance);
  // True for 'unknown' as well as for 'welcome' and 'sign-in': until the entrance is known, the
  // window is already inert and shows neither notices nor dialogs.
  const isCovered = entrance !== 'none';
  const settings = useObservable(props.settings);
  const { isOn: hasSidebar, isAway } = useObservable(props.sidebar);
  // Open settings mark the window as covered only when the layout has no room for them beside the
  // page.
  const { layout, width, windowWidth, height, isBesideSettings } = useObservable(props.pageLayout);
  // State and not a ref: the element exists only after the first commit, and setting it renders
  // again so that the page receives it in place of null.
  const [foot, setFoot] = useState<Element | null>(null);

  // The login sheet pauses the media just as the entrance does, though it doesn't make the window
  // inert.
  usePauseUnder(isCovered || login, props.media);
  // Waits while the entrance is 'unknown', then runs before the browser paints, with true when
  // nothing stands before the window. A later change of the entrance runs it again.
  useLayoutEffect(
    () => (entrance === 'unknown' ? undefined : passFirstFrame(entrance === 'none')),
    [entrance],
  );

  // A page that names no session gets 'local', so one kind is always asked for. The effect follows
  // the page object, so a change of route on the same page doesn't ask again.
  useLayoutEffect(() => runSession(page.session ?? 'local'), [runSession, page]);
  // The wall wins when both are set. With neither, this is false and the page's name is used
  // below.
  const sheet = wall ? 'loginwall' : login && 'login';
  // Open settings come before a sheet, and a sheet before the page. With settings closed and the
  // wall up, the screen is 'loginwall', whatever page lies behind it.
  const screen = settings.isOpen ? `settings.${settings.place}` : sheet || page.name;
  // Depends on the finished name, so renders that leave the screen the same don't report it again.
  useEffect(() => enterScreen(screen), [screen]);

  const pageArea = useFocusInPage(navigation);
  // Without a top bar there is no search field in place, so an asked search opens as a floating
  // one instead.
  const isAsked = useObservable(search, ({ asked }) => asked !== null);
  const toggle = useSidebarToggle(props.sidebar);
  // The window's buttons lie over whatever fills the corner. The sidebar makes room for them while
  // it is shown; otherwise the top bar and the page are told to.
  const corner = lights && !hasSidebar;
  return (
    <>
      <div
        className={styles.window}
        data-covered={(settings.isOpen && !isBesideSettings) || undefined}
        data-waiting={entrance === 'unknown' || undefined}
        inert={isCovered}
      >
        {hasSidebar && props.renderSidebar({ lights, onToggle: toggle })}
        <div className={styles.main} data-list={hasTopBar || undefined}>
          {hasTopBar && (
            <TopBar
              navigation={navigation}
              search={search}
              lights={corner}
              onSidebar={hasSidebar ? undefined : toggle}
            >
              {update && (
                <UpdateStatus
                  update={update}
                  onInstall={() => updates.act('install')}
                  onRetry={() => updates.act('check')}
                />
              )}
              <IconButton
                label="设置"
                shortcut={keysOf('settings')}
                icon="settings"
                isOn={settings.isOpen}
                onClick={() => props.settings.toggle()}
              />
              {!props.hasNoAccount && (
                <AccountButton account={account} onOpen={accountScreens.openAccount} />
              )}
            </TopBar>
          )}
          <div ref={pageArea} className={styles.page}>
            <ErrorBoundary resetKey={page.name}>
              {page.render(route, {
                layout,
                width,
                height,
                foot,
                lights: corner,
                barWidth: windowWidth,
                settings: {
                  isOn: settings.isOpen,
                  // Asks for the 'subtitles' place, whereas the button in the top bar names none.
                  toggle: () => props.settings.toggle('subtitles'),
                },
                sidebar: isAway ? undefined : { isOn: hasSidebar, toggle },
              })}
            </ErrorBoundary>
          </div>
          <HeardHeading area={pageArea} />
          {!isCovered && (
            <OneNoticeAtATime
              account={account}
              accountScreens={accountScreens}
              isStudying={page.media !== undefined}
              notice={notice}
              updates={updates}
              hasTopBar={hasTopBar}
            />
          )}
        </div>
        {settings.isOpen && (
          <SettingsPage panel={props.settings} onLogin={accountScreens.openLogin} />
        )}
        <div className={styles.queue}>{props.queue}</div>
        <div ref={setFoot} className={styles.foot}>
          {page.media === undefined && props.nowBar}
        </div>
      </div>
      {isAsked && !hasTopBar && <FloatingSearch search={search} />}
      {!isCovered && props.dialogs}
      {(entrance === 'welcome' || entrance === 'sign-in') && (
        <WelcomePage
          account={account}
          isNew={entrance === 'welcome'}
          onDone={props.onWelcomed}
          onLogin={accountScreens.openLogin}
        />
      )}
      {login && <LoginSheet account={account} onClose={accountScreens.closeLogin} />}
      <TooltipLayer />
      {props.popupMenu && <MenuButton popupMenu={props.popupMenu} covered={isCovered} />}
    </>
  );
}
