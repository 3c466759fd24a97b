// Settings are found, changed with the keyboard, kept, and taken back.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, expect, test } from 'vitest';
import { settingsIndexFor } from '../pages/ui/settings/search/settingsIndex';
import { openApp } from './support/openApp';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-settings-'));
afterAll(() => rmSync(folder, { recursive: true, force: true, maxRetries: 20 }));

/**
 * Every start opens the same data folder, so a setting changed in one run is there in the next,
 * and also in the tests that follow.
 */
async function start() {
  const { app, page } = await openApp({ userData: join(folder, 'data') });
  await page.keyboard.press('Control+,');
  return { app, page, settings: page.getByRole('complementary', { name: '设置' }) };
}

/**
 * Reads the inline style of the root element, which is an empty string as long as the size isn't
 * set there.
 */
const readingSize = (page: Page) =>
  page.evaluate(() => document.documentElement.style.getPropertyValue('--read-size'));

test('every row is where the search says', async () => {
  const { settings } = await start();
  // Several entries of the index can belong to one group, and repeated targets fall together in
  // the set.
  const wanted = new Map<string, Set<string>>();
  for (const { group, target } of settingsIndexFor(process.platform === 'darwin')) {
    wanted.set(group, (wanted.get(group) ?? new Set()).add(target));
  }
  const groups = settings.getByRole('navigation').getByRole('button');
  // The call to all() takes what is there at that moment without waiting, so the first button has
  // to be present before it.
  await groups.first().waitFor();
  for (const button of await groups.all()) {
    await button.click();
    const group = (await button.getAttribute('data-group')) ?? '';
    const targets = () =>
      settings
        .locator('[data-setting]')
        .evaluateAll((rows) => rows.map((row) => row.getAttribute('data-setting')));
    // The rows change after the click, so they are polled. A group may show more rows than the
    // search knows; only a missing one fails.
    await expect.poll(targets).toEqual(expect.arrayContaining([...(wanted.get(group) ?? [])]));
  }
});

test('a setting is found, changed, kept over a restart and taken back with its group', async () => {
  const first = await start();
  // The search is made in English although the row has a Chinese name, so the words of both
  // languages have to lead to it.
  await first.settings.getByRole('textbox', { name: '搜索设置' }).fill('font size');
  await first.settings.getByRole('button', { name: '日文字号' }).press('Enter');
  await first.settings.getByRole('slider', { name: '日文字号' }).press('ArrowLeft');
  // One step to the left of 30px, the size that restoring the defaults brings back at the end.
  await expect.poll(() => readingSize(first.page)).toBe('24px');
  await first.settings.getByRole('radio', { name: '遮住' }).press('Space');
  await first.settings.getByText('点一下看中文').waitFor();
  // A press elsewhere takes over what was typed.
  await first.settings.getByRole('button', { name: '播放', exact: true }).click();
  await first.settings.getByRole('textbox', { name: '学习流名称' }).fill('晨练');
  // The name was typed but never confirmed. That the copy is called '晨练 副本' shows that pressing
  // this button took the name over first.
  await first.settings.getByRole('button', { name: '复制当前学习流' }).click();
  const flows = first.settings.getByRole('combobox', { name: '当前学习流' });
  // The entries of a closed list don't count as visible, so it is enough that the text is in the
  // page.
  await flows.getByText('晨练 副本').waitFor({ state: 'attached' });
  // The first run has to end before the second opens the same folder; only what was stored by then
  // can be found again.
  await first.app.close();

  const second = await start();
  await expect.poll(() => readingSize(second.page)).toBe('24px');
  await second.settings.getByRole('button', { name: '读', exact: true }).press('Enter');
  await second.settings.getByText('点一下看中文').waitFor();
  await second.settings.getByRole('button', { name: '恢复默认' }).press('Enter');
  await expect.poll(() => readingSize(second.page)).toBe('30px');
  // Restoring covers the whole group: the size and the hidden translation were changed separately,
  // and one press takes both back.
  await expect
    .poll(() => second.settings.getByRole('radio', { name: '一直显示' }).isChecked())
    .toBe(true);
  // With nothing left to restore in the group, the button itself goes.
  await expect
    .poll(() => second.settings.getByRole('button', { name: '恢复默认' }).count())
    .toBe(0);
});

test('an export that fails after one that went well says so', async () => {
  const { app, settings } = await start();
  const row = settings.getByRole('button', { name: /^导出本机数据/ });
  const file = join(folder, 'data.json');
  // The answer is laid down before the press, because the dialog asks for it as soon as it opens.
  await app.control('answerNextDialog', [file]);
  await row.press('Enter');
  await settings.getByText('导出好了').waitFor();
  expect(JSON.parse(readFileSync(file, 'utf8'))).toMatchObject({ lines: [], words: [] });

  // The folder 'missing' is never made, so writing the file there fails.
  await app.control('answerNextDialog', [join(folder, 'missing', 'data.json')]);
  await row.press('Enter');
  await settings.getByText('没导出成功，再试一次').waitFor();
  // Counting doesn't wait, so it comes after the failure is shown. By then the earlier success may
  // no longer stand beside it.
  expect(await settings.getByText('导出好了').count()).toBe(0);
});
