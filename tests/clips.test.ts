/*
 * Takes a large collection of clips through the window: one is dragged into a folder, one is
 * found, practised, deleted and restored. The application is then closed and opened again on the
 * same data folder, so the last checks see only what was really stored.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import type { Clip } from '../src/clips';
import type { StorageArea } from '../src/storage/storageItem';
import { openApp } from './support/openApp';

declare const browser: { storage: { local: StorageArea } };

const userData = mkdtempSync(join(tmpdir(), 'tessaline-clips-'));

async function openClips() {
  const { app, page } = await openApp({ userData, env: { TESSALINE_PLATFORM: 'darwin' } });
  await page.getByRole('button', { name: '收藏', exact: true }).click();
  await page.getByRole('tab', { name: '摘录' }).click();
  return { app, page, sheet: page.getByRole('region', { name: '这一条' }) };
}

test('five hundred clips are filed, found, typed, removed and brought back', async () => {
  // Registered before anything starts, so the folder also goes when a step fails.
  onTestFinished(() => rmSync(userData, { recursive: true, force: true, maxRetries: 20 }));
  // Each clip is a second older than the one before it: index 0 is the newest, 499 the oldest. The
  // number in the text makes each sentence unique.
  const clips = Array.from(
    { length: 500 },
    (_, index): Clip => ({
      id: `${index}`,
      url: 'mac-app:notes',
      title: 'Notes',
      prefix: '',
      suffix: '',
      exact: `${index}匹目の猫だ。いい！`,
      savedAt: new Date(Date.UTC(2026, 0, 1) - index * 1000).toISOString(),
    }),
  );
  const { app, page, sheet } = await openClips();
  await page.evaluate((items) => browser.storage.local.set(items), {
    clips,
    clipFolders: [{ id: 'f', name: '漫画', createdAt: '2026' }],
  });
  const folder = page.getByRole('button', { name: /^漫画/ });
  const row = (text: string) => page.locator('[draggable]', { hasText: text });
  // hasText matches parts of a text, so 12匹目 and 22匹目 fit as well; first() settles on one. The
  // folder's count ends in 1 whichever it is.
  await row('2匹目').first().dragTo(folder);
  await expect.poll(() => folder.innerText()).toMatch(/1$/);

  await page.getByRole('searchbox', { name: '搜索句子、网页' }).fill('499匹');
  await expect.poll(() => page.locator('[draggable]').count()).toBe(1);
  await sheet.getByRole('button', { name: '练习打字', disabled: false }).click();
  await page.getByRole('group', { name: '练习打字' }).waitFor();
  // The clip has two sentences. The arrow skips the first, and ii types the いい of the second,
  // which finishes the practice.
  await page.keyboard.press('ArrowRight');
  await page.keyboard.type('ii');
  await page.getByText('全部练完了').waitFor();
  await page.getByRole('button', { name: '再练一遍' }).press('Enter');
  await page.getByRole('group', { name: '练习打字' }).waitFor();
  await page.keyboard.press('Escape');

  await sheet.getByRole('button', { name: '删除这条摘录' }).click();
  // The search still stands and fitted only this clip, so the list is now empty. Undo has to bring
  // the row back into the same search.
  await page.getByText('没有找到').waitFor();
  await page.getByRole('button', { name: '撤销' }).click();
  await row('499匹').waitFor();
  await app.close();

  const again = await openClips();
  await again.page.getByRole('button', { name: /^漫画/ }).click();
  await expect.poll(() => again.page.locator('[draggable]').allInnerTexts()).toHaveLength(1);
  // All 500 are there again, so the undone deletion was stored as undone.
  expect(await again.page.getByRole('tab', { name: '摘录' }).innerText()).toContain('500');
});
