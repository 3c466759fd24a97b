/*
 * Answers the pages' requests about the sync and the account's export. Requests that set work
 * going share one path: they wait for it within a limit and then report the state as it stands, so
 * the answer may describe a sync still under way. Malformed arguments get BAD_REQUEST before any
 * work starts.
 */
import { accountPrefsItem, isLinesSyncOn, syncStatusItem } from '../../../src/account/accountState';
import { uiLang } from '../../../src/i18n';
import type { AccountService } from '../account';
import { answerInTime } from '../answerInTime';
import { BAD_REQUEST, forPages, type RequestTable } from '../routeMessages';
import { buildAccountExport, EXPORT_KINDS } from './accountExport';
import type { LineSyncSwitch } from './lineSync';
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

export function syncRequests(deps: SyncRequestDeps): RequestTable {
  const { run, lineSync, decide, isLegacyLive, account, api } = deps;

  async function status() {
    // A failing legacy check counts as false, whereas a failure of either stored item fails the
    // whole request.
    const [stored, prefs, legacy] = await Promise.all([
      syncStatusItem.getValue(),
      accountPrefsItem.getValue(),
      isLegacyLive().catch(() => false),
    ]);
    // The order matters: stored members replace the two defaults, while `lines` and `legacy` come
    // last and so win over stored ones. With nothing stored, the state is 'off'.
    return { state: 'off', lastSyncedAt: null, ...stored, lines: isLinesSyncOn(prefs), legacy };
  }

  async function statusAfter(work: Promise<void>) {
    await answerInTime(work, () => undefined, ANSWER_AFTER_MS);
    return status();
  }

  return forPages({
    SYNC_STATUS: status,
    SYNC_NOW: () => statusAfter(run()),
    // The run starts only once the choice has been carried out; if that fails, there is no run.
    SYNC_DECIDE: ({ choice }) =>
      choice === 'merge' || choice === 'paused'
        ? statusAfter(decide(choice).then(run))
        : BAD_REQUEST,
    SYNC_LINES: ({ on }) =>
      typeof on === 'boolean' ? statusAfter(lineSync.setLines(on)) : BAD_REQUEST,
    async ACCOUNT_EXPORT() {
      const user = await account.current();
      if (!user) return { error: '请先登录' };
      const rows = await api.pull(user.token, null, EXPORT_KINDS);
      const { email } = await account.view();
      return buildAccountExport(rows, email, new Date(), uiLang());
    },
  });
}
