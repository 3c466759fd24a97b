import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import type { WritableObservable } from '../../../src/state/observable';
import {
  AccountColumn,
  type AccountScreens,
  type AccountStore,
  LoginSheet,
  SignInWall,
} from '../account';
import type { Navigation, SessionKind } from '../frame';
import {
  ErrorBoundary,
  layoutForWindow,
  type PlayedMedia,
  Toast,
  TooltipLayer,
  useObservable,
} from '../kit';
import { enterScreen } from '../session';
import styles from './App.module.css';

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
  /** The window's own buttons lie over the page's corner. */
  readonly lights: boolean;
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

/** The window: one page at a time, and a bar at its foot that some pages fill. */
export function App(props: AppProps) {
  const { navigation, runSession, notice, lights, account, accountScreens } = props;
  const { page, route } = useObservable(navigation);
  const told = useObservable(notice);
  const { wall, login, section } = useObservable(accountScreens);
  const [foot, setFoot] = useState<Element | null>(null);
  const [width, height] = [useWindowWidth(), useWindowHeight()];

  usePauseUnder(wall || login, props.media);

  useLayoutEffect(() => runSession(page.session ?? 'local'), [runSession, page]);
  const sheet = wall ? 'loginwall' : login && 'login';
  const screen = section ? 'settings.account' : sheet || page.name;
  useEffect(() => enterScreen(screen), [screen]);

  return (
    <>
      <div
        className={styles.window}
        data-studying={page.media !== undefined || undefined}
        inert={wall}
      >
        <ErrorBoundary resetKey={page.name}>
          {page.render(route, {
            ...{ width, height, foot, lights },
            layout: layoutForWindow(width, height),
          })}
        </ErrorBoundary>
        {section && (
          <AccountColumn
            account={account}
            onLogin={accountScreens.openLogin}
            onClose={accountScreens.closeAccount}
          />
        )}
        <div ref={setFoot} className={styles.foot} />
        {told !== null && (
          <div className={styles.notice}>
            <Toast text={told} onClose={() => notice.set(null)} />
          </div>
        )}
      </div>
      {wall && <SignInWall account={account} onLogin={accountScreens.openLogin} />}
      {login && <LoginSheet account={account} onClose={accountScreens.closeLogin} />}
      <TooltipLayer />
    </>
  );
}
