// What macOS alone offers: reading the text of other programs, and translating on the machine.
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { afterAll, expect, test } from 'vitest';
import { createSidecars } from '../fixtures/sidecars';
import type { LensShow } from '../src/bridge/channels/lens';
import type { RunningApp } from './support/launchApp';
import { openApp } from './support/openApp';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-lens-test-'));
afterAll(() => rmSync(folder, { recursive: true, force: true, maxRetries: 20 }));
const sidecars = createSidecars(join(folder, 'sidecars'));

/**
 * Sets the platform to macOS by a variable, so the test does not depend on the system it runs on.
 * The caller's variables come last and win over the ones given here.
 */
const start = (env: Readonly<Record<string, string>> = {}) =>
  openApp({
    env: {
      ...sidecars.env,
      TESSALINE_PLATFORM: 'darwin',
      TESSALINE_EXTRAS: '1',
      ...env,
    },
  });

/**
 * Gives the arguments of each recorded call with this name, oldest first, so at(-1) is the newest.
 */
const callsOf = async (app: RunningApp, name: string) =>
  (await app.control('calls')).filter(({ call }) => call === name).map(({ args }) => args);

test('a key reads what is selected elsewhere, once the system allows it', async () => {
  const { app, page } = await start();
  await page.evaluate(() => {
    const shown: LensShow[] = [];
    // Functions given to evaluate share no variables with each other, so the list is put on the
    // page's global object, where shown reads it later.
    Object.assign(globalThis, { shown });
    tessaline.lens.onShow((show) => shown.push(show));
  });
  const shown = () => page.evaluate(() => (globalThis as unknown as { shown: LensShow[] }).shown);
  const press = (keys: string) => app.control('pressGlobalShortcut', keys);
  const opened = () => callsOf(app, 'shell.openExternal');
  // A press before the key is registered would reach nothing.
  await expect
    .poll(() => callsOf(app, 'globalShortcut.register'))
    .toContainEqual(['Control+Alt+X']);

  // Both keys lead to their permission, and the settings follow the system.
  await app.control('setPermissions', { accessibility: false, screen: 'denied' });
  // The answer is laid down before the press, so that it is ready when the dialog asks.
  await app.control('answerNextDialog', 0);
  await press('Control+Alt+X');
  await expect.poll(opened).toEqual([[expect.stringContaining('Privacy_Accessibility')]]);
  await app.control('answerNextDialog', 0);
  await press('Control+Alt+R');
  await expect.poll(async () => (await opened()).length).toBe(2);
  await page.keyboard.press('Meta+,');
  const settings = page.getByRole('complementary', { name: '设置' });
  await settings.locator('[data-group="save"]').click();
  await settings.getByRole('button', { name: '去系统设置允许屏幕录制' }).click();
  // Two pages were opened by the keys and this one by the button in the settings.
  await expect.poll(async () => (await opened()).length).toBe(3);
  await app.control('setPermissions', { accessibility: true, screen: 'granted' });
  // Nothing really moves the focus here, so the event is sent by hand. The settings then have to
  // show the permissions as they are now.
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  await expect.poll(() => settings.getByText('已允许').count()).toBe(2);
  // So far each press has led to a permission, and none may have shown the window.
  expect(await shown()).toEqual([]);

  // A helper that fails says nothing, and the next press works.
  sidecars.plan(
    'tessaline-lens',
    { prints: 'nonsense' },
    { signal: 'SIGSEGV' },
    { waitMs: 60_000 },
    { prints: '{"ok":false,"trusted":false}' },
  );
  // The planned failures are output that cannot be read, a crash and a helper that hangs for a
  // minute. Each must bring one more show, and waiting for it keeps a press from overlapping with
  // the one before.
  for (const count of [1, 2, 3]) {
    await press('Control+Alt+X');
    await expect.poll(async () => (await shown()).length).toBe(count);
  }
  // Dialogs were already shown for the permissions, so the test looks for a rise over this number.
  // The fourth planned answer, in which the helper is not trusted, has to cause it.
  const dialogs = (await callsOf(app, 'dialog.showMessageBox')).length;
  // A busy machine may have ended a helper before it failed as planned.
  await expect
    .poll(async () => {
      await press('Control+Alt+X');
      return (await callsOf(app, 'dialog.showMessageBox')).length;
    })
    .toBeGreaterThan(dialogs);
  sidecars.showOnScreen('vertical');
  await expect
    .poll(async () => {
      // Pressed again on each try, as an earlier press may still have met a planned failure.
      await press('Control+Alt+X');
      return (await shown()).at(-1);
    })
    .toMatchObject({ pick: { text: '一緒に帰ろう。\n待っていたから\n雨が止むのを' } });
  // Each of the three failed helpers led to a show without a text, and none brought an error into
  // the page.
  expect((await shown()).slice(0, 3)).toMatchObject(Array(3).fill({ mode: 'pick', pick: null }));
  // The window waits for the text to be read.
  const visible = async () => (await callsOf(app, 'window(tessaline-lens).setVisible')).at(-1);
  await expect.poll(visible).toEqual([true]);
});

test("the system's translator translates the lines of a film", async () => {
  const film = join(folder, '夕方の港');
  cpSync(fileURLToPath(new URL('../fixtures/films/夕方の港', import.meta.url)), film, {
    recursive: true,
    // Leaves the Chinese subtitles out of the copy, so a translation on the screen cannot have
    // come from a file.
    filter: (file) => !file.endsWith('.zh.srt'),
  });
  const { page } = await start({ TESSALINE_SAMPLE: film });
  await page.keyboard.press('Meta+,');
  const settings = page.getByRole('complementary', { name: '设置' });
  await settings.locator('[data-group="read"]').click();
  const provider = settings.getByRole('radio', { name: 'Apple 翻译' });
  await provider.click();
  // The choice has to be in force before the settings close and the film is opened.
  await expect.poll(() => provider.isChecked()).toBe(true);
  await page.keyboard.press('Meta+,');
  await page.getByRole('button', { name: '夕方の港', exact: true }).click();
  await page.getByRole('button', { name: '开始看' }).click();
  // The pattern is tied to the beginning of the text. Several lines may match, and the first is
  // enough.
  await page.getByText(/^译：/).first().waitFor();
  // A picture is taken only when the variable gives a path for it.
  if (process.env.SHOT) await page.screenshot({ path: process.env.SHOT });
});
