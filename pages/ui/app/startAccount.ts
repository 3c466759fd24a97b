/*
 * Builds the account store, its screens and the first start, and derives from them what covers the
 * application and whether somebody is signed in. The bridge decides much of it: with `noAccount`
 * there is no wall and `isSignedIn` is a constant true. The account store comes first because the
 * screens, the syncing and the sign-in watch all take it.
 */
import { OPENS_BEFORE_SIGN_IN } from '../../../src/account/worksBeforeSignIn';
import type { Bridge } from '../../../src/bridge/channels';
import { saveSettings } from '../../../src/settings/settingsStore';
import { createObservable, type Observable } from '../../../src/state/observable';
import {
  type AccountScreens,
  type AccountStore,
  createAccountScreens,
  createAccountStore,
  syncWhenOnline,
  watchSignedIn,
} from '../account';
import type { SettingsPanel } from '../settings';
import { createFirstStart, type FirstStart } from '../welcome';
import { openOwnAddress } from './ownAddresses';
import { type EntranceWatch, watchEntrance } from './welcomeOrSignIn';

export interface StartedAccount extends EntranceWatch {
  readonly account: AccountStore;
  readonly accountScreens: AccountScreens;
  readonly firstStart: FirstStart;
  /** Somebody is signed in, or the application does without. */
  readonly isSignedIn: Observable<boolean>;
  /** Settles once that is known. */
  whenSignedIn(): Promise<boolean>;
}

/** Who uses the application, and what stands before it until they may. */
export function startAccount(bridge: Bridge, settingsPanel: SettingsPanel): StartedAccount {
  const account = createAccountStore(bridge);
  // The wall needs all three conditions: with `loginWall` and `noAccount` both true it is left
  // out.
  const accountScreens = createAccountScreens(account, {
    hasWall: bridge.loginWall && !bridge.noAccount && !OPENS_BEFORE_SIGN_IN,
    showAccount: () => settingsPanel.open('account'),
  });
  const firstStart = createFirstStart({
    reader: bridge.reader,
    isSkipped: bridge.skipOnboard,
    saveLanguages: saveSettings,
  });
  const { entrance, isCovered } = watchEntrance(firstStart, accountScreens);
  const { openAccount } = accountScreens;
  // Registered after the account screens exist, since a route may need `openAccount`.
  bridge.onRoute((path) =>
    openOwnAddress(path, { bridge, openAccount, openSettings: settingsPanel.open }),
  );
  syncWhenOnline(account);
  const isSignedIn = bridge.noAccount ? createObservable(true) : watchSignedIn(account);
  return {
    account,
    accountScreens,
    firstStart,
    entrance,
    isCovered,
    isSignedIn,
    // Reads `isSignedIn` after the wait, not before, as the account may not be known yet when this
    // is called. Without accounts there is no wait.
    async whenSignedIn() {
      if (!bridge.noAccount) await account.whenKnown();
      return isSignedIn.get();
    },
  };
}
