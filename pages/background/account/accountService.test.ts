/*
 * Runs the account service against the fixture services and checks how sessions are renewed,
 * refused and replaced. The accounts made here share one set of services and one clock offset, but
 * each has a record of its own, so two of them act like two devices. Nothing is reset between
 * tests: clock shifts add up, and users have to keep the password they started with.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { createServices, type Services } from '../../../fixtures/services';
import type { AccountRecord } from './accountRecord';
import { type AccountDeps, createAccountService } from './accountService';

let services: Services;
let offsetMs = 0;
/**
 * Moves the time for accounts that exist already, since their `now` reads the offset at each call.
 */
const later = (ms: number) => {
  offsetMs += ms;
};
beforeAll(async () => {
  services = await createServices();
  for (const name of ['anna', 'ben']) {
    services.users.add({ email: `${name}@example.com`, password: 'password' });
  }
});
afterAll(() => services.close());

/**
 * The overrides are spread last, so a test can replace any dependency.
 */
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
    now: () => Date.now() + offsetMs,
    oauthStore: { save: async () => {}, take: async () => undefined, remove: async () => {} },
    ...about,
  });
}

test('a client key that is no longer good signs nobody out', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const account = createAccount();
  await account.signIn('anna@example.com', 'password');
  const refuse = (status: number, body: object) =>
    services.faults.add({ on: /refresh_token/, answer: { status, body } });
  // This refusal is about the client key and has no `error_code`, so it must not end the session.
  // The second one names the session and must.
  refuse(401, { message: 'Invalid API key', hint: 'Double check your API key.' });
  expect(await account.recheck()).toEqual({ state: 'signed-in' });
  later(60_000);
  refuse(400, { code: 400, error_code: 'session_expired', msg: 'Invalid Refresh Token' });
  expect(await account.recheck()).toEqual({ state: 'expired' });
});

test('a session that was ended from elsewhere is noticed with the next question', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const [account, other] = [createAccount(), createAccount()];
  await account.signIn('anna@example.com', 'password');
  await other.signIn('anna@example.com', 'password');
  await other.setPassword('another password');
  // Puts the first password back, which later tests sign in with.
  await other.setPassword('password');
  expect(await account.setPassword('a third password')).toMatchObject({
    message: '登录已失效，请重新登录',
    view: { state: 'expired', isRevoked: true },
  });
});

test('a clock that was set back keeps no session from being renewed', async () => {
  const account = createAccount();
  await account.signIn('anna@example.com', 'password');
  const renewals = () =>
    services.requests.filter(({ address }) => address.includes('refresh_token')).length;
  // Earlier tests have left renewals in the shared request list, so only the difference counts.
  const before = renewals();
  await account.recheck();
  later(-86_400_000);
  await account.recheck();
  // One renewal comes from each recheck, including the one after the clock went back a day.
  expect(renewals() - before).toBe(2);
});

test('a token that a server refuses is renewed once for all who ask with it', async () => {
  const account = createAccount();
  await account.signIn('anna@example.com', 'password');
  // Tokens of one second are the same.
  services.clock.offsetMs += 1000;
  const token = (await account.accessToken()) ?? '';
  // Both ask at once with the same refused token and must share one renewal; asking with it again
  // afterwards must give that same new token.
  const [one, other] = await Promise.all([1, 2].map(() => account.accessToken(token)));
  expect(one).not.toBe(token);
  expect([other, await account.accessToken(token)]).toEqual([one, one]);
  // The service would give another one each time, to no avail.
  expect(await account.accessToken(one ?? '')).toBe(one);
});

test.each([
  { title: 'out', leave: 'signOut', email: null },
  { title: 'in as someone else', leave: 'signIn', email: 'ben@example.com' },
] as const)('signing $title while the session is renewed stays', async ({ leave, email }) => {
  const account = createAccount();
  await account.signIn('anna@example.com', 'password');
  // Holds the reply back for 50 ms, so that the account changes while the renewal is under way.
  services.faults.add({ on: /refresh_token/, waitMs: 50 });
  const renewal = account.recheck();
  // Waits until the renewal has really been sent; otherwise the change could come first and the
  // test would prove nothing.
  await expect.poll(() => services.requests.at(-1)?.address).toContain('refresh_token');
  await (leave === 'signOut' ? account.signOut() : account.signIn('ben@example.com', 'password'));
  // The late reply has to arrive before the view is read, to show that it didn't bring anna back.
  await renewal;
  expect(await account.view()).toMatchObject({ email });
});
