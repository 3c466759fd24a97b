import type { AccountView, SyncStatusView } from '../../../src/account/accountReplies';

/** What the application page knows about the account. */
export interface AccountState {
  /** Null until the background page has answered. */
  readonly view: AccountView | null;
  readonly sync: SyncStatusView | null;
  /** This machine was signed out from elsewhere, and nobody has read it yet. */
  readonly isSignedOutElsewhere: boolean;
  /** The newest address that was known; it outlives a session that ended. */
  readonly lastEmail: string | null;
  /** The sign-in that goes on at a provider's page. */
  readonly oauth: { readonly state: string; readonly url: string } | null;
  /** Why the last sign-in at a provider failed. */
  readonly oauthFailed: string | null;
  /** A password was forgotten, the code is right, and the new password is still due. */
  readonly recovering: boolean;
}

export const UNKNOWN_ACCOUNT: AccountState = {
  view: null,
  sync: null,
  isSignedOutElsewhere: false,
  lastEmail: null,
  oauth: null,
  oauthFailed: null,
  recovering: false,
};
