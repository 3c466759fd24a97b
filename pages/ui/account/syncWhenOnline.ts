import { ONLINE_MS } from '../kit';
import type { AccountStore } from './accountStore';

/** Until the next sync by itself, the learner would go on here at places that are old by now. */
export function syncWhenOnline(account: Pick<AccountStore, 'syncNow'>): void {
  window.addEventListener('online', () =>
    setTimeout(() => {
      account.syncNow().catch((error) => console.warn('[Tessaline] 联网后没能同步：', error));
    }, ONLINE_MS),
  );
}
