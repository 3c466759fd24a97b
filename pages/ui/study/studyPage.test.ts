// The study page with a sample scene, in a real document.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../fixtures/browser';
import { settled } from '../../../tests/support/settled';

/**
 * The module that runs in the page. The tests reach it only through strings they evaluate, hence
 * the functions put on `globalThis`. Each `render` call gives a full set of props, so `render({})`
 * takes back whatever an earlier call had switched on.
 */
const CODE = `
import { createRoot } from 'react-dom/client';
import { lengthenScript } from './pages/ui/gallery/study/longScript';
import { StudySample } from './pages/ui/gallery/study/StudySample';
import { installMemoryStorage } from './src/browser/memoryStorage';

installMemoryStorage();
const root = createRoot(document.getElementById('root'));
globalThis.lengthen = () => lengthenScript(study.store, 300);
globalThis.render = (props) => root.render(<StudySample lang="ja" {...props} />);
render({});`;

/**
 * One page serves all tests in order, so whatever a test leaves behind, such as the window size,
 * the props or the shadow state, is what the next one starts with. Those that change it for
 * themselves put it back at their end.
 */
let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage('<!doctype html><div id="root"></div>', CODE);
  await browser.page.setViewportSize({ width: 1440, height: 920 });
  await browser.page.emulateMedia({ reducedMotion: 'reduce' });
  // Rendering goes on after the page is open; without this wait the first test could begin before
  // there is a line.
  await browser.page.getByRole('region', { name: '当前字幕' }).waitFor();
});
// If opening the page fails, `browser` is never set, and `?.` keeps this from adding a second
// error.
afterAll(() => browser?.close());

const subtitles = () => browser.page.getByRole('region', { name: '当前字幕' });
const word = (name: string) => browser.page.getByRole('button', { name: `查词：${name}` });
/**
 * Playwright gives null for an element that is not visible. Throwing here spares the callers a
 * check before they calculate with the box.
 */
const boxOf = async (of: ReturnType<typeof word>) => {
  const box = await of.boundingBox();
  if (!box) throw new Error('It is not shown');
  return box;
};

test('lines change in their place, and long ones fit below the picture', async () => {
  const places: string[] = [];
  for (let line = 0; line < 7; line++) {
    await browser.page.evaluate(`study.show(${line})`);
    // Taken for each line anew: the top of its first unit, its last paragraph, which is the
    // translation, and the area around both.
    const [text, translation, area] = await Promise.all([
      boxOf(subtitles().locator('[data-unit]').first()),
      boxOf(subtitles().locator('p').last()),
      boxOf(subtitles()),
    ]);
    expect(translation.y + translation.height).toBeLessThanOrEqual(area.y + area.height);
    // Whole pixels as one string, so that places compare with `===`: tops of 640.2 and 701.8
    // become "640,702".
    places.push([text.y, translation.y].map(Math.round).join());
  }
  const [first] = places;
  // The first line counts itself among the five. Exactly two of the seven lines must stand
  // elsewhere, so the test also fails if all of them come to the same place.
  expect(places.filter((place) => place === first)).toHaveLength(5);
});

test('the card of a word stands over it, and the keyboard leads there and back', async () => {
  const { page } = browser;
  await page.evaluate('study.show(1)');
  const card = page.getByRole('dialog', { name: '查词：考える' });
  await word('考えとく').click();
  const [above, below] = [await boxOf(card), await boxOf(word('考えとく'))];
  // The gap from the lower edge of the card to the word: a card at 300 with a height of 200 and a
  // word at 508 give 508 - 300 - 200 = 8.
  expect(Math.round(below.y - above.y - above.height)).toBe(8);

  await page.keyboard.press('Escape');
  await card.waitFor({ state: 'detached' });

  // A second click on the word whose card is open closes it. The sample's card bears the name 考える
  // for this word too, so the same locator finds it.
  await word('嬉しい').click();
  await card.waitFor();
  await word('嬉しい').click();
  await card.waitFor({ state: 'detached' });
  // By keyboard the focus has to move into the card when it opens, and return to the very word
  // when Escape closes it.
  await word('嬉しい').focus();
  await page.keyboard.press('Enter');
  await card.waitFor();
  const focused = () => page.evaluate(() => document.activeElement?.getAttribute('aria-label'));
  expect(await focused()).toBe('读这个词');
  await page.keyboard.press('Escape');
  await card.waitFor({ state: 'detached' });
  expect(await focused()).toBe('查词：嬉しい');
});

test('a narrower window has the same line in smaller type, not cut off', async () => {
  const { page } = browser;
  await page.evaluate('study.show(4)');
  await page.setViewportSize({ width: 700, height: 700 });
  const isFit = () =>
    subtitles().evaluate((area) => {
      // Without a paragraph the bottom is Infinity, which never fits, so an empty area can't pass
      // for one in which the line has room.
      const bottom = area.querySelector('p')?.getBoundingClientRect().bottom ?? Infinity;
      return bottom <= area.getBoundingClientRect().bottom;
    });
  // The type is fitted after the window has changed, so the first measurements may still be of the
  // old size.
  await expect.poll(isFit).toBe(true);
  await page.setViewportSize({ width: 1440, height: 920 });
});

test('a line takes the room that the panel leaves, and the soft box stays around what is said', async () => {
  const { page } = browser;
  await page.evaluate('render({ hasPanel: true }); study.show(6); study.panel.highlight(30)');
  const line = subtitles().locator('[data-unit]').first().locator('..');
  /** The size of the text once the box has come to what is said. */
  const settledSize = async () => {
    // Both are locators and are looked up again at every poll, so it does no harm if the line is
    // drawn anew in between.
    const [box, spoken] = [line.locator('[data-box]'), line.locator('[data-spoken]').first()];
    // The box begins 4 pixels to the left of the spoken text. With 0 digits, `toBeCloseTo` lets
    // the distance differ by less than half a pixel.
    await expect.poll(async () => (await boxOf(spoken)).x - (await boxOf(box)).x).toBeCloseTo(4, 0);
    return line.evaluate((element) => Number.parseFloat(getComputedStyle(element).fontSize));
  };
  const beside = await settledSize();
  await page.getByRole('button', { name: '拆成独立窗口' }).click();
  // The panel's own window leaves the line more width, so its type must grow; putting the panel
  // back must give exactly the first size.
  await expect.poll(settledSize).toBeGreaterThan(beside);
  await page.getByRole('button', { name: '放回' }).click();
  await expect.poll(settledSize).toBe(beside);
  expect(beside).toBeGreaterThan(18);
  await page.evaluate('render({})');
});

test('the line stays as it is while recordings of it and verdicts on them come', async () => {
  const { page } = browser;
  await page.setViewportSize({ width: 1000, height: 700 });
  await page.evaluate('render({ hasPanel: true }); study.show(6)');
  // A shadow state without takes. The test compares the line's place under it with the place under
  // the same state holding three takes.
  const view = {
    phase: 'done',
    pass: 0,
    passes: 0,
    recording: null,
    playing: null,
    notice: null,
    original: { ms: 3000, text: 'うん' },
    scaleMs: 3000,
    takes: [],
    selected: null,
  };
  const show = async (shadow: object) => {
    // The state travels as JSON within the evaluated string, so it can hold plain data only, with
    // null rather than undefined.
    await page.evaluate(`study.store.patch({ shadow: ${JSON.stringify(shadow)} })`);
    return boxOf(subtitles().locator('[data-unit]').first());
  };
  const before = await show(view);
  const takes = ['1', '2', '3'].map((key) => {
    return { key, no: Number(key), ms: 3000, pace: '慢 0.4', levels: [0.5], day: null };
  });
  // Compares x, y, width and height without tolerance: the first unit may neither move nor change
  // its size.
  expect(await show({ ...view, passes: 3, pass: 3, takes, selected: '3' })).toEqual(before);
  const microphone = await boxOf(page.getByRole('button', { name: '再读一遍' }));
  const area = await boxOf(subtitles());
  expect(microphone.x + microphone.width).toBeLessThan(area.x + area.width);
  await page.evaluate('study.store.patch({ shadow: null }); render({})');
  await page.setViewportSize({ width: 1440, height: 920 });
});

test('one popup of the control bar is open at a time', async () => {
  const { page } = browser;
  const repeat = page.getByRole('button', { name: /^复读遍数/ });
  await repeat.focus();
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: '5 遍' }).waitFor();
  await page.getByRole('button', { name: /^语速/ }).focus();
  await page.keyboard.press('Enter');
  await page.getByRole('dialog', { name: '语速' }).waitFor();
  // Opening the speed popup must have closed the one for repeats, which nothing else here closes.
  expect(await page.getByRole('dialog').count()).toBe(1);
  await page.getByRole('button', { name: '语速 1.5 倍' }).click();
  expect(await page.getByRole('dialog').count()).toBe(0);
  // The name of the choice 语速 1.5 倍 matches this pattern as well. The button is read only after
  // the popup is gone, when the locator is no longer ambiguous.
  expect(await page.getByRole('button', { name: /^语速/ }).textContent()).toBe('1.5×');
});

test('in the cinema the line lies over the picture, where the learner moves it', async () => {
  const { page } = browser;
  await page.getByRole('button', { name: '影院模式' }).click();
  const handle = page.getByRole('button', { name: '拖动字幕' });
  // The handle must come back to exactly this place after the double click, so it is measured
  // through `settled`, not at once after the change to the cinema.
  const start = await settled(() => boxOf(handle));
  await handle.hover();
  await page.mouse.down();
  // `hover` puts the pointer on the middle of the handle, so it travels 200 pixels up and half the
  // handle's height besides. The check asks for more than 150.
  await page.mouse.move(start.x - 80, start.y - 200);
  await page.mouse.up();
  await expect.poll(async () => (await boxOf(handle)).y).toBeLessThan(start.y - 150);
  await handle.dblclick();
  await expect.poll(() => boxOf(handle)).toEqual(start);
  await page.getByRole('button', { name: '退出影院' }).click();
  // The grip above the subtitles belongs to the usual layout; once it is there, the next test can
  // begin.
  await page.getByRole('separator', { name: '字幕栏高度' }).waitFor();
});

test('an article brings its own stage, and is read aloud by the same controls', async () => {
  const { page } = browser;
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.evaluate('render({ isArticle: true })');
  const article = page.getByRole('list', { name: '文章' });
  await article.getByText('うん。').click();
  const controls = page.getByRole('region', { name: '播放控制' });
  await controls.getByRole('button', { name: '下一句' }).click();
  const current = article.locator('[aria-current]');
  expect(await current.textContent()).toMatch(/^05「もう/);

  const word = current.getByRole('button', { name: '查词：一緒' });
  await word.click();
  const card = page.getByRole('dialog', { name: '查词：考える' });
  const [wordBox, cardBox] = [await boxOf(word), await boxOf(card)];
  // The card may open on either side of the word but not cover its row: with a word from 400 to
  // 430, it starts at 430 or lower, or ends at 400 or higher.
  const isBelow = cardBox.y >= wordBox.y + wordBox.height;
  expect(isBelow || cardBox.y + cardBox.height <= wordBox.y).toBe(true);
  await page.keyboard.press('Escape');
  await controls.getByRole('button', { name: '朗读', exact: true }).click();
  await controls.getByRole('button', { name: /^暂停/ }).waitFor();
  expect([await subtitles().count(), await controls.getByRole('slider').count()]).toEqual([0, 0]);
  // An article is there to be read.
  expect(await controls.getByRole('group', { name: '学习模式' }).count()).toBe(0);
  const scroller = page.getByRole('article').locator('..');
  // In the window of 920 pixels, 760 must be left for the part that scrolls.
  expect((await boxOf(scroller)).height).toBe(920 - 108 - 52);
});

test('an article that is shown again begins at its line', async () => {
  const { page } = browser;
  // The test before leaves the article being read aloud; this button has its pause name only
  // because of that.
  await page.getByRole('button', { name: /^暂停/ }).click();
  await page.evaluate('lengthen()');
  // The spread keeps the lengthened list as it is and changes just the active line.
  await page.evaluate('study.store.patch({ list: { ...study.store.get().list, active: 200 } })');
  const line = page.locator('[data-index="200"] [aria-current]');
  for (const isArticle of [false, true]) {
    await page.evaluate(`render({ isArticle: ${isArticle} })`);
    await line.waitFor({ state: isArticle ? 'visible' : 'detached' });
  }
});
