/*
 * Runs the updater against signed files made on the spot, with the clock, the network and the
 * self-test replaced by local ones. A test queues an answer, calls `check`, and then compares the
 * returned status with what is in storage. The first test carries a stored pack on into the rules
 * chooser; the table goes through files that must not replace the built-in rules; the last test
 * moves the clock to count requests. The tests share `now`, `answers` and the storage, so these
 * are set up again as each one needs them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../browser/memoryStorage';
import { BUILTIN_RULES_INFO, builtinChecks } from './builtin';
import { createRulesChooser } from './rulesChoice';
import { createRulesUpdater } from './rulesUpdater';
import { selfTestRules } from './selfTest';
import { rulesActive } from './storedRules';

const MINUTE_MS = 60_000;

const pair = await crypto.subtle.generateKey({ name: 'ECDSA', namedCurve: 'P-256' }, true, [
  'sign',
  'verify',
]);
const base64 = (bytes: ArrayBuffer) => Buffer.from(bytes).toString('base64');
/**
 * The updater finds a public key by the `kid` of the envelope, so 'mine' here has to match the
 * default in `signed`.
 */
const keys = { mine: base64(await crypto.subtle.exportKey('spki', pair.publicKey)) };

/**
 * The signature covers the exact text of `payload`. That is why the envelope carries the file as a
 * string and not as a nested object, which could be serialized differently.
 */
async function signed(file: object, kid = 'mine') {
  const payload = JSON.stringify(file);
  const text = new TextEncoder().encode(payload);
  const sig = await crypto.subtle.sign({ name: 'ECDSA', hash: 'SHA-256' }, pair.privateKey, text);
  return { kid, payload, sig: base64(sig) };
}

/**
 * `rev` has to be above the built-in revision and `engine` no higher than `RULES_ENGINE`, or the
 * first test would store nothing.
 */
const FILE = {
  format: 1,
  engine: 3,
  rev: 5,
  publishedAt: '2026-12-01T00:00:00.000Z',
  summary: 'More slang',
  checks: builtinChecks,
};

let now = 0;
let answers: (() => Response | Promise<Response>)[] = [];
/**
 * Each request uses up one queued answer. With the queue empty the request fails, which the
 * updater reports as `offline`.
 */
const fetch = vi.fn(async () => (answers.shift() ?? (() => Promise.reject(new Error(''))))());

const createUpdater = () =>
  createRulesUpdater({
    url: 'https://rules.test',
    keys,
    bundled: BUILTIN_RULES_INFO,
    // Read through a function, so that a test can move `now` after the updater was made.
    now: () => now,
    fetch,
    // Runs in this thread instead of a worker. The `async` turns a thrown `RulesRejected` into a
    // rejected promise, as the updater expects.
    selfTest: async (checks) => selfTestRules(checks),
  });

/**
 * Replaces the whole queue with one answer. Strings go out as they are, so that a test can send
 * broken JSON or a web page.
 */
const answerWith = (body: unknown, init?: ResponseInit) => {
  const text = typeof body === 'string' ? body : JSON.stringify(body);
  answers = [() => new Response(text, init)];
};

beforeEach(() => {
  installMemoryStorage();
  now = 1_000_000_000;
  fetch.mockClear();
  // The updater warns about each rejected file, which many rows below cause on purpose.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

test('newer rules are stored, chosen for the next episode, and dropped when they break it', async () => {
  answerWith(await signed(FILE));
  const status = await createUpdater().check({ force: true });
  expect(status).toEqual({
    state: 'ok',
    rev: 5,
    publishedAt: FILE.publishedAt,
    summary: 'More slang',
    source: 'online',
    checkedAt: now,
    updatedAt: now,
  });

  const chooser = createRulesChooser();
  const builtin = chooser.currentRules();
  expect(await chooser.loadColloquialRules()).toEqual({ changed: true });
  // Compared by identity: a load without a change must keep the same object, and the revert below
  // must bring back the very first one.
  expect(chooser.currentRules()).not.toBe(builtin);
  expect(await chooser.loadColloquialRules()).toEqual({ changed: false });

  expect(await chooser.revertToBuiltinRules()).toBe(true);
  expect(chooser.currentRules()).toBe(builtin);
  // The pack that was dropped must not come back with the next load.
  expect(await chooser.loadColloquialRules()).toEqual({ changed: false });
  expect(chooser.currentRules()).toBe(builtin);
});

const { rules, ...withoutRules } = builtinChecks;
const [rule] = rules;
/**
 * Replaces just the list of rules and signs the result, so a row fails because of its rule and not
 * because of the signature.
 */
const withRules = async (...changed: object[]) =>
  signed({ ...FILE, checks: { ...withoutRules, rules: changed } });

// Each row holds a name, a function that makes the body, the expected state and the expected
// reason. A web page counts as `offline` because it says nothing about the rules; an old file is
// `ok` and has no reason.
test.each([
  ['an unknown key', async () => signed(FILE, 'other'), 'rejected', '不认识的签名钥匙'],
  [
    'one changed character',
    async () => {
      // The payload changes after signing while `sig` stays, so the text no longer matches its
      // signature.
      const envelope = await signed(FILE);
      return { ...envelope, payload: envelope.payload.replace('slang', 'sland') };
    },
    'rejected',
    '规则文件的签名验不过',
  ],
  ['no envelope', async () => [1], 'rejected', '规则文件不是信封格式'],
  ['no JSON', async () => '{', 'rejected', '规则文件解析不了'],
  ['a file that is too large', async () => 'x'.repeat(2_000_001), 'rejected', '规则文件太大'],
  ['a web page', async () => ' <!doctype html>', 'offline', '服务器回的是网页，不是规则文件'],
  ['an old file', async () => signed({ ...FILE, rev: 1 }), 'ok', undefined],
  ['no revision', async () => signed({ ...FILE, rev: 0 }), 'rejected', '规则文件缺少版本号'],
  [
    'a later engine',
    async () => signed({ ...FILE, engine: 4 }),
    'rejected',
    '规则文件的引擎号比插件新',
  ],
  [
    'a rule twice',
    () => withRules({ ...rule }, { ...rule }),
    'rejected',
    `规则编号重复：${rule?.id}`,
  ],
  [
    'notes inside',
    async () => signed({ ...FILE, checks: { ...builtinChecks, macros: { mean: 'x' } } }),
    'rejected',
    '检查点.macros 里带着不该发出来的字段 mean',
  ],
  [
    'an unknown guard',
    () => withRules({ ...rule, id: 'a', guard: { size: 1 } }),
    'rejected',
    '规则 a：guard 里有不认识的键 size',
  ],
  ['a broken pattern', () => withRules({ ...rule, re: '(' }), 'rejected', /^规则编译不了：/],
  [
    'rules that find nothing',
    () => withRules({ ...rule, re: 'x' }),
    'rejected',
    '样句命中太少（0 条）',
  ],
])('%s leaves the working rules in place', async (_, body, state, reason) => {
  answerWith(await body());
  const status = await createUpdater().check({ force: true });
  const { rev, publishedAt, summary } = BUILTIN_RULES_INFO;
  expect(status).toEqual({
    state,
    ...(reason !== undefined && {
      reason: typeof reason === 'string' ? reason : expect.stringMatching(reason),
    }),
    rev,
    publishedAt,
    summary,
    source: 'bundled',
    checkedAt: now,
    updatedAt: null,
  });
  // The status alone would not show a refused pack that was written all the same.
  expect(await rulesActive.getValue()).toBeNull();
});

test('the server is asked once an hour, sooner after a failure or on demand', async () => {
  const updater = createUpdater();
  // Moves the clock on, checks once, and returns how many requests that one check made.
  const askedAfter = async (ms: number, force = false) => {
    now += ms;
    fetch.mockClear();
    await updater.check({ force });
    return fetch.mock.calls.length;
  };
  answers = [];
  expect(await askedAfter(0)).toBe(1); // fails
  // 9 minutes after a failure is within the 10-minute pause; two more make 11, and the server is
  // asked again.
  expect(await askedAfter(9 * MINUTE_MS)).toBe(0);
  answerWith(await signed({ ...FILE, rev: 1 }));
  expect(await askedAfter(2 * MINUTE_MS)).toBe(1);
  // The last answer was `ok`, so the pause is now an hour: 59 minutes are too few, 61 are enough.
  expect(await askedAfter(59 * MINUTE_MS)).toBe(0);
  expect(await askedAfter(2 * MINUTE_MS)).toBe(1);
  // The first forced check goes through at once, though the last look was at this very moment. The
  // next is held back after 5 seconds and let through after 11, as the pause is 10.
  expect(await askedAfter(0, true)).toBe(1);
  expect(await askedAfter(5000, true)).toBe(0);
  expect(await askedAfter(6000, true)).toBe(1);
});
