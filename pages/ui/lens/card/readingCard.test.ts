// The card in a real page.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../../fixtures/browser';
import type { Settings } from '../../../../src/settings/allDefaults';
import type { CvLine } from '../convertedLine';
import type { createReadingCard, ReadingCard } from './readingCard';

/**
 * These four exist only in the browser page, where `beforeAll` puts them on the global object.
 * They can be used just inside functions given to `evaluate`.
 */
declare const makeCard: typeof createReadingCard;
declare const card: ReadingCard;
declare const settings: Settings;
/**
 * One entry for each translation asked for, in that order; calling it delivers the text.
 */
declare const answers: ((text: string) => void)[];

/**
 * Page rules do not match inside a shadow tree, but inherited properties and custom properties
 * reach it through the host. This sheet therefore attacks both ways, and its paragraph bears the
 * card's own class names to show whether card styles leak out.
 */
const HOSTILE = `<!doctype html><html lang="zh-Hans"><style id="hostile">
* { all: unset !important; color: red !important; font: 40px monospace !important; --t1: red; }
:root { --pop: red; --fs-body: 90px; letter-spacing: 1em !important; }
div, section, span, button { display: none !important; }
html, body, p { display: block !important; }
</style><body><p class="card row">正文</p></body></html>`;

const LINE: CvLine = {
  text: '船だ。',
  words: [],
  tokens: [],
  blocks: [
    { kind: 'kanji', top: 'ふね', bottom: '船', start: 0, end: 1, word: 0 },
    { kind: 'kana', top: 'だ', bottom: null, start: 1, end: 2, word: 1 },
    { kind: 'punct', top: '。', bottom: null, start: 2, end: 3, word: 2 },
  ],
};

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    HOSTILE,
    `import { createReadingCard } from './pages/ui/lens/card/readingCard';
     import { DEFAULT_SETTINGS } from './src/settings/allDefaults';
     Object.assign(globalThis, {
       ...{ makeCard: createReadingCard, settings: DEFAULT_SETTINGS, answers: [] },
     });`,
  );
  await browser.page.evaluate(() => {
    const host = document.createElement('wq-float');
    document.body.append(host);
    const made = makeCard(host.attachShadow({ mode: 'open' }), {
      player: { play: async () => {}, stop: () => {}, playing: () => false },
      // Stays open until a test calls the stored function, so answers can come in any order.
      translate: () => new Promise((answer) => answers.push(answer)),
      typingSamples: () => Promise.reject(new Error('silence')),
      onWord: () => {},
      onSpeak: () => ({ browser: { text: '', words: [] } }),
      keepsOpen: () => false,
      onTranslateToggle: () => {},
      onResize: () => {},
      onClose: () => {},
    });
    made.setSettings(settings);
    Object.assign(globalThis, { card: made });
  });
});
afterAll(() => browser?.close());

/**
 * The function runs in the page and sees no variables from here, so the line and the position are
 * passed along. The anchor has no `right`, so `placeCard` won't try beside the text.
 */
const open = (line: CvLine, left = 100) =>
  browser.page.evaluate(([shown, x]) => card.open([shown], { left: x, top: 80, bottom: 100 }), [
    line,
    left,
  ] as const);

test('looks the same on every page, and changes none', async () => {
  const { page } = browser;
  await open(LINE);
  // For this anchor `placeCard` gives left 100 and top 108, so the clip starts 4 pixels inside the
  // card and shows little but the card itself.
  const look = () => page.screenshot({ clip: { x: 104, y: 112, width: 380, height: 90 } });
  const widthOfText = () =>
    page.locator('p').evaluate((text) => text.getBoundingClientRect().width);
  const [onHostilePage, width] = [await look(), await widthOfText()];
  // The first picture has to be taken before this, as the sheet does not come back.
  await page.evaluate(() => document.getElementById('hostile')?.remove());
  expect((await look()).equals(onHostilePage)).toBe(true);
  expect(width).toBe(await page.evaluate(() => innerWidth));
});

test('stays where it was pinned, and shows no late translation of an earlier text', async () => {
  const { page } = browser;
  const inside = page.locator('wq-float');
  await open(LINE);
  await inside.getByRole('button', { name: /^固定卡片/ }).click();
  const placeOf = () => inside.getByRole('dialog').boundingBox();
  const before = await placeOf();
  // Forgets the requests so far, so that the two texts opened next are at 0 and 1.
  await page.evaluate(() => answers.splice(0));
  // Without the pin, this anchor would take the card to another place.
  await open(LINE, 300);
  await page.keyboard.press('Escape');
  await page.mouse.click(700, 500);
  expect(await placeOf()).toEqual(before);

  await open({ ...LINE, text: '港だ。' }, 300);
  await page.evaluate(() => {
    // The later request is answered first, so the earlier one's text arrives when it is no longer
    // wanted.
    const [early, late] = answers;
    late?.('港口');
    early?.('船');
  });
  await inside.getByText('港口').waitFor();
  // The one that is found is the kanji in the text itself, as the blocks are still those of
  // `LINE`. The dropped translation would make it two.
  expect(await inside.getByText('船', { exact: true }).count()).toBe(1);
});
