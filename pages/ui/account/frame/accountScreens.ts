import { accountStatusItem } from '../../../../src/account/accountStatus';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { sendTelemetryAction } from '../../session';
import type { AccountState } from '../accountState';

/** Which of the account's screens stand over the page. */
export interface OpenScreens {
  /** Nobody is signed in: the whole window waits. Null until that is known. */
  readonly wall: boolean | null;
  readonly login: boolean;
}

export interface AccountScreens extends Observable<OpenScreens> {
  openLogin(): void;
  closeLogin(): void;
  /** Shows the account, or the way to one. */
  openAccount(): void;
}

export function createAccountScreens(
  account: Observable<AccountState>,
  {
    hasWall,
    showAccount,
  }: {
    /** The application is for people with an account. */
    readonly hasWall: boolean;
    /** Opens the settings with the account. */
    readonly showAccount: () => void;
  },
): AccountScreens {
  const screens = createObservable<OpenScreens>({ wall: hasWall ? null : false, login: false });
  /** How the last run ended. The background page takes a moment to say how things are now. */
  let lastState: string | undefined;
  let lastFailure: string | null = null;

  function openLogin() {
    const { login, wall } = screens.get();
    if (!login && !wall) sendTelemetryAction('login', 'click');
    screens.patch({ login: true });
  }

  function follow() {
    const { view, oauthFailed, recovering } = account.get();
    const state = view?.state ?? lastState;
    const isIn = state === undefined ? null : state === 'signed-in';
    const wall = hasWall && isIn !== null ? !isIn : screens.get().wall;
    if (wall && !screens.get().wall) sendTelemetryAction('login', 'prompt');
    screens.patch({ wall });

    const hasFailed = oauthFailed !== null && oauthFailed !== lastFailure;
    lastFailure = oauthFailed;
    if (recovering || hasFailed) openLogin();
    else if (view?.state === 'signed-in') screens.patch({ login: false });
  }

  account.subscribe(follow);
  follow();
  accountStatusItem.getValue().then(
    (status) => {
      lastState = status?.state ?? 'signed-out';
      follow();
    },
    () => undefined, // then the first answer decides
  );

  return {
    get: screens.get,
    subscribe: screens.subscribe,
    openLogin,
    closeLogin: () => screens.patch({ login: false }),
    openAccount() {
      const state = account.get().view?.state;
      if (state === 'signed-out' || state === 'expired') openLogin();
      else showAccount();
    },
  };
}
