// The card in a real page, whose own styles are after it.
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../../fixtures/browser';
import type { WordCardData } from '../../stores/study';
import type { createLookupCard, LookupCard } from './lookupCard';

/**
 * These exist only as globals inside the browser page. Callbacks given to `evaluate` run there, so
 * the declarations serve the type checker and nothing in the test process may touch them.
 */
declare const makeCard: typeof createLookupCard;
declare const card: LookupCard;
declare const root: ShadowRoot;
declare const heard: string[];

/**
 * The last rule names the host's own tag, and the custom properties would inherit through the
 * shadow boundary, which `all: initial` doesn't stop. The paragraph has the class `card` on
 * purpose, to show whether the card's styles leak out.
 */
const HOSTILE = `<!doctype html><html lang="zh-Hans"><style>
* { all: unset !important; display: none !important; color: red !important; font: 40px monospace !important; }
html, body, p { display: block !important; }
:root { --t1: red; --s2: 90px; }
kiv-lookup { opacity: 0 !important; width: 5px !important; transform: rotate(9deg) !important; }
</style><body><p class="card">正文</p></body></html>`;

const TOWER: WordCardData = {
  lemma: '灯台',
  reading: 'とうだい',
  pos: '名詞',
  entry: { kanji: ['灯台'], kana: ['とうだい'], pos: [], senses: [['lighthouse']], common: true },
  error: null,
  zh: ['灯塔'],
  hits: [],
  colors: {},
  saved: false,
};

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    HOSTILE,
    `import { createLookupCard } from './pages/ui/lens/lookup';
     Object.assign(globalThis, { makeCard: createLookupCard });`,
  );
  await browser.page.setViewportSize({ width: 800, height: 600 });
});
afterAll(() => browser?.close());

beforeEach(() =>
  browser.page.evaluate(() => {
    // The page outlives each test, but the card and its log are made anew, so `heard` holds only
    // what the current test caused.
    const shared = globalThis as unknown as Record<string, unknown>;
    const said: string[] = [];
    shared.heard = said;
    shared.card = makeCard(document, {
      theme: 'auto',
      closed: true,
      // With a closed root `host.shadowRoot` is null, so this callback is the test's only way to
      // the elements inside.
      onRoot: (made) => {
        shared.root = made;
      },
      speech: {
        speaker: {
          speak: async ({ text }) => void said.push(text),
          stop: () => {},
          playing: () => false,
        },
      },
    });
    card.onClose(() => said.push('closed'));
    card.onSave((isWanted) => said.push(isWanted ? 'save' : 'forget'));
  }),
);

/**
 * The word is a box of 40 by 20 at the given point. A few frames pass so that the resize observer
 * can place the card again before it is measured. The entrance animation moves the card inside the
 * host, so it doesn't disturb the host's box.
 */
const open = (left: number, top: number, data: Partial<WordCardData> = {}) =>
  browser.page.evaluate(
    async ([word, x, y]) => {
      card.open(word, new DOMRect(x, y, 40, 20));
      const frame = () => new Promise((resolve) => requestAnimationFrame(resolve));
      for (let frames = 0; frames < 4; frames++) await frame();
      const { left, top, width, height } = card.host().getBoundingClientRect();
      return { left, top, width, bottom: top + height, height };
    },
    [{ ...TOWER, ...data }, left, top] as const,
  );

test('neither takes styles from the page nor gives it any', async () => {
  await open(300, 400);
  const seen = await browser.page.evaluate(() => {
    const lemma = root.querySelector('.lemma');
    const page = document.querySelector('p');
    if (!lemma || !page) throw new Error('Nothing is shown');
    // A span reports `block` here because items of the flex header are blockified; `inline` would
    // mean that the header's own styles are missing.
    const { color, fontSize, display } = getComputedStyle(lemma);
    const host = getComputedStyle(card.host());
    return {
      lemma: [color, fontSize, display],
      host: [host.opacity, host.transform, host.display],
      page: getComputedStyle(page).width,
      isClosed: card.host().shadowRoot === null,
    };
  });
  expect(seen).toEqual({
    lemma: ['rgb(27, 26, 24)', '24px', 'block'],
    host: ['1', 'none', 'block'],
    page: '800px',
    isClosed: true,
  });
});

test('stands over its word, or where there is room, and never leaves the window', async () => {
  // The middle of the word is 320, less half the card's 320 gives left 160; the bottom is the
  // word's top 400 less the gap of 10. The comparison leaves room for a fraction of a pixel, since
  // `scrollHeight` is a whole number.
  const over = await open(300, 400);
  expect(over).toMatchObject({ left: 160, width: 320 });
  expect(over.bottom).toBeCloseTo(390, 0);
  // Centring would give -140, so left is held at the margin of 8. Nothing fits above, so top is
  // the word's bottom 20 plus 10.
  expect(await open(0, 0)).toMatchObject({ left: 8, top: 30 });
  // Centring would give 640; the limit is 800 - 320 - 8 = 472.
  expect(await open(780, 590)).toMatchObject({ left: 472 });

  // Too long for either side: it keeps to the larger one and scrolls.
  const long = { senses: [Array.from({ length: 200 }, (_, index) => `meaning ${index}`)] };
  const entry = { kanji: [], kana: [], pos: [], common: false, ...long };
  await browser.page.setViewportSize({ width: 800, height: 500 });
  // Above the word there are 260 - 10 - 8 = 242 pixels, below it 500 - 280 - 18 = 202. The side
  // above wins, so the card runs from 8 to 8 + 242 = 250.
  const cut = await open(300, 260, { entry });
  await browser.page.setViewportSize({ width: 800, height: 600 });
  expect([cut.top, cut.bottom]).toEqual([8, 250]);
});

test('is closed by Escape, a press elsewhere and its button, and tells what was wanted', async () => {
  const { page } = browser;
  // A click made by script sends no `pointerdown`, so these presses don't pass through the
  // listener that closes the card on a press elsewhere.
  const press = (control: string) =>
    page.evaluate(
      (name) => root.querySelector<HTMLElement>(`[data-control="${name}"]`)?.click(),
      control,
    );
  await open(300, 400);
  await press('say');
  await press('save');
  // The card only reports the wish and doesn't mark itself saved. Without this call the second
  // press would report `save` again.
  await page.evaluate(() => card.setSaved(true));
  await press('save');
  // This point lies inside the card, which spans 160 to 480 across and ends at 390; the next one,
  // at 5 and 5, lies outside.
  await page.mouse.click(200, 380);
  expect(await page.evaluate(() => card.isOpen())).toBe(true);
  await page.mouse.click(5, 5);
  await open(300, 400);
  await page.keyboard.press('Escape');
  await open(300, 400);
  await press('close');
  expect(await page.evaluate(() => heard)).toEqual([
    ...['とうだい', 'save', 'forget'],
    ...['closed', 'closed', 'closed'],
  ]);
});
