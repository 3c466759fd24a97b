/*
 * Checks what the application's page and the background page share: messages, stored values, the
 * language and the progress of an episode. One running application serves all the tests, so
 * whatever a test stores or registers is still there for the next. The tests act inside the pages
 * through evaluate and read the result back from there.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { launchApp, type RunningApp } from './support/launchApp';

let app: RunningApp;
let ui: Page;
let service: Page;
beforeAll(async () => {
  app = await launchApp({ env: { TESSALINE_DEV_SKIP_LOGIN: '1' } });
  ui = await app.page('app');
  service = await app.page('service');
});
afterAll(() => app.close());

test('the pages answer each other and hear what either of them stores', async () => {
  await service.evaluate(() => {
    browser.runtime.onMessage.addListener((message, sender, reply) => {
      // Other messages are left to the listeners that are already there; this one answers only its
      // own.
      if (!JSON.stringify(message).includes('ECHO')) return undefined;
      setTimeout(() => reply({ message, from: sender.url }));
      // Returning true keeps the reply open, which is needed because the answer comes from a timer
      // after the listener has returned.
      return true;
    });
  });
  const answer = await ui.evaluate(() => browser.runtime.sendMessage({ type: 'ECHO' }));
  expect(answer).toEqual({ message: { type: 'ECHO' }, from: 'app://ui/ui/index.html' });

  for (const page of [ui, service]) {
    await page.evaluate(() => {
      const heard: unknown[] = [];
      // Each evaluate call has its own scope, so the list is hung on the global object, where the
      // later poll finds it.
      Object.assign(globalThis, { heard });
      browser.storage.local.onChanged.addListener((changes) => heard.push(changes));
    });
  }
  await ui.evaluate(() => browser.storage.local.set({ probe: [1] }));
  for (const page of [ui, service]) {
    await expect.poll(() => page.evaluate('heard')).toContainEqual({ probe: { newValue: [1] } });
  }

  // The error is turned into text inside the page, so the refusal arrives as an ordinary value
  // that can be compared.
  const refusal = ui.evaluate(() => tessaline.vault.get('kiv-account').catch(String));
  expect(await refusal).toBe('Error: vault: 来源不受信任或请求格式不对');
});

test('host and page change their language without a reload', async () => {
  await ui.keyboard.press('Control+,');
  const language = ui.locator('[data-setting="uiLang"] select');
  const inHost = () => ui.evaluate(() => browser.storage.local.get('desktopUiLang'));
  // A reload would give the page a fresh global object without this mark, so finding it at the end
  // proves that there was none.
  await ui.evaluate(() => Object.assign(globalThis, { isSamePage: true }));

  for (const [lang, name] of [
    ['zh-Hans', '设置'],
    ['en', 'Settings'],
    ['zh-Hans', '设置'],
  ] as const) {
    await language.selectOption(lang);
    await ui.getByRole('complementary', { name, exact: true }).waitFor();
    await expect.poll(inHost).toEqual({ desktopUiLang: lang });
  }
  expect(await ui.evaluate(() => 'isSamePage' in globalThis)).toBe(true);
});

test('the background page keeps how far an episode was played', async () => {
  const save = (begin: number) =>
    ui.evaluate(
      (begin) => browser.runtime.sendMessage({ type: 'STUDY_SAVE_SEEN', ep: 'local:film', begin }),
      begin,
    );
  // The smaller value comes second on purpose: 5000 after 9000 must not move the progress back.
  // The -1 is answered with an error and also leaves 9000 in place.
  await save(9000);
  await save(5000);
  expect(await save(-1)).toEqual({ error: '已播放进度不对' });
  const stored = await ui.evaluate(() => browser.storage.local.get('kivSeen:local:film'));
  expect(stored).toEqual({ 'kivSeen:local:film': 9000 });
});
