/*
 * Sends requests to the background page and compares its answers, refusals included. Most go out
 * from the application's page the usual way; where the sender matters, a message with an invented
 * address is emitted directly in the background page. Refusals come back as ordinary answers with
 * an error field, so many requests can be sent together without one of them breaking the rest. The
 * last test leaves messages aside and compares what the two pages may fetch.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServices } from '../fixtures/services';
import { launchApp, type RunningApp } from './support/launchApp';

let app: RunningApp;
let ui: Page;
beforeAll(async () => {
  app = await launchApp();
  ui = await app.page('app');
  // The tests ask the background page from the start, so setting up waits until it is there.
  await app.page('service');
});
afterAll(() => app.close());

const ask = (request: { readonly type: string; readonly [field: string]: unknown }) =>
  ui.evaluate((request) => browser.runtime.sendMessage(request), request);

test('the background page looks words up, converts text, glosses and groups it', async () => {
  const answers = await Promise.all([
    ask({ type: 'LOOKUP_MANY', queries: [{ lemma: '猫', reading: 'ねこ', pos: '名詞' }] }),
    ask({ type: 'LOOKUP_EN', words: ['cats', 'zzyzx'] }),
    ask({ type: 'LOOKUP_EN_PHRASES', phrases: ['look forward to'] }),
    ask({ type: 'CV_CONVERT', text: '猫だ\n', ruby: [] }),
    ask({ type: 'ZH_GLOSS', words: [{ lemma: '食べる', reading: 'たべる' }] }),
    ask({ type: 'EN_BREAKS', lines: ["I want to go because it's late", 'No. Wait.'] }),
    ask({ type: 'RULES_CHECK', force: 'yes' }),
  ]);
  // The answers stand in the order of the requests. Objects may hold more fields than are listed,
  // but the arrays must have the same length. An unknown word such as 'zzyzx' gives null in its
  // place instead of being left out, and the line break in '猫だ\n' makes a second, empty line.
  expect(answers).toMatchObject([
    [{ kanji: ['猫'], kana: ['ねこ', 'ネコ'] }],
    [{ headword: 'cat' }, null],
    [{ text: 'look forward to', gloss: '期待' }],
    { lines: [{ blocks: [{ top: 'ねこ', bottom: '猫' }, { top: 'だ' }] }, { text: '' }] },
    [['吃']],
    [[8, 10], null],
    { error: '请求格式不对' },
  ]);
});

/** Asks as if the message came from another address than the application page's. */
async function askFrom(url: string, requests: readonly { readonly type: string }[]) {
  const service = await app.page('service');
  return service.evaluate(
    async ([url, requests]) => {
      // The ordinary way of sending would fill in the real sender. Emitting the event by hand lets
      // the test choose the address.
      const { emit } = browser.runtime.onMessage as unknown as {
        emit(request: unknown, sender: unknown, answer: (value: unknown) => void): void;
      };
      const answers: unknown[] = [];
      for (const request of requests) {
        const sender = { id: browser.runtime.id, url };
        // Each request waits for the answer to the one before. The test of the embedded page
        // relies on this order, as its second check must come after the first.
        answers.push(await new Promise((answer) => emit(request, sender, answer)));
      }
      return answers;
    },
    [url, requests] as const,
  );
}

/**
 * The fields that several cases share; each case spreads them and replaces the one it is about,
 * such as the task or the language.
 */
const translate = { task: 'translate', sourceLang: 'ja', lang: 'en', episode: '', text: '' };
const batch = { sourceLang: 'ja', lang: 'en', episode: '', texts: [] };
const BAD = '请求格式不对';

test('wrong fields are refused with a reason', async () => {
  // Each pair holds a request and the reason it must be refused with. Some are too long: 81
  // characters for a phrase, 2001 for a text to convert, 513 for an API key. The name 'toString'
  // is tried because every plain object inherits it, so a careless lookup in a table would find
  // something there. A hash is refused for the privacy page, although a later test shows the same
  // one accepted for the player.
  const refused = [
    [{ type: 'TOKENIZE_EPISODE', key: '', lines: [] }, '分词请求格式不对'],
    [{ type: 'LOOKUP_MANY', queries: [{}] }, '查词请求格式不对'],
    [{ type: 'LOOKUP_EN', words: [''] }, '查词请求格式不对'],
    [{ type: 'LOOKUP_EN_PHRASES', phrases: ['a'.repeat(81)] }, '短语查词请求格式不对'],
    [{ type: 'CLEAR_TOKEN_CACHE', force: true }, BAD],
    [{ type: 'CV_CONVERT', text: 'あ'.repeat(2001), ruby: [] }, BAD],
    [{ type: 'ZH_GLOSS', words: [{ lemma: '猫' }] }, BAD],
    [{ type: 'KATA_EN_GOOGLE', words: Array(301).fill('ア') }, BAD],
    [{ type: 'TRANSLATE', req: { ...translate, sourceLang: 'bn' } }, BAD],
    [{ type: 'TRANSLATE', req: { ...translate, task: 'sing' } }, BAD],
    [{ type: 'TRANSLATE_BATCH', req: { ...batch, texts: Array(121).fill('') } }, BAD],
    [{ type: 'TRANSLATE_SAVE', patch: { apiKey: 'k'.repeat(513) } }, BAD],
    [{ type: 'TRANSLATE_SAVE', patch: { provider: 'toString' } }, BAD],
    [{ type: 'TRANSLATE_TOGGLE', on: 'yes' }, BAD],
    [{ type: 'AI_EXPLAIN', text: ' ', lang: 'ja', target: 'en' }, BAD],
    [{ type: 'AI_FEEDBACK', id: 'A'.repeat(64) }, BAD],
    [{ type: 'EXPLAIN_NEED', ids: Array(301).fill('a') }, BAD],
    [{ type: 'SPEAK', req: { lang: 'ja', text: 'ね' } }, BAD],
    [{ type: 'CLEAR_TTS_CACHE', force: true }, BAD],
    [{ type: 'OPEN_PAGE', page: 'toString' }, '没有这个页面'],
    [{ type: 'OPEN_PAGE', page: 'player', hash: '#ep=1' }, BAD],
    [{ type: 'OPEN_PAGE', page: 'privacy', hash: '#ep=0123456789abcdef&t=5' }, BAD],
    [{ type: 'EMBED_TOKEN', page: 'player' }, BAD],
    [{ type: 'TELEMETRY_ACTION', name: 'toString' }, BAD],
    [{ type: 'TELEMETRY_ERROR', name: 'lookup' }, BAD],
    [{ type: 'DICTATION_STATS', payload: { session: {} } }, BAD],
    [{ type: 'RECS_CHANNELS', lang: 'bn', ui: 'zh' }, BAD],
    [{ type: 'CREATORS_ADD', channelId: 'UC1', title: '' }, BAD],
    [{ type: 'CREATORS_UPDATES_SEEN', through: 0 }, BAD],
    [{ type: 'UPDATE_APPLY' }, '现在没有可以安装的新版本'],
    [{ type: 'PING' }, '此操作只能在 Tessaline 自己的界面里进行'],
  ] as const;
  const answers = await Promise.all(refused.map(([request]) => ask(request)));
  // Compared in full, so a refusal may carry nothing besides its error.
  expect(answers).toEqual(refused.map(([, error]) => ({ error })));
});

test('the host gets no answer that is meant for pages', async () => {
  // These requests carry a type and no fields. That CV_CONVERT without a text is still refused
  // because of its sender shows that the sender is checked before the fields.
  const types = `
    TRANSLATE TRANSLATE_BATCH TRANSLATE_CONFIG TRANSLATE_SAVE TRANSLATE_TEST TRANSLATE_TOGGLE
    TRANSLATE_CLEAR_CACHE CV_CONVERT ZH_GLOSS KATA_EN_GOOGLE RULES_CHECK CLEAR_TOKEN_CACHE
    EXPLAIN_NEED SPEAK CLEAR_TTS_CACHE PRACTICE_SAMPLES DICTATION_STATS DICTATION_WEAK_WORDS`
    .trim()
    .split(/\s+/);
  const answers = await askFrom(
    'app://main/',
    types.map((type) => ({ type })),
  );
  expect(answers).toEqual(types.map(() => ({ error: '此操作只能在插件页面里进行' })));
});

test('a second click opens no second page, and an embedded page is let in once', async () => {
  // The routes are collected on the global object of the page, because the later poll runs in a
  // scope of its own.
  await ui.evaluate(() => {
    const opened: string[] = [];
    Object.assign(globalThis, { opened });
    tessaline.onRoute((path) => opened.push(path));
  });
  const hash = '#ep=0123456789abcdef&t=5';
  // Sent one after another, so the second 'translate' really follows the first. Three requests
  // leave two routes.
  for (const page of ['translate', 'translate', 'account']) await ask({ type: 'OPEN_PAGE', page });
  await ask({ type: 'OPEN_PAGE', page: 'player', hash });
  await expect
    .poll(() => ui.evaluate('opened'))
    .toEqual(['/translate.html', '/account.html?window=popup', `/player.html${hash}`]);

  // The address returned for embedding carries the token in its embed parameter, and the same
  // address then serves as the sender of the check.
  const { url } = (await ask({ type: 'EMBED_TOKEN', page: 'account' })) as { url: string };
  const check = { type: 'EMBED_CHECK', token: new URL(url).searchParams.get('embed') };
  // The first check uses the token up: the same request is answered with true and then with false.
  expect(await askFrom(url, [check, check])).toEqual([true, false]);
});

test('only the background page reads the answers of servers that are open to no page', async () => {
  const services = await createServices();
  // A refusal tells more than silence would: the translator's others ways are tried then.
  const translate = (url: string) =>
    fetch(`${url}/translate_a/single?q=a`).then(({ status }) => status, String);
  // The function is sent to the page as source text, so the address and the key must come in as
  // arguments; nothing around it can be reached from there. It gives the status, or the error as
  // text when the fetch itself fails.
  const ask = async ([url, key]: readonly [string, string]) => {
    const answer = await fetch(`${url}/chat/completions`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${key}` },
      body: JSON.stringify({ model: 'm', messages: [{ role: 'user', content: '猫' }] }),
    }).catch(String);
    return typeof answer === 'string' ? answer : answer.status;
  };
  const service = await app.page('service');
  const args = [services.url, services.chatKeys[0] ?? ''] as const;
  // The same request succeeds in one page and fails in the other, so the difference lies in the
  // page and not in the server.
  expect(await service.evaluate(ask, args)).toBe(200);
  expect(await ui.evaluate(ask, args)).toBe('TypeError: Failed to fetch');
  // A 400 is enough here: a page that may not read the answer wouldn't learn any status at all.
  expect(await service.evaluate(translate, services.url)).toBe(400);
  expect(await ui.evaluate(translate, services.url)).toBe('TypeError: Failed to fetch');
  await services.close();
});
