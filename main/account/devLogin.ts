import { isRecord } from '../../src/outsideData/checks';
import type { SecureStore } from './secureStore';

const ACCOUNT = 'kiv-account';

const PLACEHOLDER = {
  email: 'developer@localhost',
  session: {
    access_token: 'development',
    refresh_token: 'development',
    // Far enough away that nothing tries to refresh it.
    expires_at: Date.UTC(2100, 0) / 1000,
    user: { id: '00000000-0000-4000-8000-000000000000', email: 'developer@localhost' },
  },
};

/** The account that development starts without a sign-in run under. */
export const DEV_USER = {
  id: PLACEHOLDER.session.user.id,
  email: PLACEHOLDER.email,
  token: PLACEHOLDER.session.access_token,
};

/** A vault whose account lives in memory until the next start. The stored one is never touched. */
export function withDevLogin(store: SecureStore, now: () => number = Date.now): SecureStore {
  let account: unknown = PLACEHOLDER;
  return {
    async get(name) {
      if (name !== ACCOUNT) return store.get(name);
      return isRecord(account) ? { ...account, confirmedAt: now() } : null;
    },
    async set(name, value) {
      if (name !== ACCOUNT) return store.set(name, value);
      account = value;
    },
    isLocked: async (name) => name !== ACCOUNT && store.isLocked(name),
  };
}
