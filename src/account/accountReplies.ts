// What the background page answers about the account and its sync. Both pages know these records.
import { isOneOf, isRecord } from '../outsideData/checks';

const ACCOUNT_STATES = ['signed-out', 'expired', 'unverified', 'signed-in'] as const;

export interface AccountView {
  readonly state: (typeof ACCOUNT_STATES)[number];
  readonly email: string | null;
  /** With `expired`: the session was ended from elsewhere. */
  readonly isRevoked?: true;
}

const NEXT_STEPS = ['verify-signup', 'verify-recovery', 'verify-login', 'set-password'] as const;

/** What a page is told about an account operation. The message is shown unchanged. */
export interface AccountResult {
  readonly ok: boolean;
  readonly message: string;
  readonly view: AccountView;
  /** What the user has to enter now. */
  readonly next?: (typeof NEXT_STEPS)[number];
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

export function readAccountView(value: unknown): AccountView | null {
  if (!isRecord(value) || !isOneOf(ACCOUNT_STATES, value.state)) return null;
  return {
    state: value.state,
    email: typeof value.email === 'string' ? value.email : null,
    ...(value.isRevoked === true && { isRevoked: true }),
  };
}

export function readAccountResult(value: unknown): AccountResult | null {
  const view = isRecord(value) ? readAccountView(value.view) : null;
  if (!isRecord(value) || !view) return null;
  const { ok, message, next, wait } = value;
  return {
    ok: ok === true,
    message: typeof message === 'string' ? message : '',
    view,
    ...(isOneOf(NEXT_STEPS, next) && { next }),
    ...(typeof wait === 'number' && { wait }),
  };
}

export function readMarketingResult(value: unknown): MarketingResult | null {
  if (!isRecord(value)) return null;
  const { ok, on, message } = value;
  if (ok === true) return typeof on === 'boolean' ? { ok, on } : null;
  return { ok: false, message: typeof message === 'string' ? message : '' };
}

export function readSyncStatus(value: unknown): SyncStatusView | null {
  if (!isRecord(value) || typeof value.state !== 'string') return null;
  const { state, lastSyncedAt, localCount, message, lines, legacy } = value;
  return {
    state,
    lastSyncedAt: typeof lastSyncedAt === 'number' ? lastSyncedAt : null,
    ...(typeof localCount === 'number' && { localCount }),
    ...(typeof message === 'string' && { message }),
    lines: lines === true,
    legacy: legacy === true,
  };
}
