import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServices } from '../fixtures/services';
import { launchApp, type RunningApp } from './support/launchApp';

let app: RunningApp;
let ui: Page;
beforeAll(async () => {
  app = await launchApp();
  ui = await app.page('app');
  await app.page('service');
});
afterAll(() => app.close());

const ask = (request: { readonly type: string; readonly [field: string]: unknown }) =>
  ui.evaluate((request) => browser.runtime.sendMessage(request), request);

test('the service page looks words up, converts text, glosses and groups it', async () => {
  const answers = await Promise.all([
    ask({ type: 'LOOKUP_MANY', queries: [{ lemma: '猫', reading: 'ねこ', pos: '名詞' }] }),
    ask({ type: 'LOOKUP_EN', words: ['cats', 'zzyzx'] }),
    ask({ type: 'LOOKUP_EN_PHRASES', phrases: ['look forward to'] }),
    ask({ type: 'CV_CONVERT', text: '猫だ\n', ruby: [] }),
    ask({ type: 'ZH_GLOSS', words: [{ lemma: '食べる', reading: 'たべる' }] }),
    ask({ type: 'EN_BREAKS', lines: ["I want to go because it's late", 'No. Wait.'] }),
    ask({ type: 'RULES_CHECK', force: 'yes' }),
  ]);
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

test('only the service page reads the answers of servers that are open to no page', async () => {
  const services = await createServices();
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
  expect(await service.evaluate(ask, args)).toBe(200);
  expect(await ui.evaluate(ask, args)).toBe('TypeError: Failed to fetch');
  await services.close();
});
