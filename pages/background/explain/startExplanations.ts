/*
 * Ties the notes client to the account, the cache and the requests of pages. The account status
 * decides whether there is an owner at all, and the same status triggers emptying the cache. A
 * request goes through the client first and then through translation.
 */
import { accountStatusItem, isSignedIn } from '../../../src/account/accountStatus';
import { hasAccounts } from '../../../src/account/secondServer';
import { sha256 } from '../../../src/bytes/sha256';
import { deployment } from '../../../src/settings/serversAndAddresses';
import { loadSettings } from '../../../src/settings/settingsStore';
import { explainRequests } from '../../../src/text/requests';
import type { TokenSource } from '../askWithToken';
import { type Answers, answersTo } from '../routeMessages';
import { openExplainCache } from './explainCache';
import { createExplainNotes } from './explainNotes';
import { notesFor, type TranslateBatch } from './languageOfNotes';

/** Notes go with whoever is signed in: after that none stay on the machine. */
export function startExplanations(deps: {
  readonly userId: () => Promise<string | null>;
  readonly token: TokenSource;
  readonly translateBatch: TranslateBatch;
}): Answers {
  const notes = createExplainNotes({
    apiUrl: deployment.apiUrl,
    fetch: (...request) => fetch(...request),
    async owner() {
      if (!isSignedIn(await accountStatusItem.getValue())) return null;
      const userId = await deps.userId();
      // The cache and the keys of running requests get this hash, not the user id itself.
      return userId && sha256(userId);
    },
    token: deps.token,
    cache: openExplainCache(),
  });

  const clear = () =>
    notes.clear().catch((error: unknown) => {
      console.warn('[Tessaline] 清空讲解缓存出错：', error);
    });
  accountStatusItem.watch((status) => {
    if (!isSignedIn(status)) void clear();
  });
  // The watcher above reports only changes that happen while this runs. Reading the status once at
  // the start also clears notes left from a sign-out that it did not see.
  accountStatusItem.getValue().then(
    (status) => (isSignedIn(status) ? undefined : clear()),
    (error: unknown) => {
      console.warn('[Tessaline] 启动时读账号状态出错，没有检查要不要清空讲解缓存：', error);
    },
  );
  // Only people with an account get any. Without accounts, a way to them leads nowhere.
  const need: typeof notes.need = hasAccounts()
    ? notes.need
    : async () => ({ notes: {}, state: 'ok' });
  return answersTo(explainRequests, {
    // The language is read anew for each request, so a changed setting counts from the next one
    // on.
    async notesOn({ ids }) {
      const reply = await need(ids);
      const { nativeLang } = await loadSettings();
      return notesFor(nativeLang, reply, deps.translateBatch);
    },
  });
}
