import { createObservable, type Observable } from '../../../../src/state/observable';
import { sendTelemetryAction } from '../../session';
import type { AccountState } from '../accountState';

/** Which of the account's screens stand over or beside the page. */
export interface OpenScreens {
  /** Nobody is signed in: the whole window waits. */
  readonly wall: boolean;
  readonly login: boolean;
  readonly section: boolean;
}

export interface AccountScreens extends Observable<OpenScreens> {
  openLogin(): void;
  closeLogin(): void;
  /** Shows the account, or the way to one. */
  openAccount(): void;
  closeAccount(): void;
}

const isAway = (view: AccountState['view']) =>
  view?.state === 'signed-out' || view?.state === 'expired';

/** `hasWall`: the application is for people with an account. */
export function createAccountScreens(
  account: Observable<AccountState>,
  { hasWall }: { readonly hasWall: boolean },
): AccountScreens {
  const screens = createObservable<OpenScreens>({ wall: false, login: false, section: false });

  function openLogin() {
    const { login, wall } = screens.get();
    if (!login && !wall) sendTelemetryAction('login', 'click');
    screens.patch({ login: true });
  }

  function follow(before: AccountState | null) {
    const { view, oauthFailed, recovering } = account.get();
    const wall = hasWall && (isAway(view) || view?.state === 'unverified');
    if (wall && !screens.get().wall) sendTelemetryAction('login', 'prompt');
    screens.patch({ wall });
    if (view?.state === 'signed-in' && !recovering) screens.patch({ login: false });
    else if (recovering || (oauthFailed && oauthFailed !== before?.oauthFailed)) openLogin();
  }

  let known: AccountState | null = null;
  function hear() {
    const before = known;
    known = account.get();
    follow(before);
  }
  account.subscribe(hear);
  hear();

  return {
    get: screens.get,
    subscribe: screens.subscribe,
    openLogin,
    closeLogin: () => screens.patch({ login: false }),
    openAccount() {
      if (isAway(account.get().view)) openLogin();
      else screens.patch({ section: true });
    },
    closeAccount: () => screens.patch({ section: false }),
  };
}
