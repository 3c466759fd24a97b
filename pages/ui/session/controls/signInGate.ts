import {
  type AccountStatus,
  hasLocalStudyData,
  isSignedIn,
} from '../../../../src/account/accountStatus';
import { accountRequests } from '../../../../src/account/requests';
import {
  SIGN_IN_PROMPTS,
  type SignInPrompt,
  signInPromptKind,
} from '../../../../src/account/signInPrompts';
import { ownPageRequests } from '../../../../src/background/ownPageRequests';
import { createNewest } from '../../../../src/state/newest';
import type { Study } from '../study';

/** What stands in place of the analysis until the learner signs in. */
export interface SignInGate {
  /** The account, the screens or the saved words are other ones. */
  refresh(): Promise<void>;
  /** The learner takes the invitation. */
  answer(): void;
  /** The page with the account, where lines are set to be shared as well. */
  openAccount(): void;
}

export function createSignInGate(
  study: Study,
  account: () => AccountStatus | null,
  hasWords: () => boolean,
): SignInGate {
  /** Once true, it stays: there can be too much to look through it at every change. */
  let hasStudied = false;
  const reads = createNewest();
  let hasPrompted = false;
  let isRechecking = false;

  const kind = () => signInPromptKind(account(), hasStudied);

  function show() {
    const screens = study.screens();
    const shown = kind();
    if (!screens) return;
    if (!shown) {
      screens.subtitles.setGate(null);
      screens.sidebar.setGate(null);
      return;
    }
    const { button: label, line: hint, title, body, action }: SignInPrompt = SIGN_IN_PROMPTS[shown];
    screens.subtitles.setGate({ label, hint });
    screens.sidebar.setGate({ title, body: body ?? null, action });
    if (!hasPrompted) study.count('login', 'prompt');
    hasPrompted = true;
  }

  async function recheck() {
    if (isRechecking) return;
    isRechecking = true;
    const reply = await accountRequests.recheck().catch(() => null);
    isRechecking = false;
    if (!reply || reply.state === 'unverified')
      study.flash('还是连不上 Tessaline 的服务器，稍后再试');
  }

  function openAccount() {
    study.count('login', isSignedIn(account()) ? 'account' : 'click');
    ownPageRequests.open({ page: 'account' }).catch(study.failed('打开账号页失败'));
  }

  return {
    async refresh() {
      hasStudied ||= hasWords();
      show();
      if (isSignedIn(account()) || hasStudied) return;
      const isNewest = reads.begin();
      try {
        const items = await browser.storage.local.get(null);
        if (!isNewest()) return;
        hasStudied = hasLocalStudyData(items);
        show();
      } catch (error) {
        console.warn('[Tessaline] 没读到本机的学习数据，登录提示先照旧：', error);
      }
    },
    answer() {
      if (kind() === 'unverified') void recheck();
      else openAccount();
    },
    openAccount,
  };
}
