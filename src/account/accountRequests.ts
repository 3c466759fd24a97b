/*
 * Builds the pages' requests about the account and its sync, pairing a message type with the
 * function that reads the reply. Most account operations share one reader through a helper, while
 * the sync requests all read the same status. A sign-in at a provider takes several requests: the
 * start gives a page address and a state, and that state has to be handed back to finish or to
 * cancel.
 */
import { backgroundRequest, done } from '../background/backgroundRequest';
import { isRecord } from '../outsideData/checks';
import {
  type AccountResult,
  type MarketingResult,
  readAccountResult,
  readAccountView,
  readMarketingResult,
  readSyncStatus,
  type SyncStatusView,
} from './accountReplies';
import type { OAuthProvider, OtpPurpose } from './signInRules';

/**
 * Fields occurs in no argument, so TypeScript can't infer it: a use that leaves it out gets plain
 * object, and its fields go unchecked. The kind of reply is the same for all of them.
 */
const operation = <Fields extends object>(type: string) =>
  backgroundRequest<Fields, AccountResult>(type, readAccountResult);

/** What the pages ask about the account. */
export const accountRequests = {
  status: backgroundRequest('ACCOUNT_STATUS', readAccountView),
  /** Asks the server again whether the account still holds. */
  recheck: backgroundRequest('ACCOUNT_RECHECK', (reply) =>
    isRecord(reply) ? { isReached: reply.state !== 'unverified' } : null,
  ),

  signIn: operation<{ email: string; password: string }>('ACCOUNT_SIGN_IN'),
  signUp: operation<{ email: string; password: string }>('ACCOUNT_SIGN_UP'),
  sendCode: operation<{ email: string }>('ACCOUNT_OTP'),
  resendCode: operation<{ email: string; purpose: OtpPurpose }>('ACCOUNT_RESEND'),
  verifyCode: operation<{ email: string; token: string; purpose: OtpPurpose }>('ACCOUNT_VERIFY'),
  recover: operation<{ email: string }>('ACCOUNT_RECOVER'),
  setPassword: operation<{ password: string }>('ACCOUNT_SET_PASSWORD'),
  signOut: operation<{ wipe: boolean }>('ACCOUNT_SIGN_OUT'),
  delete: operation<{ email: string }>('ACCOUNT_DELETE'),

  /** Answers the provider's page, and the state that its return will name. */
  startOAuth: backgroundRequest<{ provider: OAuthProvider }, { url: string; state: string }>(
    'ACCOUNT_OAUTH_START',
    (reply) => {
      // Destructuring null or undefined would throw, so a reply that is no record ends here as
      // null.
      if (!isRecord(reply)) return null;
      const { url, state } = reply;
      // Both have to be strings, or the reply counts as unreadable; an empty string still passes.
      // Building a new object leaves out whatever else the reply held.
      return typeof url === 'string' && typeof state === 'string' ? { url, state } : null;
    },
  ),
  finishOAuth: operation<{ state: string; code: string }>('ACCOUNT_OAUTH_FINISH'),
  cancelOAuth: backgroundRequest<{ state: string }, true>('ACCOUNT_OAUTH_CANCEL', done),

  marketing: backgroundRequest('ACCOUNT_MARKETING', readMarketingResult),
  setMarketing: backgroundRequest<{ on: boolean }, MarketingResult>(
    'ACCOUNT_MARKETING_SET',
    readMarketingResult,
  ),
};

/** What they ask about its sync. Each answers how the sync is doing then. */
export const syncRequests = {
  status: backgroundRequest('SYNC_STATUS', readSyncStatus),
  now: backgroundRequest('SYNC_NOW', readSyncStatus),
  /** Answers the question of the first sync. */
  decide: backgroundRequest<{ choice: 'merge' | 'paused' }, SyncStatusView>(
    'SYNC_DECIDE',
    readSyncStatus,
  ),
  setLines: backgroundRequest<{ on: boolean }, SyncStatusView>('SYNC_LINES', readSyncStatus),
};
