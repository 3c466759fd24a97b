/*
 * Turns whatever the vault holds into a checked account record, and a record into the view that
 * the interface shows. A damaged session costs only the session: the address survives, and the
 * view becomes expired instead of signed-out.
 */
import type { AccountView } from '../../../src/account/accountReplies';
import { WORKS_WITHOUT_SERVER_DAYS } from '../../../src/account/serverOutOfReach';
import { DAY_MS } from '../../../src/core/days';
import { isRecord } from '../../../src/outsideData/checks';
import type { AccountSession } from './authClient';

/** What the vault keeps about the account. */
export interface AccountRecord {
  readonly email: string;
  /** Null once the service has ended it; the address stays, to offer it again. */
  readonly session: AccountSession | null;
  /** It was ended from another device. */
  readonly isRevoked?: true;
  /** When the sign-in service last answered for this account, in milliseconds. */
  readonly confirmedAt: number;
}

function readStoredSession(stored: unknown): AccountSession | null {
  if (!isRecord(stored)) return null;
  const { access_token, refresh_token, expires_at, user } = stored;
  const isWhole =
    typeof access_token === 'string' &&
    typeof refresh_token === 'string' &&
    typeof expires_at === 'number' &&
    isRecord(user) &&
    typeof user.id === 'string';
  // Only the fields tested above are certain; optional ones such as `aheadMs` pass through
  // unchecked.
  return isWhole ? (stored as unknown as AccountSession) : null;
}

export function readAccountRecord(stored: unknown): AccountRecord | null {
  if (!isRecord(stored) || typeof stored.email !== 'string') return null;
  const session = readStoredSession(stored.session);
  // Without a usable time, the session's expiry stands in: `expires_at` 10000 gives (10000 - 3600)
  // * 1000 = 6400000 ms. With no session either, it is 0.
  const confirmedAt = Number.isFinite(stored.confirmedAt)
    ? Number(stored.confirmedAt)
    : session
      ? (session.expires_at - 3600) * 1000
      : 0;
  // The mark is kept only without a session, so a new sign-in can't appear revoked.
  const isRevoked = session === null && stored.isRevoked === true;
  return { email: stored.email, session, confirmedAt, ...(isRevoked && { isRevoked }) };
}

export function accountViewOf(record: AccountRecord | null, now: number): AccountView {
  if (!record) return { state: 'signed-out', email: null };
  const { email, session, confirmedAt, isRevoked } = record;
  if (!session) return { state: 'expired', email, ...(isRevoked && { isRevoked }) };
  // Exactly at the limit still counts as signed-in; only a longer silence makes it unverified.
  return {
    state: now - confirmedAt > WORKS_WITHOUT_SERVER_DAYS * DAY_MS ? 'unverified' : 'signed-in',
    email,
  };
}
