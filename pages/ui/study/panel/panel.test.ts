// The learning panel beside a sample scene, in a real document.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../../fixtures/browser';
import { settled } from '../../../../tests/support/settled';

/**
 * Handed to the page as text, so nothing of the test's scope is visible in it, and the tests reach
 * the stores through globals. `play` copies `list` and replaces `active` alone, which moves the
 * current line without a film.
 */
const CODE = `
import { createRoot } from 'react-dom/client';
import { lengthenScript } from './pages/ui/gallery/study/longScript';
import { StudySample } from './pages/ui/gallery/study/StudySample';
import { panelTabsStore } from './pages/ui/stores/study';
import { installMemoryStorage } from './src/browser/memoryStorage';

installMemoryStorage();
createRoot(document.getElementById('root')).render(<StudySample lang="ja" hasPanel />);
globalThis.panelTabs = panelTabsStore;
globalThis.lengthen = () => lengthenScript(study.store, 3000);
globalThis.play = (active) => {
  const { list } = study.store.get();
  study.store.patch({ list: { ...list, active } });
};`;

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage('<!doctype html><div id="root"></div>', CODE);
  await browser.page.setViewportSize({ width: 1440, height: 920 });
  await browser.page.emulateMedia({ reducedMotion: 'reduce' });
  await browser.page.getByRole('tab', { name: '讲解' }).waitFor();
});
// If the page failed to open, `browser` is unset, and closing it would add an error of its own.
afterAll(() => browser?.close());

const tab = (name: string) => browser.page.getByRole('tab', { name });

test('what was opened in an explanation stays while its line is played again', async () => {
  const { page } = browser;
  const example = page.getByText('めっちゃうまい');
  await page.getByText('例句').first().click();
  await example.waitFor();
  await page.evaluate('study.show(1)');
  expect(await example.isVisible()).toBe(true);
  await tab('口语本').click();
  await tab('讲解').click();
  expect(await example.isVisible()).toBe(true);
  await page.evaluate('study.show(0)');
  await page.evaluate('study.show(1)');
  expect(await example.count()).toBe(0);
});

test('the script follows the film, except under the hands of the learner', async () => {
  const { page } = browser;
  await page.evaluate('lengthen()');
  /** How far the current line is from the middle of the list, in pixels. */
  const distance = () =>
    page.evaluate(() => {
      const line = document.querySelector('[data-line][aria-current]');
      const list = line?.closest('[role="tabpanel"]')?.getBoundingClientRect();
      const box = line?.getBoundingClientRect();
      // Without a current line in the document the distance is infinite, so `isFollowed` can't
      // pass by accident.
      if (!list || !box) return Number.POSITIVE_INFINITY;
      // A line at 500 with height 40, in a list at 100 with height 840, gives |520 - 100 - 420| =
      // 0.
      return Math.abs(box.y + box.height / 2 - list.y - list.height / 2);
    });
  const isFollowed = () => vi.waitFor(async () => expect(await distance()).toBeLessThan(5));
  await page.evaluate('play(1500)');
  await isFollowed();
  await page.evaluate('play(1501)');
  await isFollowed();

  const script = page.getByRole('tabpanel', { name: '文稿' });
  const line = (place: number) => script.locator(`[data-index="${place}"]`);
  // The wheel acts on what is under the pointer, so the pointer has to be over the script first.
  await line(1501).hover();
  await page.mouse.wheel(0, 3000);
  await vi.waitFor(async () => expect(await distance()).toBeGreaterThan(2000));
  const placeOf = () => script.evaluate(({ scrollTop }) => scrollTop);
  // The scroll position is compared, not the distance: the current line changes from 1501 to 1502,
  // so the distance would differ even in a list that stands still.
  const place = await settled(placeOf);
  await page.evaluate('play(1502)');
  expect(await settled(placeOf)).toBe(place);
});

test('the keyboard alone leads to a line and what can be done with it', async () => {
  const { page } = browser;
  await tab('讲解').click();
  await page.evaluate('play(2000)');
  await tab('文稿').click();
  const current = page.locator('[data-line][aria-current]');
  await current.focus();
  for (const key of ['ArrowDown', 'Tab', 'Enter']) await page.keyboard.press(key);
  const item = page.getByRole('menuitem', { name: '收藏' });
  await item.focus();
  await page.keyboard.press('Enter');
  await page.locator('[data-index="2001"]').getByLabel('已收藏').waitFor();
});

test('what the AI says of a line is seen also where explanations have no tab', async () => {
  const { page } = browser;
  await page.evaluate("panelTabs.set(['book', 'saved'])");
  await page.locator('[data-line][aria-current]').click({ button: 'right' });
  await page.getByRole('menuitem', { name: '让 AI 讲这句' }).click();
  await page.getByRole('button', { name: '收起 AI 讲解' }).click();
  await tab('讲解').waitFor({ state: 'detached' });
  // Puts the tabs back for the next test, which needs 讲解 again.
  await page.evaluate('panelTabs.reset()');
});

test('the panel works on in a window of its own, and comes back', async () => {
  const { page } = browser;
  // The wait for the popup starts before the click, or the window could open before anything
  // listens.
  const [panel] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('button', { name: '拆成独立窗口' }).click(),
  ]);
  await panel.getByRole('tab', { name: '讲解' }).click();
  // Runs in the main page while the text is awaited in the other window, which shows that the
  // panel still follows the same state.
  await page.evaluate('study.show(2)');
  await panel.getByText('それじゃあ').first().waitFor();
  expect(await tab('讲解').count()).toBe(0);
  await panel.close();
  await tab('讲解').waitFor();
});
