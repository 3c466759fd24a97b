/*
 * Keeps one observable state of the account and changes it by asking the background page. Requests
 * that answer an `AccountResult` go through `request`, which applies the returned view and turns a
 * failure into a refusal. Changes of the stored account or sync status lead to a fresh reading of
 * both. Signing in at a provider and recovering a password are left to two helpers, which write to
 * the same state. Creating the store already starts the first reading.
 */
import type {
  AccountResult,
  AccountView,
  MarketingResult,
  SyncStatusView,
} from '../../../src/account/accountReplies';
import { accountStatusItem, syncStatusItem } from '../../../src/account/accountStatus';
import type { OtpPurpose } from '../../../src/account/emailAndCode';
import { accountRequests, syncRequests } from '../../../src/account/requests';
import type { Bridge } from '../../../src/bridge/channels';
import { messageOf } from '../../../src/outsideData/messageOf';
import { secureStorageMessage } from '../../../src/platform/systemWords';
import { createObservable, type Observable } from '../../../src/state/observable';
import { storageItem } from '../../../src/storage/storageItem';
import { type AccountState, UNKNOWN_ACCOUNT } from './accountState';
import { codeOrNewAccount } from './codeOrNewAccount';
import { createForgottenPassword } from './forgottenPassword';
import { createProviderSignIn, type ProviderSignIn } from './providerSignIn';

/**
 * The account as the application page sees it, and everything that can be done with it. What answers
 * an `AccountResult` never fails; the others pass a failure on.
 */
export interface AccountStore extends Observable<AccountState> {
  /** Settles once the account is known, or after the time is over. */
  whenKnown(timeoutMs?: number): Promise<void>;
  /** Sends a code to sign in with. An address without an account gets one. */
  requestCode(email: string): Promise<AccountResult>;
  resendCode(email: string, purpose: OtpPurpose): Promise<AccountResult>;
  /**
   * With the purpose 'recovery' a new password is due afterwards, until `setPassword` succeeds or
   * `endRecovery` is called.
   */
  verifyCode(email: string, code: string, purpose: OtpPurpose): Promise<AccountResult>;
  recover(email: string): Promise<AccountResult>;
  setPassword(password: string): Promise<AccountResult>;
  /** The new password will not be set now. */
  endRecovery(): void;
  signIn(email: string, password: string): Promise<AccountResult>;
  startOAuth: ProviderSignIn['start'];
  reopenBrowser: ProviderSignIn['reopenBrowser'];
  cancelOAuth: ProviderSignIn['cancel'];
  clearOAuthFailed(): void;
  /** Asks for the newest state; true when somebody is signed in. */
  refreshNow(): Promise<boolean>;
  /** Lets the service be asked again; false when it cannot be reached. */
  recheck(): Promise<boolean>;
  /** The learner has read that this machine was signed out from elsewhere. */
  dismissNotice(): void;
  /**
   * The last known address is forgotten too, once this succeeds.
   */
  signOut(wipe: boolean): Promise<AccountResult>;
  /** `email` is what the user typed to confirm. */
  deleteAccount(email: string): Promise<AccountResult>;
  /**
   * This and the next two put the sync status they get into the state; when they fail, the state
   * stays as it was.
   */
  decideSync(choice: 'merge' | 'paused'): Promise<void>;
  syncNow(): Promise<void>;
  setLinesSync(on: boolean): Promise<void>;
  marketing(): Promise<MarketingResult>;
  setMarketing(on: boolean): Promise<MarketingResult>;
  /** Whether the system's credential encryption has failed since the last reset. */
  readonly vault: { reset(): void; failed(): boolean };
}

const KNOWN_WITHIN_MS = 3000;

/** Where older versions kept the address. */
const retiredEmailItem = storageItem<unknown>('local:desktopLastEmail', { fallback: null });

export function createAccountStore(
  bridge: Pick<Bridge, 'nativeAuth' | 'onAuthReturn' | 'openPage' | 'toFront' | 'vault'>,
): AccountStore {
  const state = createObservable<AccountState>(UNKNOWN_ACCOUNT);
  let hasVaultFailed = false;

  // The notice appears when a view is revoked and the one before was not, and it stays through
  // further revoked views. After `dismissNotice` the next revoked view does not bring it back, as
  // the view before it was revoked already. A view that is not revoked clears it.
  function applyView(view: AccountView) {
    // A view without an address keeps the last one, so the sign-in can still offer it after a
    // session has ended.
    const { view: before, lastEmail, isSignedOutElsewhere } = state.get();
    state.patch({
      view,
      lastEmail: view.email ?? lastEmail,
      isSignedOutElsewhere:
        view.isRevoked === true && (isSignedOutElsewhere || before?.isRevoked !== true),
    });
  }
  const applySync = (sync: SyncStatusView) => state.patch({ sync });

  // The account comes first: if its status can't be read, the sync status is not asked for, and if
  // only the latter fails, the new view is already in place.
  async function refresh() {
    applyView(await accountRequests.status());
    applySync(await syncRequests.status());
  }
  // For callers that don't wait for the result, where a failure would otherwise be an unhandled
  // rejection.
  const refreshQuietly = () =>
    refresh().catch((error) => console.warn('[Tessaline] 账号状态读不到：', error));

  async function request(ask: () => Promise<AccountResult>): Promise<AccountResult> {
    // Cleared first, so that an old failure of the vault does not colour the outcome of this
    // request.
    hasVaultFailed = false;
    try {
      const result = await ask();
      applyView(result.view);
      // A successful sign-in by whatever way makes the reason of an earlier failure at a provider
      // obsolete.
      if (result.ok && result.view.state === 'signed-in') state.patch({ oauthFailed: null });
      // The background's own message can't tell that the system's encryption failed, so it is
      // replaced, but only on a refusal.
      const isUnsafe = !result.ok && hasVaultFailed;
      return isUnsafe ? { ...result, message: secureStorageMessage('login') } : result;
    } catch (error) {
      console.warn('[Tessaline] 账号请求失败：', error);
      const message = messageOf(error);
      // Before the first answer there is no view, and the result needs one. This one is only
      // returned, not put into the state.
      const view = state.get().view ?? { state: 'signed-out', email: null };
      return { ok: false, message, view };
    }
  }

  // The helper gets `request` as well, so its answers can update the view like the others.
  const providers = createProviderSignIn({ state, bridge, request });
  const recovery = createForgottenPassword((recovering) => state.patch({ recovering }));

  accountStatusItem.watch(refreshQuietly);
  syncStatusItem.watch(refreshQuietly);
  bridge.vault.onFailed(() => {
    hasVaultFailed = true;
  });
  // Resuming needs the view, so it waits for the first reading. The view is still null if that
  // failed.
  void refreshQuietly().then(() => recovery.resume(state.get().view));
  retiredEmailItem
    .removeValue()
    .catch((error) => console.warn('[Tessaline] 旧邮箱没清掉：', error));

  return {
    get: state.get,
    subscribe: state.subscribe,

    whenKnown: (timeoutMs = KNOWN_WITHIN_MS) =>
      new Promise((resolve) => {
        if (state.get().view) return resolve();
        // Reached by the timer or by the first view, and ends the other. The view was null just
        // before, so `timer` and `stop` are both set by the time this runs.
        const finish = () => {
          clearTimeout(timer);
          stop();
          resolve();
        };
        const timer = setTimeout(finish, timeoutMs);
        const stop = state.subscribe(() => state.get().view && finish());
      }),

    // Handed `request` itself, as this can take two requests: one for the code and, for an unknown
    // address, a sign-up.
    requestCode: (email) => codeOrNewAccount(email, request),
    resendCode: (email, purpose) => request(() => accountRequests.resendCode({ email, purpose })),
    async verifyCode(email, token, purpose) {
      const verify = () => request(() => accountRequests.verifyCode({ email, token, purpose }));
      // The recovery gets the function and not its result, so it can take note before the request
      // goes out; the application may end before the answer comes.
      return purpose === 'recovery' ? recovery.begin(verify) : verify();
    },
    recover: (email) => request(() => accountRequests.recover({ email })),
    async setPassword(password) {
      const result = await request(() => accountRequests.setPassword({ password }));
      // After a refusal the recovery goes on, so another password can be tried.
      if (result.ok) recovery.end();
      return result;
    },
    endRecovery: () => state.get().recovering && recovery.end(),
    signIn: (email, password) => request(() => accountRequests.signIn({ email, password })),

    startOAuth: providers.start,
    reopenBrowser: providers.reopenBrowser,
    cancelOAuth: providers.cancel,
    clearOAuthFailed: () => state.patch({ oauthFailed: null }),

    // After a failed reading the answer comes from the last known view, so true may rest on an
    // older state.
    async refreshNow() {
      await refresh().catch((error) =>
        console.warn('[Tessaline] 查了一次账号状态，没查到：', error),
      );
      return state.get().view?.state === 'signed-in';
    },
    async recheck() {
      try {
        const { state: found } = await accountRequests.recheck();
        // Brings the state of the page up to date before the caller goes on. A failure here also
        // gives false.
        await refresh();
        return found !== 'unverified';
      } catch (error) {
        console.warn('[Tessaline] 请后台重新确认登录失败：', error);
        return false;
      }
    },

    dismissNotice: () => state.patch({ isSignedOutElsewhere: false }),
    async signOut(wipe) {
      const result = await request(() => accountRequests.signOut({ wipe }));
      // Has to follow the request, because applying its view keeps the old address.
      if (result.ok) state.patch({ lastEmail: null });
      return result;
    },
    deleteAccount: (email) => request(() => accountRequests.delete({ email })),

    decideSync: async (choice) => applySync(await syncRequests.decide({ choice })),
    syncNow: async () => applySync(await syncRequests.now()),
    setLinesSync: async (on) => applySync(await syncRequests.setLines({ on })),
    marketing: () => accountRequests.marketing(),
    setMarketing: (on) => accountRequests.setMarketing({ on }),

    vault: {
      // `request` clears the flag as well, so `failed` speaks only of the time since the latest of
      // the two.
      reset() {
        hasVaultFailed = false;
      },
      failed: () => hasVaultFailed,
    },
  };
}
