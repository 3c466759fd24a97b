/*
 * Runs `takeScrollKeys` in a real browser page with two scrollable parts, `main` and `aside`, and
 * checks which of them each key scrolls.
 */
import { expect, test } from 'vitest';
import { openBrowserPage } from '../../../../fixtures/browser';

/**
 * The listener captures because an element's `scrollend` doesn't bubble up to the document.
 */
const CODE = `
import { takeScrollKeys } from './pages/ui/kit/keys/takeScrollKeys';
takeScrollKeys(document.querySelector('main'));
globalThis.watchScroll = () => {
  globalThis.scrolled = new Promise((resolve) => {
    const end = ({ target }) => resolve(target.localName);
    document.addEventListener('scrollend', end, { capture: true, once: true });
  });
};
`;
const part = (name: string) =>
  `<${name} style="height:200px;overflow:auto"><p style="height:2000px">text</p></${name}>`;

test('the keys scroll the text, unless another list was clicked', async () => {
  const { page, close } = await openBrowserPage(
    `<!doctype html><body><header><button>x</button></header>${part('main')}${part('aside')}</body>`,
    CODE,
  );
  const scrolledBy = async (key: string) => {
    // Listening starts before the press, or a quick scroll could end unheard.
    await page.evaluate('watchScroll()');
    await page.keyboard.press(key);
    return page.evaluate('scrolled');
  };
  expect(await scrolledBy('PageDown')).toBe('main');
  await page.click('aside');
  expect(await scrolledBy('PageDown')).toBe('aside');
  // The button stands in nothing that scrolls, so this press gives the keys back to `main`, which
  // `aside` had taken.
  await page.click('button');
  expect(await scrolledBy('PageDown')).toBe('main');
  expect(await scrolledBy('End')).toBe('main');
  await close();
});
