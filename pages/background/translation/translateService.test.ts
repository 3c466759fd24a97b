/*
 * Runs the translation service as a background page would, with requests to local servers and a
 * cache in a fake IndexedDB, and checks what it answers, how many requests that took and what it
 * publishes. `start` builds a service around settings held in memory and collects statuses and
 * usages in arrays. `services.faults` makes the servers refuse, cut or distort their answers, and
 * `asked` counts the requests that arrived. The import comes first so that IndexedDB exists before
 * a cache is opened. The servers are new for each test, but the cache database is shared by name
 * and has to be emptied afterwards.
 */
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createServices, type Services } from '../../../fixtures/services';
import { createGoogleLines } from '../../../src/text/katakana';
import {
  TRANSLATE_PROVIDERS,
  type TranslateRequest,
  type TranslateStatus,
  type TranslateUsage,
} from '../../../src/translation';
import type { SystemTranslator } from './systemTranslator';
import { openTranslateCache } from './translateCache';
import { createTranslateService, type TranslateDeps } from './translateService';

let services: Services;
beforeEach(async () => {
  services = await createServices({ seed: '1' });
});
afterEach(async () => {
  vi.restoreAllMocks();
  await openTranslateCache().clear();
  await services.close();
});

/** A background page on the local servers; another start shares what the first one stored. */
function start(config: object, changes: Partial<TranslateDeps> = {}) {
  // Belongs to this one service: a second `start` gets its own settings and its own lists, so what
  // it knows from the first can have come only through the cache.
  let stored: unknown = { enabled: true, ...config };
  const statuses: TranslateStatus[] = [];
  const usages: TranslateUsage[] = [];
  // Two hosts with two clients each make the four ways to ask Google: `at` 0 and 3 get `gtx`, 1
  // and 2 get `dict-chrome-ex`, so each host is there with both clients.
  const service = createTranslateService({
    vault: {
      get: async () => stored,
      set: async (value) => {
        stored = value;
      },
    },
    cache: openTranslateCache(),
    googleLines: createGoogleLines(
      Date.now,
      [services.url, services.url, services.secondUrl, services.secondUrl].map(
        (host, at) =>
          `${host}/translate_a/single?client=${at % 3 === 0 ? 'gtx' : 'dict-chrome-ex'}`,
      ),
    ),
    fetch,
    hasPermission: async () => true,
    publishStatus: async (status) => void statuses.push(status),
    publishUsage: async (usage) => void usages.push(usage),
    official: { usable: async () => false, translate: async () => ({ error: 'signed-out' }) },
    ...changes,
  });
  return { service, statuses, usages, stored: () => stored };
}

/**
 * `more` is spread last, so a test can replace any field, the text too.
 */
const line = (text: string, more: Partial<TranslateRequest> = {}): TranslateRequest => ({
  task: 'translate',
  sourceLang: 'ja',
  lang: 'zh-Hans',
  episode: 'e1',
  text,
  ...more,
});
const batch = (texts: readonly string[]) =>
  ({ sourceLang: 'ja', lang: 'zh-Hans', episode: 'e1', texts }) as const;
/**
 * Counts from the start of the test, so what a later step cost shows only against a count taken
 * before it.
 */
const asked = (path: string) =>
  services.requests.filter((request) => request.path.startsWith(path)).length;

const GOOGLE = '/translate_a/';
const CHAT = '/chat/completions';
/**
 * A function, because `services` is assigned anew before each test and is still undefined when the
 * module loads.
 */
const chat = () => ({
  provider: 'custom',
  baseURL: services.url,
  model: 'small',
  apiKey: services.chatKeys[0],
});
/**
 * The Google server puts the language code in front of the text, `zh-CN` for `zh-Hans`, while the
 * chat server writes `zh-Hans`. The prefix thus tells who translated.
 */
const ANSWER = { text: 'zh-CN: 猫だ', cached: false };

test('a translation is asked once, however many want it, and outlives a restart', async () => {
  const { service, usages } = start({ provider: 'google' });
  // The space and the line break are dropped before the key is made, so these three share it with
  // the plain `猫だ` below. They start together, and the later two join the first run; hence
  // `cached` is false for all three.
  const answers = await Promise.all([1, 2, 3].map(() => service.translate(line(' 猫だ\n'))));
  expect(answers).toEqual([ANSWER, ANSWER, ANSWER]);
  // A new service has no runs in progress, so it can know the text only from the database.
  const next = start({ provider: 'google' }).service;
  expect(await next.translate(line('猫だ'))).toEqual({ ...ANSWER, cached: true });
  expect(await next.translateBatch(batch(['猫だ']))).toEqual({ texts: ['zh-CN: 猫だ'] });
  expect(asked(GOOGLE)).toBe(1);
  expect(usages).toMatchObject([{ episode: 'e1', calls: 1, cached: 0, costUsd: 0 }]);
});

test('a word is translated as what it is in its line', async () => {
  const entries = [
    ['verbo', ['tener', 'soportar', 'llevar', 'portar'], [], 'bear', 2],
    ['sustantivo', ['oso', 'osa'], [], 'bear', 1],
  ];
  const body = [[['Oso', 'bear', null, null, 10]], entries, 'en'];
  // The first three requests get the dictionary body. After that the second fault refuses what
  // asks for `dt=bd`, and the fourth word must still get a plain translation. The words are asked
  // one after another, since the answer depends on the place in that order.
  services.faults.add({ on: '/translate_a/', times: 3, answer: { status: 200, body } });
  services.faults.add({ on: /dt=bd/, answer: { status: 400 } });
  const { service } = start({ provider: 'google' });
  const answers: unknown[] = [];
  for (const partOfSpeech of ['verb', 'noun', 'adverb', 'adjective']) {
    const word = {
      task: 'gloss',
      word: 'bear',
      partOfSpeech,
      sourceLang: 'en',
      lang: 'es',
    } as const;
    answers.push(await service.translate(line("I can't bear it", word)));
  }
  // Line and word are the same four times, so the cache key has to tell parts of speech apart, or
  // the noun would be given the verb's meanings. Three of the four verb meanings are expected. The
  // adverb has no entry and gets the main translation.
  expect(answers).toMatchObject([
    { text: 'tener, soportar, llevar' },
    { text: 'Oso' },
    { text: 'Oso' },
    { text: 'es: bear' },
  ]);
});

test.each([
  // One request for each of the four ways.
  {
    name: '429',
    answer: { status: 429 },
    text: '请求太频繁或额度已用完（429）',
    google: 4,
    chat: 2,
  },
  { name: '500', answer: { status: 500 }, text: '服务暂时不可用（500）', google: 4, chat: 2 },
  {
    name: 'a page',
    answer: { status: 200, body: '<h1>?' },
    text: '请求失败（200）',
    google: 4,
    chat: 1,
  },
  {
    name: '404',
    answer: { status: 404 },
    text: '端点地址或模型名不对（404）',
    freeText: '翻译服务暂时不接受请求，过一阵会好（404）',
    google: 1,
    chat: 1,
  },
  // One for each of the two hosts.
  { name: 'a cut', cut: 'before', text: '连不上服务（网络不通或地址不对）', google: 2, chat: 1 },
] as const)(
  'tells what $name means, and does not hammer',
  async ({ text, freeText = text, google, chat: calls, ...fault }) => {
    // A hundred times outlasts the retries and the other ways to ask, so nothing gets through
    // until the faults are cleared.
    services.faults.add({ on: '/', times: 100, ...fault });
    const free = start({ provider: 'google' }).service;
    expect(await free.translate(line('猫だ'))).toEqual({ error: freeText });
    expect(asked(GOOGLE)).toBe(google);
    expect(await free.translateBatch(batch(['猫だ']))).toEqual({ error: freeText });
    // Once every way refuses, a single one is tried.
    expect(asked(GOOGLE)).toBe(google + (google === 4 ? 1 : google));
    const { service } = start(chat());
    expect(await service.translate(line('猫だ'))).toEqual({ error: text });
    // Two calls where the status is worth a retry, 429 and 500, and one for the others.
    expect(asked(CHAT)).toBe(calls);

    services.faults.clear();
    // Failures are not kept in the cache, so the same line is asked again and succeeds.
    expect(await free.translate(line('猫だ'))).toEqual(ANSWER);
    // After a 429 the user's own service rests and would go on answering with the old refusal.
    // Saving ends that rest, even with an empty patch.
    await service.configuration.save({});
    expect(await service.translate(line('猫だ'))).toEqual({ text: 'zh-Hans: 猫だ', cached: false });
  },
  20_000,
);

test('lines that came back too many or too few are given to nobody', async () => {
  const { service } = start({ provider: 'google' });
  // The server returns two lines for three. Nobody can tell which one is absent, so the whole
  // answer is dropped. That counts as no failure, and the reply has nulls in place of an error.
  services.faults.add({ on: GOOGLE, extraLines: -1 });
  expect(await service.translateBatch(batch(['一', '二', '三']))).toEqual({
    texts: [null, null, null],
  });
  // An empty text stays null in its place, and the repeated `一` gets its translation in both
  // places.
  expect(await service.translateBatch(batch(['一', '二', '', '一']))).toEqual({
    texts: ['zh-CN: 一', 'zh-CN: 二', null, 'zh-CN: 一'],
  });
});

test('the product translates a batch first, Google what is left, and the machine without a network', async () => {
  // Fails as soon as `二` is among the lines. The second batch still has `一!`, because that line
  // comes from the cache, and only `二` is left for Google.
  const official = vi.fn(async (lines: readonly string[]) =>
    lines.includes('二') ? { error: 'failed' } : { lines: lines.map((text) => `${text}!`) },
  );
  const system: SystemTranslator = {
    translate: async (texts, _pair, mode) => texts.map((text) => `${mode} ${text}`),
  };
  const { service, statuses } = start(
    { provider: 'google' },
    { official: { usable: async () => true, translate: official }, system },
  );
  expect(await service.translateBatch(batch(['一']))).toEqual({ texts: ['一!'] });
  expect(await service.translateBatch(batch(['一', '二']))).toEqual({
    texts: ['一!', 'zh-CN: 二'],
  });

  services.faults.add({ on: '/', cut: 'before', times: 100 });
  expect(await service.translate(line('三'))).toEqual({ text: 'fallback 三', cached: false });
  // The failed requests for `三` have marked Google as down, so `四` goes straight to the machine
  // and the count stays the same.
  const before = asked(GOOGLE);
  expect(await service.translate(line('四'))).toEqual({ text: 'fallback 四', cached: false });
  expect(asked(GOOGLE)).toBe(before);
  // One status for two fallbacks: it is published when the translator that serves changes, not for
  // each line.
  expect(statuses).toEqual([
    { enabled: true, provider: 'google', model: '', literal: false, via: 'apple' },
  ]);
});

test('what the product translated stays, also when its server is out of reach', async () => {
  const translate = vi.fn<TranslateDeps['official']['translate']>();
  translate.mockResolvedValueOnce({ lines: ['一!'] }).mockResolvedValue({ error: 'offline' });
  const official = { usable: async () => true, translate };
  const { service } = start({ provider: 'google' }, { official });
  await service.translateBatch(batch(['一']));
  services.faults.add({ on: '/', cut: 'before', times: 100 });
  expect(await service.translateBatch(batch(['一', '二']))).toEqual({ texts: ['一!', null] });
  // The second batch found the product's server offline, which starts its rest. This third one
  // does not ask it, so it stays at two calls, yet `一` still comes from the cache.
  expect(await service.translateBatch(batch(['一', '二']))).toEqual({ texts: ['一!', null] });
  // A single line is not sent to the product's translator, but the key of its translations is
  // looked up as well.
  expect(await service.translate(line('一'))).toEqual({ text: '一!', cached: true });
  expect(translate).toHaveBeenCalledTimes(2);
});

test('a service that says nothing is given up before the page is', async () => {
  // Only these two are faked, so that other asynchronous work, such as the database's, goes on
  // while the clock is moved by hand.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const silent: typeof fetch = (_address, init) =>
    new Promise((_resolve, reject) => {
      // Settles only when the request is aborted: without limits of the service's own it would
      // stay open for good.
      init?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
    });
  const { service } = start({ provider: 'google' }, { fetch: silent });
  const answers = Promise.all([
    service.translate(line('猫だ')),
    service.translateBatch(batch(['犬だ'])),
    service.test(),
  ]);
  // The pages' requests fail after 30 seconds.
  await vi.advanceTimersByTimeAsync(28_000);
  vi.useRealTimers();
  const error = '服务没有响应（15 秒超时）';
  // The single line is reported as still running, while the batch and the trial end with the
  // reason, all within 28 of the 30 seconds.
  expect(await answers).toEqual([
    { code: 'running' },
    { error },
    { ok: false, message: `连接失败：${error}` },
  ]);
});

test.each([401, 402, 429])(
  'a service that refuses with %i is left alone for a while',
  async (status) => {
    // The service reads its time from this variable, so adding a minute ends the rest without
    // waiting.
    let now = 1e12;
    const { service } = start(chat(), { now: () => now });
    // A 429 is tried again once and uses up both refusals; 401 and 402 use one. The next line must
    // then be refused from memory, without a request.
    services.faults.add({ on: CHAT, answer: { status }, times: 2 });
    const refused = await service.translate(line('一'));
    const calls = asked(CHAT);
    expect(await service.translate(line('二'))).toEqual(refused);
    expect(asked(CHAT)).toBe(calls);
    now += 60_000;
    services.faults.clear();
    expect(await service.translate(line('二'))).toMatchObject({ text: 'zh-Hans: 二' });
  },
);

test('a product server that is slow once is asked again with the next lines', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const late = Promise.withResolvers<{ lines: string[] }>();
  const translate = vi.fn<TranslateDeps['official']['translate']>(async (lines) => ({
    lines: lines.map((text) => `${text}!`),
  }));
  translate.mockReturnValueOnce(late.promise);
  services.faults.add({ on: GOOGLE, cut: 'before', times: 100 });
  const { service } = start(
    { provider: 'google' },
    { official: { usable: async () => true, translate } },
  );
  const first = service.translateBatch(batch(['一']));
  // The product's translator is asked after some asynchronous steps. Moving the clock earlier
  // could have no effect, as its time limit might not be set yet.
  await vi.waitUntil(() => translate.mock.calls.length > 0);
  await vi.advanceTimersByTimeAsync(15_000);
  vi.useRealTimers();
  // With Google cut off as well, the batch has nothing to give. Being slow starts no rest, unlike
  // being offline, so the next batch gets through to the product's server.
  expect(await first).toHaveProperty('error');
  expect(await service.translateBatch(batch(['二']))).toEqual({ texts: ['二!'] });
  // The first request was not cancelled when its time was up. Its late answer still goes into the
  // cache, a moment after the promise resolves, which is why the check is repeated.
  late.resolve({ lines: ['一!'] });
  await vi.waitFor(async () => {
    expect(await service.translate(line('一'))).toEqual({ text: '一!', cached: true });
  });
});

test('the key reaches its service and nobody else', async () => {
  // Mocked so that whatever is logged can be searched for the key.
  const logged = (['log', 'warn', 'error'] as const).map((name) =>
    vi.spyOn(console, name).mockReturnValue(),
  );
  const { service, statuses, stored } = start({ ...chat(), apiKey: 'secret-key' });
  // The calls run in the order of the array. The blank key in the save must leave the old one in
  // place, which the check of the stored settings confirms.
  const seen = [
    await service.configuration.view(),
    await service.translate(line('猫だ')),
    await service.test(),
    await service.configuration.save({ model: 'large', apiKey: '  ' }),
    statuses,
    logged.map(({ mock }) => mock.calls),
  ];
  expect(seen.slice(0, 4)).toMatchObject([
    { provider: 'custom', model: 'small', hasKey: true },
    { error: 'API Key 无效或没有权限（401）' },
    { ok: false, message: '连接失败：API Key 无效或没有权限（401）' },
    { model: 'large', hasKey: true },
  ]);
  expect(JSON.stringify(seen)).not.toContain('secret-key');
  expect(stored()).toMatchObject({ apiKey: 'secret-key', model: 'large' });
  // Null, unlike a blank text, removes the key. A provider that needs one is then switched off and
  // cannot simply be toggled on again.
  expect(await service.configuration.save({ apiKey: null })).toMatchObject({
    enabled: false,
    hasKey: false,
  });
  expect(await service.configuration.toggle(true)).toEqual({ needsPage: true });
});

test('a key stays with the service that it was given for, and is there on the way back', async () => {
  const { configuration } = start({ ...chat(), apiKey: 'mine' }).service;
  // Each choice is saved on top of those before it, and `keys` has the key in force after each.
  // For a custom service the host decides: another host gets none, while `/v1` on the first host
  // gets `mine` back. Removing the key of `openai` leaves the custom one alone.
  const choices = [
    { provider: 'openai' },
    { provider: 'openai', apiKey: 'its own' },
    { provider: 'custom', baseURL: 'https://else.example', model: 'small' },
    { provider: 'google' },
    { provider: 'custom', baseURL: `${services.url}/v1`, model: 'small' },
    { provider: 'openai' },
    { apiKey: null },
    { provider: 'custom', baseURL: services.url, model: 'small' },
  ] as const;
  const keys: string[] = [];
  for (const choice of choices) {
    await configuration.save(choice);
    keys.push((await configuration.read()).apiKey);
  }
  expect(keys).toEqual(['', 'its own', '', '', 'mine', 'its own', '', 'mine']);
});

test.each([
  { request: { text: '' }, answer: { skipped: 'unsupported' } },
  { request: { text: 'あ'.repeat(401) }, answer: { skipped: 'unsupported' } },
  { request: { task: 'literal', word: '猫' }, answer: { skipped: 'unsupported' } },
  { config: { enabled: false }, answer: { skipped: 'off' } },
  { config: { enabled: false }, request: { googleWhenOff: true }, answer: ANSWER },
  { request: { task: 'gloss', word: '猫' }, answer: { text: 'zh-CN: 猫' } },
] as const)('answers $request with $answer', async ({ request, config, answer }) => {
  // A case without `request` or `config` has undefined there: the parameter of `line` falls back
  // to an empty object, and the spread adds nothing.
  const { service } = start({ provider: 'google', ...config });
  expect(await service.translate(line('猫だ', request))).toMatchObject(answer);
});

test.each(['deepseek', 'openai'] as const)('the model of %s answers', async (provider) => {
  const host = TRANSLATE_PROVIDERS[provider].baseURL;
  // The provider's address is swapped for the local server's just before the request goes out, so
  // the service works with its real settings and the provider itself is not called.
  const { service } = start(
    { provider, apiKey: services.chatKeys[0] },
    { fetch: (address, init) => fetch(String(address).replace(host, services.url), init) },
  );
  expect(await service.translate(line('猫だ'))).toMatchObject({ text: 'zh-Hans: 猫だ' });
});

test.each([
  { content: '<think>\nA cat.\n</think>\n\n是猫。', reply: { text: '是猫。' } },
  { content: 'A cat.\n</think>\n\n是猫。', reply: { text: '是猫。' } },
  { content: '<think>\nOkay, the user wants', reply: { error: '请求失败（200）' } },
])('what a model thinks is no translation: $content', async ({ content, reply }) => {
  // The closing tag is enough to tell where the thinking ends, even without an opening one. A
  // thought that never ends leaves no translation, so the reply is an error despite the status
  // 200.
  const body = { choices: [{ message: { content } }] };
  services.faults.add({ on: CHAT, answer: { status: 200, body } });
  expect(await start(chat()).service.translate(line('猫だ'))).toMatchObject(reply);
});

test('a language model gets the line, the word and its reading, and says what it cost', async () => {
  services.settings.goneModels = [];
  const { service, usages } = start({ ...chat(), provider: 'custom', model: 'gpt-4o-mini' });
  const gloss = line('猫だ', { task: 'gloss', word: '猫', reading: 'ねこ' });
  const literal = line('猫と犬だ', { task: 'literal', word: '猫 | 犬' });
  expect(await service.translate(gloss)).toMatchObject({ text: 'zh-Hans: 猫' });
  expect(await service.translate(literal)).toMatchObject({ text: 'zh-Hans: 猫 | zh-Hans: 犬' });
  const [, user] = JSON.parse(services.requests[0]?.body ?? '').messages;
  expect(user).toEqual({ role: 'user', content: '词：猫（ねこ）\n句子：猫だ' });
  // Tokens are added once the answer is there, so the cost shows in the last usage published, not
  // in the one from the start of the call.
  expect(usages.at(-1)?.costUsd).toBeGreaterThan(0);
});
