// The lens as its user sees it: a card beside the text of another program.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { createSidecars } from '../fixtures/sidecars';
import { launchApp } from './support/launchApp';
import { seeInside } from './support/seeInside';

/**
 * The display starts at 100, 25 rather than at zero, so a position on the screen and one counted
 * from the display's own corner are different numbers.
 */
const AREA = { x: 100, y: 25, width: 1200, height: 800 };

test('reads selected text and columns on the screen, looks words up, and closes step by step', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tessaline-lens-card-'));
  const sidecars = createSidecars(folder);
  sidecars.showOnScreen('sentence');
  const app = await launchApp({
    env: {
      ...sidecars.env,
      TESSALINE_PLATFORM: 'darwin',
      TESSALINE_DEV_SKIP_LOGIN: '1',
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=zh-CN',
    },
  });
  // Registered right after the launch, so it also runs when an expectation fails. The application
  // closes before its folder goes.
  onTestFinished(async () => {
    await app.close();
    rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
  });
  await (await app.page('app')).locator('#root *').first().waitFor();
  await app.control('setPermissions', { accessibility: true, screen: 'granted' });
  await app.control('setDisplays', [{ id: 1, bounds: AREA }]);
  const press = (key: 'X' | 'R') => app.control('pressGlobalShortcut', `Control+Alt+${key}`);
  // The shortcut is pressed again until the control call resolves; a rejection counts as false.
  // Polling ends with the first press that succeeds.
  await expect
    .poll(() =>
      press('X').then(
        () => true,
        () => false,
      ),
    )
    .toBe(true);

  const lens = await app.page('tessaline-lens');
  const { texts, click } = await seeInside(lens);
  const dialogs = () => texts('dialog');
  // The text has to be there before the key is pressed: an empty list of dialogs would otherwise
  // also be true before the card came.
  await expect.poll(() => texts()).toContain('しゅうまつ');
  // Whoever goes on typing in the other program gets the keyboard back.
  await lens.keyboard.press('h');
  await expect.poll(dialogs).toEqual([]);
  await press('X');
  await expect.poll(() => texts()).toContain('しゅうまつ');
  await click('ともだち');
  // The order matters here: the card comes first and the lookup opened from it second, so one
  // Escape has to leave the first.
  await expect.poll(dialogs).toEqual(['澄汐体', '查词']);
  // Escape closes the newest only.
  await lens.keyboard.press('Escape');
  await expect.poll(dialogs).toEqual(['澄汐体']);
  await lens.keyboard.press('Escape');
  await expect.poll(dialogs).toEqual([]);

  // The screen is changed before the shortcut, so that the press already finds the vertical text.
  sidecars.showOnScreen('vertical');
  await press('R');
  await expect.poll(() => texts('application')).toHaveLength(1);
  // The drag runs from the lower right to the upper left and covers 600 by 400, so a selection
  // with a negative direction has to work too.
  await lens.mouse.move(900, 600);
  await lens.mouse.down();
  await lens.mouse.move(300, 200);
  await lens.mouse.up();
  await expect.poll(() => texts('button')).toContain('整段看澄汐体');
  await click('整段看澄汐体');
  await expect.poll(dialogs).toEqual(['澄汐体']);
  const read = (await texts()).join('');
  expect(read.lastIndexOf('雨')).toBeLessThan(read.lastIndexOf('待'));
  expect(read.lastIndexOf('待')).toBeLessThan(read.lastIndexOf('帰'));
  // This point lies outside the rectangle that was dragged, which ended at 900, 600.
  await lens.mouse.click(1100, 780);
  await expect.poll(dialogs).toEqual([]);
});
