/*
 * Runs the localiser in a real browser page, since it depends on mutation observers, shadow roots
 * and child windows. `CODE` sets the page up and puts its helpers on `globalThis.app`; the tests
 * then switch languages there and compare the texts they read back. All tests share that one page,
 * so each chooses its language first and what one leaves behind is there for the next.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../fixtures/browser';
import type * as i18n from '..';
import type * as dom from '.';

/**
 * Exists for the types only. The callbacks of `evaluate` run inside the page, where `CODE` has set
 * `app`.
 */
declare const app: typeof i18n &
  typeof dom & { shown(): string; child: Document; choose(lang: i18n.UiLang): Promise<string> };

/**
 * Nearly every element stands for one rule of exclusion, and their order is that of the lines
 * `shown()` returns. The empty `div` becomes a shadow host.
 */
const HTML = `<!doctype html><html lang="zh-CN"><head><title>设置</title></head><body>
<p title="暂停"> 字幕 </p>
<textarea placeholder="搜索">字幕</textarea>
<p lang="ja" title="暂停">字幕</p>
<p class="jp">字幕</p>
<p data-no-i18n>字幕</p>
<p contenteditable title="暂停">字幕</p>
<p data-no-i18n-attrs title="暂停">字幕</p>
<p data-i18n-content lang="zh-CN" title="暂停">字幕</p>
<p lang="zh-CN">暂停</p>
<div></div></body></html>`;

/**
 * `choose` plays the part of the settings: it tells the listeners, waits for the language's texts,
 * and lets a zero timeout pass so that pending promise callbacks and mutation records are handled
 * before anything is read.
 */
const CODE = `
import * as i18n from './src/i18n';
import * as dom from './src/i18n/dom';

document.querySelector('div').attachShadow({ mode: 'open' }).innerHTML = '<b title="暂停">字幕</b>';
const child = open('', 'child').document;
child.body.innerHTML = '<i title="暂停">字幕</i>';

const read = (root) => [...root.children].map((el) => [
  ...['lang', 'title', 'placeholder'].map((name) => el.getAttribute(name)),
  el.textContent.trim(),
  ...(el.shadowRoot ? read(el.shadowRoot) : []),
].filter(Boolean).join(' '));
const shown = () => [document.title, ...read(document.body), ...read(child.body)].join('\\n');

let uiLang = 'zh-Hans';
const listeners = [];
dom.initUiLang({ loadSettings: async () => ({ uiLang }), watchSettings: (hear) => listeners.push(hear) });
dom.localizeDom(document.querySelector('div').shadowRoot);
dom.localizeDocument(child);

async function choose(lang) {
  uiLang = lang;
  for (const hear of listeners) hear({ uiLang });
  await i18n.ensureUiLang(lang);
  await new Promise((done) => setTimeout(done));
  return shown();
}
globalThis.app = { ...i18n, ...dom, shown, child, choose };`;

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(HTML, CODE);
});
// `browser` is still unset when opening the page failed; `?.` keeps that error from being followed
// by a second one.
afterAll(() => browser?.close());

test('a page changes its language in place and gets its own texts back', async () => {
  const seen = await browser.page.evaluate(async () => ({
    source: app.shown(),
    english: await app.choose('en'),
    stored: localStorage.getItem('wq-ui-lang'),
    traditional: await app.choose('zh-Hant'),
    german: await app.choose('de'),
    back: await app.choose('zh-Hans'),
  }));
  // The `textarea` keeps its content but not its placeholder, and `contenteditable` does the same
  // with its title. Japanese content keeps both. Explanations marked `data-i18n-content` stay
  // Chinese along with their `lang`, while the plain `zh-CN` paragraph becomes `en`. The last
  // three lines are the shadow host, the text inside it and the child window.
  expect(seen.english.split('\n')).toEqual([
    'Settings',
    'Pause Subtitles',
    'Search 字幕',
    'ja 暂停 字幕',
    '字幕',
    '字幕',
    'Pause 字幕',
    '暂停 Subtitles',
    'zh-CN 暂停 字幕',
    'en Pause',
    'en Pause Subtitles',
    'Pause Subtitles',
  ]);
  expect(seen.stored).toBe('en');
  // With its own texts or, as long as it has none, in English.
  expect(seen.german).not.toMatch(/^设置/);
  expect(seen.traditional).toContain('zh-Hant 暫停 字幕');
  // Holds because the sources are remembered and put back, `zh-CN` included; nothing is translated
  // backwards.
  expect(seen.back).toBe(seen.source);
});

test('what is taught gets Traditional characters and keeps its words', async () => {
  const shown = await browser.page.evaluate(async () => {
    await app.choose('zh-Hant');
    const content = document.querySelector('[data-i18n-content]');
    if (!content) throw new Error('The page has changed');
    const parts = [
      '访问对象，支持',
      '头发，皇后，后面',
      '难吃的，秘密的奥秘',
      '台灣的里長說只有他',
      '会社に行く',
      '访问',
    ];
    content.innerHTML = parts.map((part) => `<i>${part}</i>`).join('');
    // Set in the same task as `innerHTML`, so the mark is in place before the observer handles the
    // new nodes.
    content.lastElementChild?.setAttribute('data-no-i18n', '');
    // The dictionary for content loads after the interface texts and `choose` does not wait for
    // it, so this polls until the first word has changed.
    while (!content.textContent?.startsWith('訪')) await new Promise((done) => setTimeout(done, 9));
    const texts = [...content.children].map((el) => el.textContent);
    // Puts the paragraph's own text back for the tests that follow.
    content.textContent = '字幕';
    return texts;
  });
  // The same simplified character can need different forms: 后 stays in 皇后 but becomes 後 in 后面.
  // Text already in Traditional characters or in Japanese comes through unchanged, and so does the
  // last part because of its mark.
  expect(shown).toEqual([
    '訪問對象，支持',
    '頭髮，皇后，後面',
    '難吃的，秘密的奧秘',
    '台灣的里長說只有他',
    '会社に行く',
    '访问',
  ]);
});

test('names in a sentence stay as they are, and the sentence follows the language', async () => {
  const seen = await browser.page.evaluate(async () => {
    await app.choose('zh-Hant');
    const first = document.querySelector('p');
    if (!first) throw new Error('The page has changed');
    // The sentence is written while the page is in Traditional Chinese, yet it must still turn
    // into the other languages afterwards.
    first.textContent = app.localizeWith('正在扫 {s}… 已找到 {n} 部', { s: '国宝', n: 1 });
    const texts: (string | null)[] = [];
    for (const lang of ['zh-Hant', 'en', 'zh-Hans'] as const) {
      await app.choose(lang);
      texts.push(first.textContent);
    }
    return texts;
  });
  // 国宝 keeps its simplified characters even in the Traditional sentence, and the count of 1
  // selects the English singular, `1 title found`.
  expect(seen).toEqual([
    '正在掃 国宝… 已找到 1 部',
    'Scanning 国宝… 1 title found',
    '正在扫 国宝… 已找到 1 部',
  ]);
});

test('a converted page follows what others change in it', async () => {
  const seen = await browser.page.evaluate(async () => {
    await app.choose('en');
    const first = document.querySelector('p');
    const text = first?.firstChild;
    if (!first || !text) throw new Error('The page has changed');
    const texts: (string | null)[] = [];
    const settle = async (change: () => void) => {
      change();
      // Mutation observers report in a microtask, so the conversion is done by the time this
      // timeout fires.
      await new Promise((done) => setTimeout(done));
      texts.push(first.textContent, first.title);
    };
    // Neither value is what the localiser last wrote, so both count as new sources and are
    // converted.
    await settle(() => {
      text.nodeValue = '设置';
      first.title = '搜索';
    });
    // The class excludes the element after it was converted, which must bring back the Chinese
    // sources; removing it converts them again.
    await settle(() => first.classList.add('ja'));
    await settle(() => first.classList.remove('ja'));
    // This brings in a new text node with no remembered source, while the title keeps its own.
    await settle(() => first.replaceChildren('暂停'));
    await app.choose('zh-Hans');
    texts.push(first.textContent, first.title);
    return texts;
  });
  // Pairs of text and title, one for each change. The last pair shows the newest sources, not the
  // texts the page began with.
  expect(seen).toEqual([
    'Settings',
    'Search',
    '设置',
    '搜索',
    'Settings',
    'Search',
    'Pause',
    'Search',
    '暂停',
    '搜索',
  ]);
});

test('the last choice stays, though the texts of an earlier one arrive after it', async () => {
  const title = await browser.page.evaluate(async () => {
    await app.choose('en');
    // French is asked for first and its texts still have to load, while English is ready and shows
    // at once. When French arrives it is no longer the language wanted, so the title must stay
    // English. Waiting for both calls makes sure the late arrival has happened.
    await Promise.all([app.choose('fr'), app.choose('en')]);
    return document.title;
  });
  expect(title).toBe('Settings');
});
