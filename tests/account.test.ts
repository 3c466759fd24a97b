/*
 * Plays one installation of the extension against local services and checks how its account
 * requests answer, from sign-up to deletion. Requests go through one.request(), and code that
 * needs the installation's own browser storage goes through one.run(). The services, their clock,
 * request log and fault list are shared by the tests, while the address and the installation are
 * new for each. A change of account is followed by another one.start() before a test goes on with
 * the new state. Time passes only on the shared clock, which later() moves forward.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { createServices, type Services } from '../fixtures/services';
import { readLastStudyLang } from '../src/settings/lastStudyLang';
import { loadSettings, saveSettings } from '../src/settings/settingsStore';
import { createInstallation, type Installation, shareGlobals } from './support/installation';

const PASSWORD = 'password';
const HOUR_MS = 3_600_000;

let services: Services;
let email: string;
let one: Installation;

beforeAll(async () => {
  services = await createServices({ seed: '1' });
  shareGlobals();
});
afterAll(() => services.close());

// The address is random because the users stay in the shared services from test to test; a fixed
// one would already be taken the second time. The clock offset is handed over as a function, so
// that an installation also sees the time that later() adds after it was made.
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  email = `${crypto.randomUUID()}@example.com`;
  one = createInstallation(
    { url: services.url, anonKey: services.deployment.backendAnonKey ?? '', fetch },
    () => services.clock.offsetMs,
  );
  await one.start();
});
// Faults live in the shared services. One that a test has not used up, such as the rest of times:
// 9, would otherwise hit the next test.
afterEach(() => {
  one.remove();
  services.faults.clear();
});

const signIn = (password = PASSWORD) => one.request('ACCOUNT_SIGN_IN', { email, password });
const status = () => one.request('ACCOUNT_STATUS');
/**
 * Nothing sets the offset back, so a test begins at whatever time the one before it reached.
 * Compare with a value taken within the test, not with an absolute time.
 */
const later = (ms: number) => {
  services.clock.offsetMs += ms;
};

/**
 * Adds the user straight to the services, which skips the mail and its code. The start() after the
 * sign-in puts the installation into the state that the tests build on.
 */
async function installSignedIn() {
  services.users.add({ email, password: PASSWORD });
  await signIn();
  await one.start();
}

test('a new user enters the code from the mail, and later a new password', async () => {
  // A function and not a value, because the last mail is another one by the time the recovery asks
  // for its code.
  const codeOf = () => services.mails.at(-1)?.code;
  expect(await one.request('ACCOUNT_SIGN_UP', { email, password: PASSWORD })).toMatchObject({
    ok: true,
    next: 'verify-signup',
    wait: 60,
  });
  // This follows the sign-up at once, so the wait may have lost up to a second of its 60: 59
  // passes, 58 would not.
  const resent = await one.request('ACCOUNT_RESEND', { email, purpose: 'signup' });
  expect(resent).toMatchObject({ ok: true, wait: expect.toSatisfy((wait) => wait >= 59) });
  // The password is right, but the address is not confirmed yet, so the sign-in has to fail and
  // leave nobody signed in.
  expect(await signIn()).toMatchObject({ ok: false, view: { state: 'signed-out' } });
  const signUp = { email, token: codeOf(), purpose: 'signup' };
  expect(await one.request('ACCOUNT_VERIFY', signUp)).toMatchObject({
    ok: true,
    view: { state: 'signed-in', email },
  });

  // An hour is well past the 60 seconds that the sign-up gave as the wait, so the recovery can
  // have its mail.
  later(HOUR_MS);
  await one.start();
  await one.request('ACCOUNT_SIGN_OUT');
  await one.start();
  await one.request('ACCOUNT_RECOVER', { email });
  const recovery = { email, token: codeOf(), purpose: 'recovery' };
  // A recovery code does not finish the matter as a sign-up code does: the answer names the new
  // password as the next step, and that step must survive the restart below.
  expect(await one.request('ACCOUNT_VERIFY', recovery)).toMatchObject({ next: 'set-password' });
  await one.start();
  await one.request('ACCOUNT_SET_PASSWORD', { password: 'another one' });
  await one.request('ACCOUNT_SIGN_OUT');
  await one.start();
  expect(await signIn()).toMatchObject({ ok: false, message: '邮箱或密码不对' });
  expect(await signIn('another one')).toMatchObject({ ok: true });
});

test('a provider signs in whoever comes back with the right state, once', async () => {
  const start = async () =>
    (await one.request('ACCOUNT_OAUTH_START', { provider: 'google' })) as {
      url: string;
      state: string;
    };
  // Plays the browser's part. The redirect is not followed; its target already carries the state
  // and the code as query parameters. Without a Location header new URL('') throws, and the test
  // ends here.
  const visit = async (url: string) => {
    const { headers } = await fetch(url, { redirect: 'manual' });
    return new URL(headers.get('location') ?? '').searchParams;
  };
  const { url, state } = await start();
  const returned = await visit(url);
  expect(returned.get('state')).toBe(state);
  const code = returned.get('code');
  // Fields in about come last in the spread and so replace the state or code of the first visit.
  const finish = (about: object) => one.request('ACCOUNT_OAUTH_FINISH', { state, code, ...about });
  expect(await finish({ state: 'made up' })).toMatchObject({ ok: false });

  // 600,000 ms are ten minutes. The state is a real one this time, and the message shows that its
  // age is the reason for the refusal.
  const late = await start();
  later(600_000);
  expect(await finish({ state: late.state })).toMatchObject({
    ok: false,
    message: '登录窗口已过期，请重新登录',
  });
  const again = await start();
  const fresh = { state: again.state, code: (await visit(again.url)).get('code') };
  expect(await finish(fresh)).toMatchObject({ ok: true, view: { email: 'google@example.com' } });
  await one.start();
  // The very pair that has just worked is refused the second time, even after a restart.
  expect(await finish(fresh)).toMatchObject({ ok: false });
});

// A negative skew is a clock that runs behind. It is set before the sign-in, so the session is
// received under the wrong clock already.
test.each([-HOUR_MS, HOUR_MS])('a clock that is %i ms ahead costs nothing', async (skewMs) => {
  one.skewMs = skewMs;
  await installSignedIn();
  const renewals = () =>
    services.requests.filter(({ address }) => address.includes('refresh_token')).length;
  // The request log also holds what earlier tests sent, so only the difference counts.
  const before = renewals();
  // Half-hour steps over three hours make six rounds, at 0, 0.5, 1, 1.5, 2 and 2.5 hours. Three
  // renewals at most means one an hour; a client that trusted its skewed clock could renew in all
  // six.
  for (let passed = 0; passed < 3 * HOUR_MS; passed += HOUR_MS / 2) {
    expect(await one.request('SYNC_NOW')).toMatchObject({ state: 'ok' });
    later(HOUR_MS / 2);
  }
  expect(renewals() - before).toBeLessThanOrEqual(3);
});

test('only a refusal ends the session, not a broken connection', async () => {
  await installSignedIn();
  later(HOUR_MS);
  for (const trouble of [
    { cut: 'before' },
    { answer: { status: 503 } },
    { answer: { status: 429 } },
  ] as const) {
    // The fault sits on the token address alone, which is why an hour has to pass first. Nine
    // times leaves room for repeated attempts within one sync, and undo() takes back the rest, so
    // that the next trouble is met by itself.
    const undo = services.faults.add({ on: '/auth/v1/token', times: 9, ...trouble });
    await one.request('SYNC_NOW');
    expect(await status()).toEqual({ state: 'signed-in', email });
    undo();
  }
  // After eight more days the address is still known, but the state is no longer a plain
  // signed-in.
  later(8 * 24 * HOUR_MS);
  expect(await status()).toEqual({ state: 'unverified', email });
  const body = { code: 400, error_code: 'session_not_found', msg: 'gone' };
  // This is the refusal: the service itself answers that the session is gone. Only now does the
  // state turn to expired, and the address is no longer part of it.
  services.faults.add({ on: '/auth/v1/token', answer: { status: 400, body } });
  expect(await one.request('ACCOUNT_RECHECK')).toEqual({ state: 'expired' });
});

test('a deleted account takes its data along, here too', async () => {
  await installSignedIn();
  await one.run(() => browser.storage.local.set({ lookups: ['mine'] }));
  expect(await one.request('ACCOUNT_DELETE', { email: 'x@example.com' })).toMatchObject({
    ok: false,
  });
  // Capitals and outer spaces do not matter when the address is typed as confirmation, but another
  // address does, as the request above shows.
  const typed = ` ${email.toUpperCase()} `;
  expect(await one.request('ACCOUNT_DELETE', { email: typed })).toMatchObject({ ok: true });
  await one.start();
  expect(await one.run(() => browser.storage.local.get('lookups'))).toEqual({});
  expect(await signIn()).toMatchObject({ ok: false });
});

test('after a sign-out the machine still knows what was studied, for the way back in', async () => {
  await installSignedIn();
  await one.run(() => saveSettings({ studyLang: 'en' }));
  await one.request('ACCOUNT_SIGN_OUT');
  await one.start();
  // Both are read in the same run: the settings are back at ja, while the last studied language,
  // kept apart from them, is still en.
  const known = () => Promise.all([loadSettings(), readLastStudyLang()]);
  expect(await one.run(known)).toMatchObject([{ studyLang: 'ja' }, 'en']);
});

// With cut: 'after' the service has deleted the account and only the answer is lost; with 'before'
// the request never got there. The installation sees a failure either way and has to find out
// later which it was.
test.each([
  { what: 'was done, but nobody heard it,', cut: 'after', afterMs: 0, left: {} },
  { what: 'was done, as a later request shows,', cut: 'after', afterMs: HOUR_MS, left: {} },
  { what: 'never arrived', cut: 'before', afterMs: 0, left: { lookups: ['mine'] } },
] as const)('a deletion that $what ends at the next start', async ({ cut, afterMs, left }) => {
  await installSignedIn();
  await one.run(() => browser.storage.local.set({ lookups: ['mine'] }));
  services.faults.add({ on: '/rest/v1/rpc/delete_account', cut });
  expect(await one.request('ACCOUNT_DELETE', { email })).toMatchObject({ ok: false });
  // Offline, the outcome cannot be learned, so a restart must not remove anything yet.
  one.isOnline = false;
  one.kill();
  await one.start();
  expect(await one.run(() => browser.storage.local.get('lookups'))).toEqual({ lookups: ['mine'] });

  one.isOnline = true;
  later(afterMs);
  await one.request('SYNC_NOW');
  one.kill();
  await one.start();
  // The matter is settled in the background after the start, so the whole check is repeated until
  // it holds. The accountDeletion key has to be gone in all three cases. If lookups is left, the
  // account still exists and the state must be signed-in, otherwise signed-out.
  await vi.waitFor(
    async () => {
      const keys = ['lookups', 'accountDeletion'];
      const stored = await one.run(() => browser.storage.local.get(keys));
      expect([stored, await one.bridge.scope.list()]).toEqual([left, []]);
      const state = 'lookups' in left ? 'signed-in' : 'signed-out';
      expect(await status()).toMatchObject({ state });
    },
    { timeout: 5000 },
  );
});

const PAGE = 'app://ui/ui/index.html';
const HOST = 'app://main/';
const PAGE_ONLY = { error: '此操作只能在插件页面里进行' };
const BAD_REQUEST = { error: '请求格式不对' };

// The rows hold type, fields, sender and the exact reply. Some requests are for the page only, and
// TRANSCRIBE_TOKEN is the reverse. The 24 emoji have a length of 48 but take 96 bytes in UTF-8.
// toString is a name that plain objects inherit, so it must not be found as a handler; like the
// number 5 it gets undefined.
test.each([
  ['ACCOUNT_STATUS', {}, HOST, { state: 'signed-out' }],
  ['ACCOUNT_RECHECK', {}, HOST, { error: '此操作只能在 Tessaline 自己的界面里进行' }],
  ['TRANSCRIBE_TOKEN', {}, HOST, { error: 'signed-out' }],
  ['TRANSCRIBE_TOKEN', {}, PAGE, PAGE_ONLY],
  ['ACCOUNT_SIGN_OUT', {}, HOST, PAGE_ONLY],
  ['ACCOUNT_SIGN_OUT', { wipe: 'yes' }, PAGE, BAD_REQUEST],
  ['ACCOUNT_SIGN_IN', { email: 'a@b.example', password: 'x'.repeat(257) }, PAGE, BAD_REQUEST],
  ['ACCOUNT_SIGN_UP', { email: 'a@b.example', password: '😀'.repeat(24) }, PAGE, BAD_REQUEST],
  [
    'ACCOUNT_VERIFY',
    { email: 'a@b.example', token: '12345', purpose: 'signup' },
    PAGE,
    BAD_REQUEST,
  ],
  ['SYNC_DECIDE', { choice: 'both' }, PAGE, BAD_REQUEST],
  ['ACCOUNT_EXPORT', {}, PAGE, { error: '请先登录' }],
  ['toString', {}, PAGE, undefined],
  [5, {}, PAGE, undefined],
])('%s with %o from %s', async (type, fields, sender, reply) => {
  expect(await one.request(type as string, fields, sender)).toEqual(reply);
});
