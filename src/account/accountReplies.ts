// What the background page answers about the account and its sync. Both pages know these records.

export interface AccountView {
  readonly state: 'signed-out' | 'expired' | 'unverified' | 'signed-in';
  readonly email: string | null;
  /** With `expired`: the session was ended from elsewhere. */
  readonly isRevoked?: true;
}

/** What a page is told about an account operation. The message is shown unchanged. */
export interface AccountResult {
  readonly ok: boolean;
  readonly message: string;
  readonly view: AccountView;
  /** What the user has to enter now. */
  readonly next?: 'verify-signup' | 'verify-recovery' | 'verify-login' | 'set-password';
  /** Seconds before another code can be sent. */
  readonly wait?: number;
}

export type MarketingResult =
  { readonly ok: true; readonly on: boolean } | { readonly ok: false; readonly message: string };

/** How the sync is doing, with the choices that concern it. */
export interface SyncStatusView {
  readonly state: string;
  /** In milliseconds; null before the first time. */
  readonly lastSyncedAt: number | null;
  /** With `needs-merge`: how many items are on this machine. */
  readonly localCount?: number;
  /** With `error`. */
  readonly message?: string;
  /** Whether saved lines follow the account. */
  readonly lines: boolean;
  /** The open data is from before the account. */
  readonly legacy: boolean;
}
