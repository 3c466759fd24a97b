// The account, whose data is open, and the sync: built here, and driven by the page's events.
import {
  type AccountPrefs,
  accountPrefsItem,
  accountStatusItem,
  settingsChangedAtItem,
  syncStatusItem,
} from '../../src/account/accountState';
import type { HostedBackend } from '../../src/account/backend';
import { scopeIndexedDb } from '../../src/account/scopedDatabases';
import type { Bridge } from '../../src/bridge/channels';
import { storageItem } from '../../src/platform/browser/storageItem';
import { LINES_KEY } from '../../src/saved';
import { REPORTS_KEY, recentKey, type StudyRecords, seenKey } from '../../src/studyRecords';
import { accountRequests } from './account/accountRequests';
import {
  type AccountResult,
  type AccountService,
  createAccountService,
} from './account/accountService';
import { createDeleteAccountFlow, createSignOutFlow } from './account/leaveFlows';
import { createScopeLock } from './account/scopeLock';
import { createScopeManager } from './account/scopeManager';
import type { RequestTable } from './routeMessages';
import { useNewerSettings } from './sync/kinds/settings';
import { createLineSyncSwitch } from './sync/lineSync';
import { createLocalSyncSource } from './sync/localSource';
import { createSyncApi, SyncHttpError } from './sync/syncApi';
import { createSyncEngine } from './sync/syncEngine';
import type { SyncDecision } from './sync/syncMeta';
import { syncRequests } from './sync/syncRequests';
import { createSyncRunner, type Timers } from './sync/syncRunner';

const DAY_MS = 86_400_000;
/** While an episode plays, its position changes all the time. */
const POSITION_DELAY_MS = 60_000;

const sweptAtItem = storageItem<number>('local:scopeSweptAt', { fallback: 0 });

/** Runs a step whose failure must not stop the others. */
async function logged(text: string, run: () => Promise<unknown>) {
  try {
    await run();
  } catch (error) {
    console.warn(text, error);
  }
}

export interface AccountsDeps {
  readonly bridge: Pick<Bridge, 'vault' | 'scope'>;
  readonly backend: HostedBackend;
  readonly records: StudyRecords;
  readonly now?: () => number;
  readonly timers?: Timers;
}

/** Starts the services. The others ask the account for its user and tokens. */
export function startAccounts(deps: AccountsDeps): {
  readonly account: AccountService;
  readonly requests: RequestTable;
} {
  const { bridge, backend, records, now = Date.now } = deps;
  const vaultEntry = (name: string) => ({
    get: () => bridge.vault.get(name),
    set: (value: unknown) => bridge.vault.set(name, value),
  });

  const account = createAccountService({
    backend,
    vault: vaultEntry('kiv-account'),
    async publish({ state }) {
      const stored = await accountStatusItem.getValue();
      if (stored?.state !== state) await accountStatusItem.setValue({ state });
    },
    now,
  });

  const scopeBackend = scopeIndexedDb(bridge.scope);
  const scopes = createScopeManager({ backend: scopeBackend, now });
  const lock = createScopeLock(
    () =>
      logged('[Tessaline] 本机记录的账号归属没对上：', async () => {
        await scopes.boot(await account.userId());
        await scopeBackend.sweepIdb();
      }),
    now,
  );

  async function isOwnScope() {
    const [live, userId] = await Promise.all([scopeBackend.live(), account.userId()]);
    return live !== null && live === userId;
  }
  async function isOwner() {
    if (lock.held()) return false;
    try {
      return (await scopes.isLegacyLive()) || (await isOwnScope());
    } catch {
      return false; // the application is about to restart with other data
    }
  }

  const api = createSyncApi(backend);
  const sync = createSyncEngine({
    auth: account,
    local: createLocalSyncSource({ records, now }),
    api,
    meta: vaultEntry('kiv-sync'),
    publish: (status) => syncStatusItem.setValue(status),
    now,
    owner: isOwner,
    forceAsk: async () => (await scopes.isLegacyLive()) && scopeBackend.hasPersonalData(),
    ownScope: isOwnScope,
  });
  const runner = createSyncRunner(runSync, deps.timers);
  const lineSync = createLineSyncSwitch({
    sync,
    run: runner.now,
    current: account.current,
    api,
    now,
  });

  async function runSync() {
    await lock.idle();
    if (!(await isOwner())) return;
    await lineSync.refreshFlags();
    try {
      const { state } = await sync.run();
      if (state === 'ok') await logged('[Tessaline] 待认领的记录没认给账号：', claimEmptyLegacy);
    } catch (error) {
      // A token can end before its time, also when a clock was wrong.
      if (error instanceof SyncHttpError && error.status === 401) await account.recheck();
      throw error;
    }
  }

  const acceptLegacy = (userId: string) => lock.run(() => scopes.legacyAccepted(userId));

  async function claimEmptyLegacy() {
    const userId = await account.userId();
    if (!userId || !(await scopes.isLegacyLive())) return;
    if (!(await scopeBackend.hasPersonalData())) await acceptLegacy(userId);
  }

  async function decide(choice: SyncDecision) {
    const userId = await account.userId();
    if (!userId || !(await scopes.isLegacyLive())) return sync.decide(choice);
    if (choice === 'merge') return acceptLegacy(userId);
    return lock.run(() => scopes.legacyDeclined(userId));
  }

  async function afterSignIn(pending: Promise<AccountResult>): Promise<AccountResult> {
    const result = await pending;
    if (!result.ok || result.view.state !== 'signed-in') return result;
    await lock.idle();
    const userId = await account.userId();
    if (userId) {
      await logged('[Tessaline] 登录后没打开这个账号的记录：', () =>
        lock.run(() => scopes.signIn(userId)),
      );
    }
    void runner.now();
    return result;
  }

  const keepAlive = () => logged('[Tessaline] 账号会话保活出错：', account.keepAlive);

  /** `daily`: at most once a day. */
  const sweepScopes = (daily: boolean) =>
    logged('[Tessaline] 清理退出超过 30 天的本机记录出错：', async () => {
      await lock.idle();
      const sinceLast = now() - (await sweptAtItem.getValue());
      if (daily && sinceLast >= 0 && sinceLast < DAY_MS) return;
      await lock.serial(scopes.sweep);
      if (daily) await sweptAtItem.setValue(now());
    });

  function hearChanges(
    changes: Readonly<Record<string, { oldValue?: unknown; newValue?: unknown }>>,
  ) {
    const keys = Object.keys(changes);
    const hasOneOf = (...wanted: string[]) => wanted.some((key) => keys.includes(key));
    const isPosition = (key: string) =>
      key.startsWith(seenKey('')) || key.startsWith(recentKey(''));

    if (hasOneOf('settings')) {
      sync.noteChange();
      const stamped = lock.quiet() ? Promise.resolve() : settingsChangedAtItem.setValue(now());
      void stamped.catch(() => undefined).then(() => runner.request());
      return;
    }
    if (hasOneOf('saved', REPORTS_KEY, LINES_KEY, 'readerSyncTick')) {
      sync.noteChange();
      runner.request();
    } else if (keys.some(isPosition)) {
      sync.noteChange();
      runner.request(POSITION_DELAY_MS);
    }
    if (hasOneOf('flows')) sync.noteChange();
    const prefs = changes[accountPrefsItem.key];
    if (prefs) {
      const [before, after] = [prefs.oldValue, prefs.newValue].map(
        (value) => (value ?? accountPrefsItem.fallback) as AccountPrefs,
      ) as [AccountPrefs, AccountPrefs];
      void logged('[Tessaline] 开关变了以后没处理完：', () => lineSync.prefsChanged(before, after));
    }
  }

  void lock.idle().then(() => logged('[Tessaline] 新版本的设置没接上：', useNewerSettings));
  void sweepScopes(false);
  void keepAlive();
  const alarms: Record<string, { readonly minutes: number; readonly run: () => unknown }> = {
    'account-keepalive': { minutes: 30, run: () => keepAlive().then(() => sweepScopes(true)) },
    sync: { minutes: 5, run: runner.now },
  };
  for (const [name, { minutes }] of Object.entries(alarms)) {
    void logged(`[Tessaline] 定时器 ${name} 没建上：`, async () => {
      if (!(await browser.alarms.get(name))) {
        await browser.alarms.create(name, { periodInMinutes: minutes });
      }
    });
  }
  browser.alarms.onAlarm.addListener(({ name }) => alarms[name]?.run());
  browser.runtime.onStartup.addListener(() => {
    void keepAlive();
    void runner.now();
  });
  browser.storage.local.onChanged.addListener(hearChanges);

  const signOutDeps = { account, sync, scopes, lock };
  const requests: RequestTable = {
    ...accountRequests(account, {
      afterSignIn,
      signOut: createSignOutFlow({ ...signOutDeps, lastUpload: runner.now }),
      deleteAccount: createDeleteAccountFlow(signOutDeps),
    }),
    ...syncRequests({
      run: runner.now,
      lineSync,
      decide,
      isLegacyLive: scopes.isLegacyLive,
      account,
      api,
    }),
  };
  return { account, requests };
}
