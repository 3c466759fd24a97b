// The queue in a real document: arranged by pointer and by keys, and cleared after a question.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../../fixtures/browser';

/**
 * Both tests use this one page. The first changes the order of the entries but not their number,
 * and the second counts on finding five.
 */
let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    '<!doctype html><div id="root"></div>',
    "history.replaceState(null, '', '?page=listening&queue'); void import('./pages/ui/gallery');",
  );
  // The handles exist only after the queue has been filled, which happens some time after the page
  // is drawn.
  await browser.page.getByRole('button', { name: '调整顺序' }).first().waitFor();
});
afterAll(() => browser?.close());

/**
 * Reads the order as one string, the first character of each title: 市船終眠夜 stands for five rows.
 * Samples added to the queue should therefore begin with different characters.
 */
const coming = () =>
  browser.page
    .getByRole('region', { name: '接下来' })
    .getByRole('button', { name: /^播放/ })
    .evaluateAll((rows) => rows.map(({ textContent }) => textContent?.[0]).join(''));

test('entries change places by pointer and by arrow keys, and keep the focus', async () => {
  const { page } = browser;
  const handles = page.getByRole('button', { name: '调整顺序' });
  expect(await coming()).toBe('市船終眠夜');
  // Both places are measured before anything moves. The fourth row, 眠, is let go just above the
  // second handle and so lands between 市 and 船.
  const [second, fourth] = [await handles.nth(1).boundingBox(), await handles.nth(3).boundingBox()];
  if (!second || !fourth) throw new Error('There are no rows');
  await page.mouse.move(fourth.x + 5, fourth.y + 5);
  await page.mouse.down();
  // Several moves on the way, not one leap, so that the drag sees the pointer travel.
  await page.mouse.move(second.x + 5, second.y - 10, { steps: 4 });
  await page.mouse.up();
  await expect.poll(coming).toBe('市眠船終夜');

  await handles.first().focus();
  // Starting from 市眠船終夜, the row 市 goes down two places and up two. The third ArrowUp finds it at
  // the top and changes nothing, and the last ArrowDown leaves it second: 眠市船終夜.
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowUp', 'ArrowUp', 'ArrowUp', 'ArrowDown']) {
    await page.keyboard.press(key);
    // A row that moves may lose the focus for a moment. The next key would then go nowhere, so the
    // handle must have it again first.
    await page.waitForFunction(() => document.activeElement?.matches('[data-handle]'));
  }
  expect(await coming()).toBe('眠市船終夜');
});

test('it is cleared after a question, and what plays goes on', async () => {
  const { page } = browser;
  const clear = page.getByRole('button', { name: '清空' });
  await clear.click();
  // Escape answers the question with no, and all five entries stay.
  await page.keyboard.press('Escape');
  expect(await coming()).toHaveLength(5);
  await clear.click();
  // The button that asks and the one that confirms have the same name, so the search is confined
  // to the dialog.
  await page.getByRole('alertdialog').getByRole('button', { name: '清空' }).click();
  await page.getByText('从单集右键或「＋」加进来').waitFor();
  await page.getByRole('region', { name: '正在播放' }).first().waitFor();
  // A press on the page beside it closes it.
  await page.mouse.click(300, 600);
  await page.getByRole('complementary', { name: '播放列表' }).waitFor({ state: 'detached' });
});
