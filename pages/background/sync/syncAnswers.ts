/*
 * Answers the extension pages' requests about syncing and builds the export of an account.
 * Requests that start work go through one path: the work is awaited for a limited time, then the
 * status is read afresh from storage, so the answer may still say that a sync is running. The
 * export reads its rows from the server and not from this machine.
 */
import {
  accountPrefsItem,
  isLinesSyncOn,
  syncStatusItem,
} from '../../../src/account/accountStatus';
import { syncRequests } from '../../../src/account/requests';
import { fromPages } from '../../../src/background/request';
import { uiLang } from '../../../src/i18n';
import type { AccountService } from '../account';
import { answerInTime } from '../answerInTime';
import { type Answers, answersTo } from '../routeMessages';
import { buildAccountExport, EXPORT_KINDS } from './accountExport';
import type { LineSyncSwitch } from './savedLinesSwitch';
import type { SyncApi } from './syncApi';
import type { SyncDecision } from './syncMeta';

/** A first sync can take minutes. It goes on by itself, and the pages see how it gets on. */
const ANSWER_AFTER_MS = 20_000;

interface SyncRequestDeps {
  readonly run: () => Promise<void>;
  readonly lineSync: LineSyncSwitch;
  /** Carries out the answer to the question of the first sync. */
  readonly decide: (choice: SyncDecision) => Promise<void>;
  readonly isLegacyLive: () => Promise<boolean>;
  readonly account: AccountService;
  readonly api: SyncApi;
}

/** Only the browser extension asks. */
const exportRequests = { accountData: fromPages('ACCOUNT_EXPORT') };

export function syncAnswers(deps: SyncRequestDeps): Answers {
  const { run, lineSync, decide, isLegacyLive, account, api } = deps;

  // Stored fields override the defaults, so a machine that never synced answers `off` with a null
  // time. A failed legacy check counts as false, while a failed storage read fails the answer.
  async function status() {
    const [stored, prefs, legacy] = await Promise.all([
      syncStatusItem.getValue(),
      accountPrefsItem.getValue(),
      isLegacyLive().catch(() => false),
    ]);
    return { state: 'off', lastSyncedAt: null, ...stored, lines: isLinesSyncOn(prefs), legacy };
  }

  async function statusAfter(work: Promise<void>) {
    await answerInTime(work, () => undefined, ANSWER_AFTER_MS);
    return status();
  }

  return {
    ...answersTo(syncRequests, {
      status,
      now: () => statusAfter(run()),
      // The run waits for the choice to be stored, since it reads the decision when it starts. If
      // storing fails, nothing runs.
      decide: ({ choice }) => statusAfter(decide(choice).then(run)),
      setLines: ({ on }) => statusAfter(lineSync.setLines(on)),
    }),
    ...answersTo(exportRequests, {
      async accountData() {
        const user = await account.current();
        if (!user) return { error: '请先登录' };
        // With null as the time the pull begins at the oldest row, and deleted items come along,
        // marked as such.
        const rows = await api.pull(user.token, null, EXPORT_KINDS);
        const { email } = await account.view();
        return buildAccountExport(rows, email, new Date(), uiLang());
      },
    }),
  };
}
