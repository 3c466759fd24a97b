/*
 * Drives the account store, the sign-in flow and some helpers against a background page made of
 * canned answers. `beforeEach` sets up fake timers, fresh storage and default answers; a test then
 * changes `answers` or `sheet`, acts on the store, and looks at its state and at the messages in
 * `sent`. The bridge's listeners are caught in variables, so a test can play a return from the
 * browser or a failing vault.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Bridge } from '../../../src/bridge/channels';
import type { AuthReturn, NativeAuthResult } from '../../../src/bridge/channels/app';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import { createAccountStore } from './accountStore';
import { fetchAuthProviders } from './signIn/offeredProviders';
import { createSignInFlow } from './signIn/signInFlow';
import { syncLabel } from './syncTexts';

type Message = { readonly type: string; readonly [field: string]: unknown };

const AWAY = { state: 'signed-out', email: null };
const SIGNED_IN = { state: 'signed-in', email: 'anna@example.com' };
const OPEN_PAGE = { url: 'https://provider.example/', state: 's1' };

let sent: Message[];
/**
 * Keyed by message type. A function is called with the message, anything else is the answer
 * itself, and a type without an entry answers undefined.
 */
let answers: Record<string, unknown>;
/**
 * What the system's own sign-in sheet answers; it is read at the time of the call, so a test may
 * set it before or after opening the store.
 */
let sheet: NativeAuthResult;
let tellReturn: (returned: AuthReturn) => void;
let failVault: () => void;
const openPage = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  openPage.mockClear();
  sent = [];
  answers = {
    ACCOUNT_STATUS: AWAY,
    SYNC_STATUS: { state: 'off', lastSyncedAt: null },
    ACCOUNT_OAUTH_START: OPEN_PAGE,
    ACCOUNT_OAUTH_CANCEL: { ok: true },
  };
  // With no sheet available, a sign-in goes through the browser page.
  sheet = { ok: false, reason: 'unavailable' };
  installMemoryStorage();
  Object.assign(browser, {
    runtime: {
      id: 'tessaline',
      async sendMessage(message: Message) {
        sent.push(message);
        const answer = answers[message.type];
        return typeof answer === 'function' ? answer(message) : answer;
      },
    },
  });
});
afterEach(() => void vi.useRealTimers());

/**
 * Storage lasts for the whole test, so a second call acts as a restart of the application with
 * what the first store left behind.
 */
async function openStore() {
  const store = createAccountStore({
    nativeAuth: async () => sheet,
    openPage,
    toFront: () => {},
    onAuthReturn: (listener: typeof tellReturn) => {
      tellReturn = listener;
    },
    vault: {
      onFailed: (listener: typeof failVault) => {
        failVault = listener;
      },
    },
  } as unknown as Bridge);
  // Lets the first status requests settle, so that tests start from a known account.
  await vi.advanceTimersByTimeAsync(0);
  return store;
}
const types = () => sent.map(({ type }) => type);
const typesAfter = (before: number) => types().slice(before);

test('an address without an account gets one, with a password that nobody knows', async () => {
  const refusal = '这个邮箱还没有账号，请点「注册」先设置密码';
  // The refusal of the code is what leads to a sign-up for the same address.
  answers.ACCOUNT_OTP = { ok: false, message: refusal, view: AWAY };
  answers.ACCOUNT_SIGN_UP = { ok: true, message: '', view: AWAY, next: 'verify-signup' };
  const store = await openStore();
  expect(await store.requestCode('new@example.com')).toMatchObject({ next: 'verify-signup' });
  expect(sent.at(-1)).toEqual({
    type: 'ACCOUNT_SIGN_UP',
    email: 'new@example.com',
    password: expect.stringMatching(/^.{52}$/),
  });
});

test('tells when the system cannot keep the session, and when nothing answers', async () => {
  const store = await openStore();
  // The vault fails while the request is under way, so the message about the system replaces the
  // general one.
  answers.ACCOUNT_SIGN_IN = () => {
    failVault();
    return { ok: false, message: '出错了，请稍后再试', view: AWAY };
  };
  const refused = await store.signIn('anna@example.com', 'password');
  expect(refused.message).toMatch(/^系统/);
  // Stands for a background page that does not reply. The store turns this into a refusal with the
  // view it knew last.
  answers.ACCOUNT_SIGN_IN = undefined;
  expect(await store.signIn('anna@example.com', 'password')).toEqual({
    ok: false,
    message: '后台没有回应，请稍后再试',
    view: AWAY,
  });
});

test('does not wait for a silent background page for ever', async () => {
  // The view stays null for good, so only the time limit of 3000 ms can settle `whenKnown`.
  answers.ACCOUNT_STATUS = () => new Promise(() => {});
  const store = await openStore();
  const known = vi.fn();
  void store.whenKnown().then(known);
  await vi.advanceTimersByTimeAsync(2999);
  expect(known).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(known).toHaveBeenCalled();
});

test('a provider signs in through the browser, and a second return changes nothing', async () => {
  const store = await openStore();
  await store.startOAuth('google');
  expect(openPage).toHaveBeenCalledWith(OPEN_PAGE.url);
  answers.ACCOUNT_OAUTH_FINISH = { ok: true, message: '', view: SIGNED_IN };
  const before = sent.length;
  // Only the second of these returns is used: the first has a foreign state, and the third comes
  // when this sign-in has already been taken up.
  tellReturn({ state: 'another', code: 'c' });
  tellReturn({ state: 's1', code: 'c' });
  tellReturn({ state: 's1', code: 'c' });
  // Goes past the 180 seconds after which a sign-in is given up, to show that no late cancel
  // follows.
  await vi.advanceTimersByTimeAsync(200_000);
  expect(typesAfter(before)).toEqual(['ACCOUNT_OAUTH_FINISH']);
  expect(store.get()).toMatchObject({ view: SIGNED_IN, oauth: null, oauthFailed: null });
});

const FAILED = '登录没完成，请重试';
const sheetAnswer = (callbackUrl: string): NativeAuthResult => ({ ok: true, callbackUrl });
// Each row has the end of the title, the sheet's answer and the expected `oauthFailed`. Giving up
// is the user's own choice and leaves no reason.
test.each<[string, NativeAuthResult, string | null]>([
  ['takes too long', { ok: false, reason: 'unavailable' }, '等太久了，这次登录没完成，请重试'],
  ['is given up', { ok: false, reason: 'canceled' }, null],
  ['fails', { ok: false, reason: 'failed', message: 'no window' }, 'no window'],
  ['returns elsewhere', sheetAnswer('tessaline://other/callback?state=s1&code=c'), FAILED],
  ['is refused', sheetAnswer('tessaline://auth/callback?error=denied&state=s1'), FAILED],
])('a sign-in at a provider that %s ends with its reason', async (_, answer, reason) => {
  sheet = answer;
  const store = await openStore();
  void store.startOAuth('apple');
  // The first row needs the whole time: it goes on in the browser, and nobody returns from there.
  await vi.advanceTimersByTimeAsync(180_000);
  expect(store.get()).toMatchObject({ oauth: null, oauthFailed: reason });
  expect(sent.at(-1)).toEqual({ type: 'ACCOUNT_OAUTH_CANCEL', state: 's1' });
});

test('a forgotten password is set after the restart that the code brings', async () => {
  const store = await openStore();
  // The recovery therefore has to be remembered without waiting for the answer.
  answers.ACCOUNT_VERIFY = () => new Promise(() => {}); // the application ends before it answers
  void store.verifyCode('anna@example.com', '123456', 'recovery');
  await vi.advanceTimersByTimeAsync(5000);

  answers.ACCOUNT_STATUS = SIGNED_IN;
  const next = await openStore();
  expect(next.get().recovering).toBe(true);
  const flow = createSignInFlow(next);
  expect(flow.get()).toMatchObject({ mode: 'newpw', email: 'anna@example.com' });
  flow.type({ newPassword: 'too few' });
  expect(await flow.submit()).toBe(false);
  expect(flow.get().error).toBe('密码至少 8 位');
  // Thai letters take three bytes each in UTF-8, so these 32 characters make 96 bytes.
  flow.type({ newPassword: 'รหัสผ่าน'.repeat(4) });
  expect(await flow.submit()).toBe(false);
  expect(flow.get().error).toBe('密码太长，换个短一点的');
  answers.ACCOUNT_SET_PASSWORD = { ok: true, message: '', view: SIGNED_IN };
  flow.type({ newPassword: 'long enough' });
  expect(await flow.submit()).toBe(true);
  // The third store shows that the end of the recovery is remembered as well.
  expect([next.get().recovering, (await openStore()).get().recovering]).toEqual([false, false]);
});

test('the sheet asks for a code, waits as long as the service says, and leads back', async () => {
  const flow = createSignInFlow(await openStore());
  const code = { ok: true, message: '', view: AWAY };
  // The service names a wait of 42 seconds here, while the answer below names none and gets a
  // countdown of 60.
  answers.ACCOUNT_RECOVER = { ...code, next: 'verify-recovery', wait: 42 };
  answers.ACCOUNT_OTP = { ...code, next: 'verify-login' };

  flow.chooseEmail();
  // Refused for the missing dot in the domain; the spaces around an address do no harm, as the
  // next try shows.
  flow.type({ email: ' anna@example ' });
  await flow.submit();
  expect(flow.get().error).toBe('请填写正确的邮箱');
  flow.type({ email: ' anna@example.com ' });
  await flow.submit();
  expect(flow.get()).toMatchObject({ mode: 'code', codePurpose: 'login', countdown: 60 });
  // The full-width digit becomes a plain one, the letter and the space go, and the rest is cut to
  // six digits.
  flow.type({ code: '１2a3 45678' });
  expect(flow.get().code).toBe('123456');
  flow.back();
  expect(flow.get().mode).toBe('email');

  flow.forgetPassword();
  await flow.submit();
  expect(flow.get()).toMatchObject({ codePurpose: 'recovery', countdown: 42, code: '' });
  expect(sent.at(-1)).toEqual({ type: 'ACCOUNT_RECOVER', email: 'anna@example.com' });
  await vi.advanceTimersByTimeAsync(42_000);
  expect(flow.get().countdown).toBe(0);
  // A wrong code leaves the flow at the code step, with the reason shown.
  answers.ACCOUNT_VERIFY = { ok: false, message: '验证码不对', view: AWAY };
  flow.type({ code: '123456' });
  await flow.submit();
  expect(flow.get()).toMatchObject({ mode: 'code', error: '验证码不对' });
  flow.back();
  expect(flow.get().mode).toBe('forgot');
  flow.close();
});

// A provider that is switched off is left out. A reply of another shape gives null, not an empty
// list.
test.each([
  [{ external: { google: true, azure: false, email: true } }, ['google', 'email']],
  [{ external: 'all' }, null],
  ['<!doctype html>', null],
])('the providers in %j are %j', async (reply, names) => {
  const fetch = async () => new Response(JSON.stringify(reply));
  const providers = await fetchAuthProviders({ url: 'https://a.example/', anonKey: '', fetch });
  expect(providers && [...providers]).toEqual(names);
});

test.each([
  [30, '刚刚同步'],
  [59 * 60, '59 分钟前同步'],
  [3 * 3600, '3 小时前同步'],
])('%i seconds after a sync it says "%s"', (seconds, text) => {
  // The last sync is at time 0, so the seconds of the row are also the present time.
  const sync = { state: 'ok', lastSyncedAt: 0, lines: false, legacy: false };
  expect(syncLabel(sync, seconds * 1000)).toBe(text);
  expect(syncLabel({ ...sync, state: 'paused' }, 0)).toBe('同步已暂停');
});
