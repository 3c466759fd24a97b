// The sync remembers a hash of every item that this machine and the account both hold. What differs
// from it here is sent; what the server refuses, because it has something newer, is settled by time;
// what is new in the account is taken in. The memory changes last. So a run can break off anywhere:
// the next one finds the same differences again, and nothing looks deleted that nobody deleted.
import { syncStatusItem } from '../../../src/account/accountStatus';
import type { HostedBackend } from '../../../src/account/secondServer';
import type { Bridge } from '../../../src/bridge/channels';
import type { KvChange } from '../../../src/storage/kvChange';
import type { StudyRecords } from '../../../src/studyRecords';
import type { AccountService, ScopeChanges } from '../account';
import { logged } from '../logged';
import type { Answers } from '../routeMessages';
import { useNewerSettings } from './kinds/syncedSettings';
import { createLocalSyncSource } from './localSource';
import { createReaderSyncSource } from './readerSource';
import { createLineSyncSwitch } from './savedLinesSwitch';
import { syncAnswers } from './syncAnswers';
import { createSyncApi, SyncHttpError } from './syncApi';
import { createSyncEngine, isExchanged, type SyncEngine } from './syncEngine';
import type { SyncMeta } from './syncMeta';
import { createSyncTriggers } from './whatIsSyncedSoon';
import { createSyncRunner, type Timers } from './whenToSync';

export interface AccountSync {
  readonly engine: SyncEngine;
  readonly answers: Answers;
  /** Syncs at once. Never fails: the pages see how it went. */
  run(): Promise<void>;
  /** Hears what changes in the local storage area. */
  hearChanges(changes: KvChange['changes']): void;
}

/** Keeps the open data and the account's the same. */
export function createAccountSync(deps: {
  readonly account: AccountService;
  readonly owners: ScopeChanges;
  readonly backend: HostedBackend;
  readonly records: StudyRecords;
  readonly reader: Bridge['reader'];
  readonly meta: {
    get(): Promise<unknown>;
    set(meta: SyncMeta | null): Promise<void>;
  };
  readonly now: () => number;
  readonly timers: Timers | undefined;
}): AccountSync {
  const { account, owners, now } = deps;
  const { lock, scopes } = owners;
  const api = createSyncApi(deps.backend);
  const local = createLocalSyncSource({ records: deps.records, now });
  const engine = createSyncEngine({
    auth: account,
    local: createReaderSyncSource(local, deps.reader),
    api,
    meta: deps.meta,
    publish: (status) => syncStatusItem.setValue(status),
    now,
    owner: owners.isOwner,
    forceAsk: owners.hasUnclaimed,
    ownScope: owners.isOwn,
    version: browser.runtime.getManifest().version,
  });
  const runner = createSyncRunner(syncOnce, deps.timers);
  const lineSync = createLineSyncSwitch({
    sync: engine,
    run: runner.now,
    current: account.current,
    api,
    now,
  });

  async function syncOnce() {
    await lock.idle();
    if (!(await owners.isOwner())) return;
    await lineSync.refreshFlags();
    try {
      const status = await engine.run();
      const isWaiting = status.state === 'paused' || status.state === 'needs-merge';
      if (isWaiting || isExchanged(status)) await lineSync.clearLeftovers();
      if (!isExchanged(status)) return;
      await logged('[Tessaline] 待认领的记录没认给账号：', owners.claimEmpty);
    } catch (error) {
      // A token can end before its time, also when a clock was wrong.
      if (error instanceof SyncHttpError && error.status === 401) await account.recheck();
      throw error;
    }
  }

  void lock.idle().then(() => logged('[Tessaline] 新版本的设置没接上：', useNewerSettings));

  return {
    engine,
    run: runner.now,
    hearChanges: createSyncTriggers({ sync: engine, runner, lineSync }),
    answers: syncAnswers({
      run: runner.now,
      lineSync,
      async decide(choice) {
        if (!(await owners.settleUnclaimed(choice === 'merge'))) await engine.decide(choice);
      },
      isLegacyLive: scopes.isLegacyLive,
      account,
      api,
    }),
  };
}
