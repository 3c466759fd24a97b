// The account, whose data is open, and the sync: built here, and driven by the page's events.
import { accountStatusItem, syncStatusItem } from '../../src/account/accountState';
import type { HostedBackend } from '../../src/account/backend';
import { scopeIndexedDb } from '../../src/account/scopedDatabases';
import type { Bridge } from '../../src/bridge/channels';
import type { StudyRecords } from '../../src/studyRecords';
import { accountRequests } from './account/accountRequests';
import {
  type AccountResult,
  type AccountService,
  createAccountService,
} from './account/accountService';
import { createDeleteAccountFlow, createSignOutFlow } from './account/leaveFlows';
import { createScopeChanges } from './account/scopeChanges';
import { logged } from './logged';
import type { RequestTable } from './routeMessages';
import { useNewerSettings } from './sync/kinds/settings';
import { createLineSyncSwitch } from './sync/lineSync';
import { createLocalSyncSource } from './sync/localSource';
import { createReaderSyncSource } from './sync/readerSource';
import { createSyncApi, SyncHttpError } from './sync/syncApi';
import { createSyncEngine } from './sync/syncEngine';
import { syncRequests } from './sync/syncRequests';
import { createSyncRunner, type Timers } from './sync/syncRunner';
import { createSyncTriggers } from './sync/syncTriggers';

export interface AccountsDeps {
  readonly bridge: Pick<Bridge, 'vault' | 'scope' | 'reader'>;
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
  // Binds one name in the vault to a `get` and `set` pair, so the account and the sync each work
  // on their own entry.
  const vaultEntry = (name: string) => ({
    get: () => bridge.vault.get(name),
    set: (value: unknown) => bridge.vault.set(name, value),
  });

  const account = createAccountService({
    backend,
    vault: vaultEntry('kiv-account'),
    // Keeps just the state of what it is given, and writes it only if it differs from the stored
    // one. Publishing the same state twice causes one write.
    async publish({ state }) {
      const stored = await accountStatusItem.getValue();
      if (stored?.state !== state) await accountStatusItem.setValue({ state });
    },
    now,
  });
  // Built after the account, which it needs, and before the sync engine, which takes three of its
  // functions. The order of these three can't change.
  const owners = createScopeChanges({ backend: scopeIndexedDb(bridge.scope), account, now });
  const { lock, scopes } = owners;

  const api = createSyncApi(backend);
  const sync = createSyncEngine({
    auth: account,
    local: createReaderSyncSource(createLocalSyncSource({ records, now }), bridge.reader),
    api,
    meta: vaultEntry('kiv-sync'),
    publish: (status) => syncStatusItem.setValue(status),
    now,
    owner: owners.isOwner,
    forceAsk: owners.hasUnclaimed,
    ownScope: owners.isOwn,
  });
  // `runSync` is a function declaration, so it can be named before it appears. It reads
  // `lineSync`, which is set further down, but only after its first await, when this function has
  // already got there.
  const runner = createSyncRunner(runSync, deps.timers);
  const lineSync = createLineSyncSwitch({
    sync,
    run: runner.now,
    current: account.current,
    api,
    now,
  });

  // One run of the sync, as the runner calls it. It waits for the lock, checks the owner,
  // refreshes the flags of the line sync and then lets the engine work.
  async function runSync() {
    await lock.idle();
    // Asked after the wait, because whatever held the lock may have opened another owner's data.
    // If the owner doesn't match, the run ends quietly, with no error.
    if (!(await owners.isOwner())) return;
    await lineSync.refreshFlags();
    try {
      const { state } = await sync.run();
      if (state === 'ok') await logged('[Tessaline] 待认领的记录没认给账号：', owners.claimEmpty);
    } catch (error) {
      // A token can end before its time, also when a clock was wrong.
      if (error instanceof SyncHttpError && error.status === 401) await account.recheck();
      // Thrown again after the recheck, so that the runner still learns that the run failed.
      throw error;
    }
  }

  // Wraps a sign-in that is under way. `owners` gets every result, also a failed one, before the
  // caller does. The sync then starts only for somebody who is really signed in, and isn't
  // awaited, so the answer doesn't wait for the upload.
  async function afterSignIn(pending: Promise<AccountResult>): Promise<AccountResult> {
    const result = await pending;
    await owners.afterSignIn(result);
    if (result.ok && result.view.state === 'signed-in') void runner.now();
    return result;
  }

  const keepAlive = () => logged('[Tessaline] 账号会话保活出错：', account.keepAlive);
  // The keys are the names of the alarms: the loop below creates them by these, and the listener
  // finds `run` by them. Another alarm needs just an entry here.
  const alarms: Readonly<
    Record<string, { readonly minutes: number; readonly run: () => unknown }>
  > = {
    'account-keepalive': { minutes: 30, run: () => keepAlive().then(() => owners.sweep(true)) },
    sync: { minutes: 5, run: runner.now },
  };

  void owners.sweep(false);
  void keepAlive();
  void lock.idle().then(() => logged('[Tessaline] 新版本的设置没接上：', useNewerSettings));
  for (const [name, { minutes }] of Object.entries(alarms)) {
    // Creating an alarm under a name that exists replaces it and starts its period anew. A
    // background that starts every 20 minutes would so push the 30-minute alarm away each time. An
    // existing alarm therefore stays, with the period it was created with.
    void logged(`[Tessaline] 定时器 ${name} 没建上：`, async () => {
      if (await browser.alarms.get(name)) return;
      await browser.alarms.create(name, { periodInMinutes: minutes });
    });
  }
  // Added in the same turn in which this function is called: a background that is woken by an
  // event misses it if the listener comes after an await. Names that aren't in the table are
  // ignored.
  browser.alarms.onAlarm.addListener(({ name }) => alarms[name]?.run());
  browser.runtime.onStartup.addListener(() => {
    void keepAlive();
    void runner.now();
  });
  browser.storage.local.onChanged.addListener(
    createSyncTriggers({ sync, runner, lineSync, isQuiet: lock.quiet, now }),
  );

  const leaving = { account, sync, scopes, lock };
  const requests: RequestTable = {
    ...accountRequests(account, {
      afterSignIn,
      signOut: createSignOutFlow({
        ...leaving,
        // The run under way may have begun before the last change.
        lastUpload: () => runner.now().then(runner.now),
      }),
      deleteAccount: createDeleteAccountFlow(leaving),
    }),
    ...syncRequests({
      run: runner.now,
      lineSync,
      // One choice can answer two questions. Unclaimed data comes first, and the engine gets the
      // choice only when `settleUnclaimed` says that there was nothing for it to settle.
      async decide(choice) {
        if (!(await owners.settleUnclaimed(choice === 'merge'))) await sync.decide(choice);
      },
      isLegacyLive: scopes.isLegacyLive,
      account,
      api,
    }),
  };
  return { account, requests };
}
