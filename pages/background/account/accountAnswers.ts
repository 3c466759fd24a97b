/*
 * Connects account requests to the account service and hands the resulting answers to `answersTo`.
 * Whatever may end in a session passes its pending result through `afterSignIn`, while signing out
 * and deleting go to the flows the caller supplies instead of straight to the service. The
 * remaining requests call the service directly.
 */
import { NO_SIGN_IN_PAGE } from '../../../src/account/accountErrors';
import type { AccountResult } from '../../../src/account/accountReplies';
import { accountRequests } from '../../../src/account/requests';
import { isForeignUi, uiLang } from '../../../src/i18n';
import { type Answers, answersTo, isExtensionPage } from '../routeMessages';
import type { AccountService } from './accountService';

/**
 * These steps reach beyond the service, so the caller provides them.
 */
export interface AccountFlows {
  /** Opens the data of whoever has just signed in. */
  afterSignIn(result: Promise<AccountResult>): Promise<AccountResult>;
  signOut(options: { readonly wipe: boolean }): Promise<AccountResult>;
  deleteAccount(email: string): Promise<AccountResult>;
}

export const accountAnswers = (
  account: AccountService,
  { afterSignIn, signOut, deleteAccount }: AccountFlows,
): Answers =>
  answersTo(accountRequests, {
    async status(_fields, sender) {
      const view = await account.view();
      // Only the extension's own pages get the whole view; other senders learn the state but not
      // the address.
      return isExtensionPage(sender) ? view : { state: view.state };
    },
    recheck: account.recheck,

    signIn: ({ email, password }) => afterSignIn(account.signIn(email, password)),
    // A language is passed on only when the interface is a foreign one; otherwise the service gets
    // undefined.
    signUp: ({ email, password }) =>
      afterSignIn(account.signUp(email, password, isForeignUi() ? uiLang() : undefined)),
    sendCode: ({ email }) => account.requestOtp(email),
    resendCode: ({ email, purpose }) => account.resend(email, purpose),
    verifyCode: ({ email, token, purpose }) => afterSignIn(account.verify(email, token, purpose)),
    recover: ({ email }) => account.requestRecovery(email),
    setPassword: ({ password }) => account.setPassword(password),
    // A missing `wipe` counts as false, so data is wiped only on request.
    signOut: ({ wipe = false }) => signOut({ wipe }),
    delete: ({ email }) => deleteAccount(email),

    async startOAuth({ provider }) {
      try {
        // Awaited inside the try, since a returned promise that rejects later would slip past the
        // catch.
        return await account.startOAuth(provider, browser.runtime.getURL('').replace(/\/$/, ''));
      } catch (error) {
        console.warn('[Tessaline] 打不开第三方登录：', error);
        return { error: NO_SIGN_IN_PAGE };
      }
    },
    finishOAuth: ({ state, code }) => afterSignIn(account.finishOAuth(state, code)),
    async cancelOAuth({ state }) {
      await account.cancelOAuth(state);
      return { ok: true };
    },

    marketing: account.marketing,
    setMarketing: ({ on }) => account.setMarketing(on),
  });
