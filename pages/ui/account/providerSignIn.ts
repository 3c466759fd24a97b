// Signing in at another service: its page opens in the system's sheet or browser, and returns here.
import {
  NO_SIGN_IN_PAGE,
  SIGN_IN_FAILED,
  SIGN_IN_TOO_LATE,
} from '../../../src/account/accountErrors';
import type { AccountResult } from '../../../src/account/accountReplies';
import { readAuthCallbackUrl } from '../../../src/account/authReturn';
import { accountRequests } from '../../../src/account/requests';
import type { OAuthProvider } from '../../../src/account/signInProviders';
import { SIGN_IN_WAIT_MS } from '../../../src/account/signInTimeLimits';
import type { Bridge } from '../../../src/bridge/channels';
import type { AuthReturn, NativeAuthResult } from '../../../src/bridge/channels/app';
import type { WritableObservable } from '../../../src/state/observable';
import type { AccountState } from './accountState';

/**
 * One sign-in at a time. Its progress is read from the oauth and oauthFailed fields of the account
 * state, not from what these methods return.
 */
export interface ProviderSignIn {
  start(provider: OAuthProvider): Promise<void>;
  /** Shows the provider's page again, for whoever has closed it. */
  reopenBrowser(): void;
  /** Also forgets why the last one failed. */
  cancel(): void;
}

interface ProviderSignInDeps {
  readonly state: WritableObservable<AccountState>;
  readonly bridge: Pick<Bridge, 'nativeAuth' | 'onAuthReturn' | 'openPage' | 'toFront'>;
  /** Shows what has become of the account. */
  readonly request: (ask: () => Promise<AccountResult>) => Promise<AccountResult>;
}

/**
 * A sign-in goes from start through askForPage and openSheet to finish. The oauth field of the
 * state holds the pending one, and its id decides whether an answer still belongs to it. Failure,
 * timeout and cancelling go through end; success clears the fields in finish.
 */
export function createProviderSignIn({
  state,
  bridge,
  request,
}: ProviderSignInDeps): ProviderSignIn {
  // True from the request for the page until the sheet has answered; start does nothing meanwhile.
  let isStarting = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** One return can arrive by two ways. */
  let finishedState: string | null = null;

  /** `reason` is shown to the user; null ends the sign-in silently. */
  function end(reason: string | null) {
    // The timer belongs to the sign-in that ends here and must not end a later one.
    clearTimeout(timer);
    // Read before the patch clears it, since the id is still needed to tell the service.
    const open = state.get().oauth;
    state.patch({ oauth: null, oauthFailed: reason });
    if (!open) return;
    accountRequests
      .cancelOAuth({ state: open.state })
      .catch((error) => console.warn('[Tessaline] 登录没取消掉：', error));
  }

  // Turns a failed request into null, so that start has a single case to handle.
  async function askForPage(provider: OAuthProvider) {
    try {
      return await accountRequests.startOAuth({ provider });
    } catch (error) {
      console.warn('[Tessaline] 第三方登录没开始：', error);
      return null;
    }
  }

  // A sheet that throws counts as 'unavailable', which makes start open the page through openPage
  // instead.
  async function openSheet(url: string): Promise<NativeAuthResult> {
    try {
      return await bridge.nativeAuth(url);
    } catch (error) {
      console.warn('[Tessaline] 系统登录面板没打开：', error);
      return { ok: false, reason: 'unavailable' };
    }
  }

  async function start(provider: OAuthProvider) {
    if (isStarting) return;
    isStarting = true;
    // Drops a sign-in still pending from before, and the reason the last one failed.
    end(null);
    const page = await askForPage(provider);
    if (!page) {
      isStarting = false;
      state.patch({ oauthFailed: NO_SIGN_IN_PAGE });
      return;
    }
    const { url, state: id } = page;
    state.patch({ oauth: { state: id, url } });
    // Runs on after the sheet has answered, because a page opened by openPage returns later
    // through onAuthReturn.
    timer = setTimeout(() => end(SIGN_IN_TOO_LATE), SIGN_IN_WAIT_MS);

    const result = await openSheet(url);
    isStarting = false;
    // Cancelled here, or too late, while the sheet was open.
    if (state.get().oauth?.state !== id) return;
    if (result.ok) {
      // The sheet hands back the callback address itself; one that cannot be read ends the sign-in
      // as failed.
      const returned = readAuthCallbackUrl(result.callbackUrl);
      if (returned) await finish(returned);
      else end(SIGN_IN_FAILED);
    } else if (result.reason === 'unavailable') bridge.openPage(url);
    else end('message' in result ? result.message || SIGN_IN_FAILED : null);
  }

  async function finish(returned: AuthReturn) {
    const { oauth, view } = state.get();
    // Ignores a return when nothing is pending, when somebody is signed in by now, or when it
    // carries the id of another sign-in.
    if (!oauth || view?.state === 'signed-in' || returned.state !== oauth.state) return;
    bridge.toFront();
    if ('failed' in returned) {
      end(SIGN_IN_FAILED);
      return;
    }
    // The sheet and onAuthReturn may both deliver the same return. The id is noted before the
    // request is awaited, so the second one stops here and the code is not sent twice.
    if (returned.state === finishedState) return;
    finishedState = returned.state;
    const { code } = returned;
    const result = await request(() => accountRequests.finishOAuth({ state: oauth.state, code }));
    if (!result.ok) {
      end(result.message);
      return;
    }
    // Success does not go through end, which would ask the service to cancel the sign-in just
    // completed.
    clearTimeout(timer);
    state.patch({ oauth: null, oauthFailed: null });
  }

  // Returns that do not come through the sheet's own answer arrive here; finish sorts out those
  // that do not match.
  bridge.onAuthReturn((returned) => void finish(returned));

  return {
    start,
    reopenBrowser() {
      const { oauth } = state.get();
      if (oauth) bridge.openPage(oauth.url);
    },
    cancel: () => end(null),
  };
}
