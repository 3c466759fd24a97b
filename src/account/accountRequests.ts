import { done, serviceRequest } from '../background/serviceRequest';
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

const operation = <Fields extends object>(type: string) =>
  serviceRequest<Fields, AccountResult>(type, readAccountResult);

/** What the pages ask about the account. */
export const accountRequests = {
  status: serviceRequest('ACCOUNT_STATUS', readAccountView),
  /** Asks the server again whether the account still holds. */
  recheck: serviceRequest('ACCOUNT_RECHECK', (reply) =>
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
  startOAuth: serviceRequest<{ provider: OAuthProvider }, { url: string; state: string }>(
    'ACCOUNT_OAUTH_START',
    (reply) => {
      if (!isRecord(reply)) return null;
      const { url, state } = reply;
      return typeof url === 'string' && typeof state === 'string' ? { url, state } : null;
    },
  ),
  finishOAuth: operation<{ state: string; code: string }>('ACCOUNT_OAUTH_FINISH'),
  cancelOAuth: serviceRequest<{ state: string }, true>('ACCOUNT_OAUTH_CANCEL', done),

  marketing: serviceRequest('ACCOUNT_MARKETING', readMarketingResult),
  setMarketing: serviceRequest<{ on: boolean }, MarketingResult>(
    'ACCOUNT_MARKETING_SET',
    readMarketingResult,
  ),
};

/** What they ask about its sync. Each answers how the sync is doing then. */
export const syncRequests = {
  status: serviceRequest('SYNC_STATUS', readSyncStatus),
  now: serviceRequest('SYNC_NOW', readSyncStatus),
  /** Answers the question of the first sync. */
  decide: serviceRequest<{ choice: 'merge' | 'paused' }, SyncStatusView>(
    'SYNC_DECIDE',
    readSyncStatus,
  ),
  setLines: serviceRequest<{ on: boolean }, SyncStatusView>('SYNC_LINES', readSyncStatus),
};
