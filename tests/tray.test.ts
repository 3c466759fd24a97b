import { expect, test } from 'vitest';
import { openApp, SAMPLE_FILM } from './support/openApp';

test('the tray shows the studied line, and plays on from outside the application', async () => {
  const { app, page } = await openApp({ env: { TESSALINE_EXTRAS: '1', ...SAMPLE_FILM } });
  const openTray = async () => {
    await app.control('clickTray', 'right');
    const calls = await app.control('calls');
    return calls.findLast(({ call }) => call === 'menu.popup')?.args[1];
  };
  await expect.poll(() => openTray().catch(() => null)).toContain('现在没在学');

  await page.getByRole('button', { name: '夕方の港', exact: true }).click();
  await page.getByRole('button', { name: '开始看' }).click();
  await expect.poll(openTray).toContain('暂停');
  await app.control('pressGlobalShortcut', 'Control+Alt+Space');
  await expect.poll(openTray).toContain('播放');
  await page.evaluate(() => {
    const film = document.querySelector('video');
    // It plays on, however long the rest takes.
    if (film) Object.assign(film, { currentTime: 7, loop: true });
  });
  await expect.poll(openTray).toContainEqual(expect.stringContaining('夕日'));
  await app.control('clickMenuItem', '播放');
  await expect.poll(openTray).toContain('暂停');

  // Other keys are chosen for it.
  await page.keyboard.press('Control+,');
  const settings = page.getByRole('complementary', { name: '设置' });
  await settings.locator('[data-group="save"]').click();
  // The keys are for what was pressed last.
  await settings.getByRole('button', { name: /^重听这句：/ }).click();
  await settings.getByRole('button', { name: /^播放 \/ 暂停：/ }).click();
  // Alone, this one would show the explanations in place of the settings.
  await page.keyboard.press('i');
  await page.keyboard.press('Control+Shift+9');
  await settings.getByText('Ctrl+Shift+9').waitFor();
  await app.control('pressGlobalShortcut', 'Control+Shift+9');
  await expect.poll(openTray).toContain('播放');

  // A line that is to be written down is not told.
  await page.getByRole('button', { name: '练习', exact: true }).click();
  await page.getByRole('button', { name: '听写', exact: true }).click();
  await expect.poll(openTray).toHaveProperty('1', '');
});
