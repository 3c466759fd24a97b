import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServices, type Services } from '../../../fixtures/services';
import type { AccountRecord } from './accountRecord';
import { type AccountDeps, createAccountService } from './accountService';

let services: Services;
beforeAll(async () => {
  services = await createServices();
  for (const name of ['anna', 'ben']) {
    services.users.add({ email: `${name}@example.com`, password: 'password' });
  }
});
afterAll(() => services.close());

function createAccount(about: Partial<AccountDeps> = {}) {
  let record: AccountRecord | null = null;
  return createAccountService({
    backend: { url: services.url, anonKey: services.deployment.backendAnonKey ?? '', fetch },
    vault: {
      get: async () => record,
      async set(next) {
        record = next;
      },
    },
    publish: async () => {},
    now: Date.now,
    oauthStore: { save: async () => {}, take: async () => undefined, remove: async () => {} },
    ...about,
  });
}

test.each([
  { title: 'out', leave: 'signOut', email: null },
  { title: 'in as someone else', leave: 'signIn', email: 'ben@example.com' },
] as const)('signing $title while the session is renewed stays', async ({ leave, email }) => {
  const account = createAccount();
  await account.signIn('anna@example.com', 'password');
  services.faults.add({ on: /refresh_token/, waitMs: 50 });
  const renewal = account.recheck();
  await expect.poll(() => services.requests.at(-1)?.address).toContain('refresh_token');
  await (leave === 'signOut' ? account.signOut() : account.signIn('ben@example.com', 'password'));
  await renewal;
  expect(await account.view()).toMatchObject({ email });
});
