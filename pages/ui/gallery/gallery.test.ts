// The pieces' behaviour in a real document, on the page that shows them all.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../fixtures/browser';

/**
 * One page serves all the tests below, and they run in the order written. What a test leaves
 * behind, such as an open layer, a changed title or a listener on the document, is still there for
 * the next one.
 */
let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    '<!doctype html><div id="root"></div>',
    "import './pages/ui/gallery';",
  );
  // All of it in sight: scrolling takes tooltips away.
  await browser.page.setViewportSize({ width: 1280, height: 2400 });
  // The page draws itself from a script, so the tests may begin only once a known heading has
  // appeared.
  await browser.page.getByRole('heading', { name: 'Button', exact: true }).waitFor();
});
// `browser` is still undefined if opening the page threw, hence the `?.`: cleaning up then adds no
// second error.
afterAll(() => browser?.close());

/** What the focus is on, by its accessible name. */
const focused = () =>
  browser.page.evaluate(() => {
    // A label takes precedence over the text inside the element. Since `??` passes over null and
    // undefined alone, an empty label would come back as an empty string instead of falling
    // through to the text.
    const element = document.activeElement;
    return element?.getAttribute('aria-label') ?? element?.textContent;
  });

test('Escape closes the newest layer only, and the focus goes back to where it was', async () => {
  const { page } = browser;
  const dialog = page.getByRole('dialog', { name: '添加订阅' });
  const menu = page.getByRole('menu', { name: '设置' });
  await page.getByRole('button', { name: '添加订阅' }).first().click();
  expect(await focused()).toBe('搜索设置');
  await dialog.getByRole('button', { name: '设置' }).click();
  await menu.waitFor();
  expect(await focused()).toContain('开始精听');

  // Two layers are open here, the menu above the dialog. This press may take the menu alone: the
  // dialog has to stay, with the focus on the button 设置 that opened the menu.
  await page.keyboard.press('Escape');
  await menu.waitFor({ state: 'detached' });
  expect([await dialog.isVisible(), await focused()]).toEqual([true, '设置']);

  // An input method takes the first press for itself.
  await page.evaluate(() =>
    document.activeElement?.dispatchEvent(
      new KeyboardEvent('keydown', { key: 'Escape', isComposing: true, bubbles: true }),
    ),
  );
  expect(await dialog.isVisible()).toBe(true);
  await page.keyboard.press('Escape');
  await dialog.waitFor({ state: 'detached' });
  expect(await focused()).toBe('添加订阅');

  // With nothing open, the key is everybody's again.
  await page.evaluate(() =>
    document.addEventListener('keydown', ({ key }) => {
      // The title serves as a probe. It can change only if the key press travels all the way up to
      // the document, which it would not if a layer that is already gone still stopped it.
      document.title = key;
    }),
  );
  await page.keyboard.press('Escape');
  expect(await page.title()).toBe('Escape');
});

test('a menu is used with the keys alone', async () => {
  const { page } = browser;
  await page.getByRole('button', { name: '更多' }).first().focus();
  await page.keyboard.press('Enter');
  const seen: (string | null | undefined)[] = [];
  // Enter has opened the menu, and the focus is noted after each further key. Three steps down
  // reach 复制链接, 机翻 and 删除, Home goes to the first entry, and ArrowUp wraps from there to the last.
  // The final Enter acts and closes the menu, so the focus is back on 更多.
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'Home', 'ArrowUp', 'Enter']) {
    await page.keyboard.press(key);
    seen.push(await focused());
  }
  // What cannot act is passed over.
  expect(seen).toEqual(['复制链接', '机翻', '删除', '开始精听⌘↩', '删除', '更多']);
});

test('tabs and segments move with the arrow keys', async () => {
  const { page } = browser;
  await page.getByRole('tab', { name: '讲解' }).focus();
  // The arrow selects as well as moves: no Enter follows, yet 收藏 must be the selected tab. The
  // locator reads one element, so exactly one tab on the page may be selected.
  await page.keyboard.press('ArrowLeft');
  expect(await page.getByRole('tab', { selected: true }).textContent()).toBe('收藏');
  await page.getByRole('radio', { name: '一直显示' }).first().focus();
  await page.keyboard.press('ArrowRight');
  expect(await page.getByRole('radio', { name: '关' }).isChecked()).toBe(true);
});

test('one tooltip shows the titles of buttons and gives them back', async () => {
  const { page } = browser;
  const [first, second] = [
    page.getByRole('button', { name: '上一句' }),
    page.getByRole('button', { name: '复读' }),
  ];
  const tooltip = page.getByRole('tooltip');
  const shows = (text: string) => tooltip.getByText(text, { exact: true }).waitFor();
  await first.hover();
  await shows('上一句（←）');
  // While the tooltip shows, the button's own title is emptied, otherwise the browser would put up
  // a second one with the same words.
  expect(await first.getAttribute('title')).toBe('');
  // The title changes while the pointer rests on the button. The tooltip must follow, and what the
  // button gets back later is this new title, not the one it had when the pointer arrived.
  await first.evaluate((button) => button.setAttribute('title', '重听'));
  await shows('重听');

  await second.hover();
  await shows('复读');
  expect(await first.getAttribute('title')).toBe('重听');
  // Taking the title away hides the tooltip at once. When the pointer then leaves, the button must
  // stay without a title, so null is expected and not the remembered 复读.
  await second.evaluate((button) => button.removeAttribute('title'));
  await tooltip.waitFor({ state: 'hidden' });
  await first.hover();
  expect(await second.getAttribute('title')).toBeNull();
  await shows('重听');
  await page.mouse.down();
  await page.mouse.up();
  await tooltip.waitFor({ state: 'hidden' });
});

test('a disclosure closes once, however often it is pressed', async () => {
  const { page } = browser;
  const summary = page.getByText('英文释义');
  const details = page.locator('details', { has: summary });
  // Two quick presses must end closed. With a plain toggle the second press would undo the first.
  await summary.dblclick();
  await page.locator('details:not([open])', { has: summary }).waitFor();
  // With reduced motion the attribute is read straight after the click, without waiting, so
  // opening and closing must be done by then. The setting stays on for the page.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await summary.click();
  expect(await details.getAttribute('open')).not.toBeNull();
  await summary.click();
  expect(await details.getAttribute('open')).toBeNull();
});
