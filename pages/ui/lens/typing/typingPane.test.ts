// The pane in a real page: what a learner sees and hears while typing.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage, stopTime } from '../../../../fixtures/browser';
import type { createTypingPane, TypingPane } from '.';

declare const makePane: typeof createTypingPane;
declare const pane: TypingPane;
declare const heard: string[];

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    '<!doctype html><body></body>',
    `import { createTypingPane } from './pages/ui/lens/typing';
     Object.assign(globalThis, { makePane: createTypingPane, heard: [] });`,
  );
  await stopTime(browser.page);
  await browser.page.evaluate(() => {
    const blocks = [
      { kind: 'kanji', top: 'ふね', bottom: '船', start: 0, end: 1, word: 0 },
      { kind: 'punct', top: '。', bottom: null, start: 1, end: 2, word: 1 },
      { kind: 'punct', top: '」', bottom: null, start: 2, end: 3, word: 2 },
      { kind: 'kana', top: 'きた', bottom: null, start: 3, end: 5, word: 3 },
    ] as const;
    const made = makePane(document, [{ text: '船。」きた', words: [], tokens: [], blocks }], {
      sound: {
        setEnabled: () => {},
        warm: () => {},
        key: () => heard.push('key'),
        error: () => heard.push('error'),
        pass: () => heard.push('pass'),
      },
      translation: (text) => heard.push(text),
      onSentence: () => heard.push('next'),
      onExit: () => heard.push('exit'),
    });
    Object.assign(globalThis, { pane: made });
    document.body.append(made.head, made.el);
    document.addEventListener('keydown', (event) => {
      if (!made.key(event)) heard.push(`left ${event.key}`);
    });
  });
});
afterAll(() => browser?.close());

/** Presses the keys, and answers what was heard since. */
async function press(...keys: readonly string[]) {
  await browser.page.evaluate(() => heard.splice(0));
  for (const key of keys) await browser.page.keyboard.press(key);
  return browser.page.evaluate(() => [...heard]);
}

const shown = () =>
  browser.page.evaluate(() => ({
    chars: [...document.querySelectorAll<HTMLElement>('.pr-ch')].map(
      ({ textContent, dataset }) =>
        `${textContent} ${dataset.state}${dataset.caret === undefined ? '' : ' |'}`,
    ),
    keys: document.querySelector<HTMLElement>('.pr-roma:not([hidden])')?.textContent,
    count: pane.head.querySelector('.count')?.textContent,
  }));

test('leads through the sentences, and tells each key what became of it', async () => {
  expect(await shown()).toEqual({
    chars: ['ふ now |', 'ね pending', '。 skip', '」 skip'],
    keys: undefined,
    count: '1 / 2',
  });
  expect(await press('f')).toEqual(['key']);
  expect((await shown()).keys).toBe('f');
  expect(await press('u')).toEqual(['key']);
  // The keys of a finished unit stay over it for a moment.
  expect(await shown()).toMatchObject({
    chars: ['ふ done', 'ね now |', '。 skip', '」 skip'],
    keys: 'fu',
  });
  // Only the first wrong key sounds, until it is taken back.
  expect(await press('k', 'a', 'a', 'Enter')).toEqual(['key', 'error']);
  expect((await shown()).chars[1]).toBe('ね error |');
  expect(await press('Backspace', 'n', 'e')).toEqual(['key', 'key', 'pass']);

  // Whoever does not want to wait for the next sentence goes there.
  expect(await press('ArrowRight')).toEqual(['きた', 'next']);
  await browser.page.clock.runFor(1400);
  expect((await shown()).count).toBe('2 / 2');

  expect(await press('k', 'i', 't', 'a')).toEqual(['key', 'key', 'key', 'pass']);
  await browser.page.clock.runFor(1400);
  await browser.page.getByRole('button', { name: '再练一遍' }).click();
  expect((await shown()).count).toBe('1 / 2');
  expect(await press('Control+c', 'Escape')).toEqual(['left Control', 'left c', 'exit']);
});
