// The account, whose data is open, and the sync: built here, and driven by the page's events.
import { accountErrorText } from '../../src/account/accountErrors';
import type { AccountResult } from '../../src/account/accountReplies';
import { accountStatusItem } from '../../src/account/accountStatus';
import { applyReaderPolicy } from '../../src/account/limitsFromServer';
import { hostRequests } from '../../src/account/requests';
import { scopeIndexedDb } from '../../src/account/scopedDatabases';
import { type HostedBackend, hasAccounts } from '../../src/account/secondServer';
import type { Bridge } from '../../src/bridge/channels';
import type { StudyRecords } from '../../src/studyRecords';
import {
  type AccountService,
  accountAnswers,
  accountDeletion,
  createAccountService,
  createDeleteAccountFlow,
  createScopeChanges,
  createSignOutFlow,
  type ScopeChanges,
} from './account';
import { logged } from './logged';
import { startPeriodicTasks } from './periodicTasks';
import { type Answers, answersTo } from './routeMessages';
import { COMPARED_EVERY_MINUTES, createAccountSync, type Timers } from './sync';

const PERSONAL_DATABASES = ['tessaline-local', 'kiv-dictation', 'kiv-ai-answers'];

/** What the statistics have to do before the application restarts with other data. */
export interface AccountStatistics {
  signedIn(): Promise<unknown>;
  signingOut(): Promise<unknown>;
  /** Unclaimed data has found its owner. */
  handOver(from: string, to: string): Promise<void>;
}

export interface AccountsDeps {
  readonly bridge: Pick<Bridge, 'vault' | 'scope' | 'reader' | 'noAccount'>;
  readonly backend: HostedBackend;
  readonly records: StudyRecords;
  readonly statistics?: AccountStatistics;
  readonly now?: () => number;
  readonly timers?: Timers;
}

/** Starts the services. The others ask the account for its user and tokens. */
export function startAccounts(deps: AccountsDeps): {
  readonly account: AccountService;
  readonly owners: ScopeChanges;
  readonly answers: Answers;
} {
  const { bridge, backend, records, statistics, now = Date.now } = deps;
  const vaultEntry = (name: string) => ({
    get: () => bridge.vault.get(name),
    set: (value: unknown) => bridge.vault.set(name, value),
  });

  const account = createAccountService({
    backend,
    vault: vaultEntry('kiv-account'),
    // Whoever has just signed in or out has done so, whether or not the pages can be told.
    publish: ({ state }) =>
      logged('[Tessaline] 账号状态没记上：', async () => {
        const stored = await accountStatusItem.getValue();
        if (stored?.state !== state) await accountStatusItem.setValue({ state });
      }),
    deletion: accountDeletion,
    now,
    hasAccounts: hasAccounts(backend),
  });
  const owners = createScopeChanges({
    backend: scopeIndexedDb(bridge.scope, PERSONAL_DATABASES),
    account,
    isSessionLocked: () => bridge.vault.isLocked('kiv-account'),
    now,
    hasAccounts: hasAccounts(backend),
    canAsk: !bridge.noAccount,
    handOver: statistics?.handOver,
    hasUnsent: () => sync.engine.hasUnsent({ evenPaused: true }),
  });
  const sync = createAccountSync({
    account,
    owners,
    backend,
    records,
    reader: bridge.reader,
    meta: vaultEntry('kiv-sync'),
    now,
    timers: deps.timers,
  });

  const keepAlive = () => logged('[Tessaline] 账号会话保活出错：', account.keepAlive);

  const applyPolicy = () =>
    logged('[Tessaline] 订阅上限没取到：', async () => {
      const token = await account.accessToken();
      if (token) await applyReaderPolicy(backend, token, bridge.reader.setPolicy);
    });

  void owners.sweep(false);
  void keepAlive().then(applyPolicy);
  startPeriodicTasks({
    'account-keepalive': { minutes: 30, run: () => keepAlive().then(() => owners.sweep(true)) },
    sync: { minutes: COMPARED_EVERY_MINUTES, run: sync.run },
  });
  browser.runtime.onStartup.addListener(() => {
    void keepAlive();
    void sync.run();
  });
  browser.storage.local.onChanged.addListener(sync.hearChanges);

  async function afterSignIn(pending: Promise<AccountResult>): Promise<AccountResult> {
    const result = await pending;
    if (!result.ok || result.view.state !== 'signed-in') return result;
    await statistics?.signedIn();
    try {
      await owners.afterSignIn();
    } catch (error) {
      console.warn('[Tessaline] 登录后没打开这个账号的记录：', error);
      // Signed in all the same, the learner would save what the next start discards.
      const { view } = await account.signOut();
      return { ok: false, message: accountErrorText(error), view };
    }
    void applyPolicy();
    void sync.run();
    return result;
  }

  const leaving = { account, sync: sync.engine, scopes: owners.scopes, lock: owners.lock };
  const deleteAccount = createDeleteAccountFlow({ ...leaving, deletion: accountDeletion });
  void deleteAccount.finish();
  const answers: Answers = {
    ...accountAnswers(account, {
      afterSignIn,
      signOut: createSignOutFlow({
        ...leaving,
        // The run under way may have begun before the last change.
        lastUpload: () => Promise.all([sync.run().then(sync.run), statistics?.signingOut()]),
      }),
      deleteAccount: deleteAccount.start,
    }),
    ...sync.answers,
    ...answersTo(hostRequests, {
      async accessToken() {
        const token = await account.accessToken().catch(() => null);
        return token ? { token } : { error: 'signed-out' };
      },
      /** A larger plan counts at once: the reader asks before it refuses a subscription. */
      async applyPolicy() {
        await applyPolicy();
        return true;
      },
    }),
  };
  return { account, owners, answers };
}
