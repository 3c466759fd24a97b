// Somebody signs up, looks at the account, signs out, and forgets the password: with the keyboard.
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServices, type Services } from '../fixtures/services';
import type { OwnedEventHub } from '../src/browser/eventHub';
import { launchApp } from './support/launchApp';

const email = 'anna@example.com';
/**
 * Holds the deployment file and one data folder for each machine name. It outlives the single
 * starts, which is how a later start finds what an earlier one stored.
 */
const folder = mkdtempSync(join(tmpdir(), 'tessaline-screens-'));

let services: Services;
beforeAll(async () => {
  services = await createServices();
  writeFileSync(join(folder, 'services.json'), JSON.stringify(services.deployment));
});
// The services close first, then the folder goes. The retries are for files that a process which
// has just ended may still hold for a moment.
afterAll(async () => {
  await services.close();
  rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
});

/** Switching accounts only ends the application. */
async function start(machine = 'one') {
  // Without a relaunch of its own the application just exits, so a test waits for app.exited and
  // calls start() again. The same machine name leads to the same data, a new name to an empty
  // folder.
  const env = {
    TESSALINE_NO_RELAUNCH: '1',
    TESSALINE_ONBOARD: '1',
    TESSALINE_DEPLOYMENT: join(folder, 'services.json'),
    TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=zh-CN',
  };
  const app = await launchApp({ userData: join(folder, machine), env });
  return { app, page: await app.page('app') };
}

const openSheet = (page: Page) => page.getByRole('button', { name: '登录 / 注册' }).press('Enter');
/** What has the focus, by its accessible name. */
const focused = (page: Page) =>
  page.evaluate(() => {
    const { activeElement } = document;
    return activeElement?.ariaLabel ?? activeElement?.textContent;
  });
/**
 * Polls, because the focus moves only once the screen has been drawn.
 */
const focusOn = (page: Page, name: string) => expect.poll(() => focused(page)).toBe(name);

/**
 * The code is read after the field has the focus, since by then the mail has gone out. Reading it
 * earlier could give the code of the mail before.
 */
async function enterCode(page: Page) {
  await focusOn(page, '6 位验证码');
  await page.keyboard.type(services.mails.at(-1)?.code ?? '');
  await page.keyboard.press('Enter');
}

test('an account is made, left and found again across restarts', async () => {
  const first = await start();
  await focusOn(first.page, '日本語');
  await first.page.keyboard.press('ArrowUp');
  // The language is only moved to with the arrow key, never confirmed. That this counts as a
  // choice shows after the restart, when studyLang is es.
  await focusOn(first.page, 'Español');
  await openSheet(first.page);
  await first.page.getByRole('button', { name: '用邮箱验证码登录' }).waitFor();
  // Goes to whatever has the focus, not to the button by name, so it also proves that the sheet
  // puts the focus on this button.
  await first.page.keyboard.press('Enter');
  await focusOn(first.page, '邮箱');
  await first.page.keyboard.type(email);
  await first.page.keyboard.press('Enter');
  await enterCode(first.page);
  await first.app.exited;

  const second = await start();
  const settings = () => second.page.evaluate(() => browser.storage.local.get('settings'));
  await expect.poll(settings).toMatchObject({ settings: { studyLang: 'es' } });
  await second.page.getByRole('button', { name: email }).press('Enter');
  await second.page.getByRole('menuitem', { name: '账号与同步' }).press('Enter');
  await second.page.getByRole('button', { name: '退出登录…' }).press('Enter');
  // The focus begins on the harmless answer: Enter alone would cancel. Tab moves on to the button
  // that signs out.
  await focusOn(second.page, '取消');
  await second.page.keyboard.press('Tab');
  await second.page.keyboard.press('Enter');
  await second.app.exited;

  services.clock.offsetMs += 60_000; // one mail a minute
  const third = await start();
  await openSheet(third.page);
  await third.page.getByRole('button', { name: '用邮箱验证码登录' }).press('Enter');
  await third.page.getByRole('button', { name: '用密码登录' }).press('Enter');
  await focusOn(third.page, '邮箱');
  await third.page.keyboard.press('Tab');
  // The space is the point here: it has to arrive in the field as a character and not be taken as
  // a key command.
  await third.page.keyboard.type('a b');
  expect(await third.page.getByRole('textbox', { name: '密码' }).inputValue()).toBe('a b');
  await third.page.getByRole('button', { name: '忘记密码' }).press('Enter');
  await focusOn(third.page, '邮箱');
  await third.page.keyboard.type(email);
  await third.page.keyboard.press('Enter');
  await enterCode(third.page);
  // The recovery code signs in, which ends the application before a new password could be typed.
  // The next start has to take up that step by itself.
  await third.app.exited;

  const fourth = await start();
  await focusOn(fourth.page, '新密码（至少 8 位）');
  await fourth.page.keyboard.type('a new password');
  await fourth.page.keyboard.press('Enter');
  await fourth.page.getByRole('dialog').waitFor({ state: 'detached' });
  // Looks at the services' own record, since a closed dialog alone does not prove that the
  // password has arrived.
  expect(services.users.find(email)?.password).toBe('a new password');

  // No restart has cost the statistics anything.
  const service = await fourth.app.page('service');
  // Sets off the alarm by hand instead of waiting for its time. The cast is needed because emit
  // belongs to the hub behind the event, not to the public type of onAlarm.
  await service.evaluate(() => {
    const { emit } = browser.alarms.onAlarm as unknown as OwnedEventHub<[alarm: object]>;
    emit({ name: 'telemetry' });
  });
  const signIns = () =>
    services.insights.events.filter(({ name, code }) => name === 'login' && code === 'ok');
  // One event with the count 2: the sign-in with the mailed code in the first start and the one
  // with the recovery code in the third.
  await expect.poll(() => signIns().map(({ count }) => count)).toEqual([2]);
  expect(await fourth.app.close()).toBe(0);
});

test('somebody who chooses no language on another machine goes on with that of the account', async () => {
  const user = { email: 'bea@example.com', password: 'password' };
  services.users.add(user);
  // The account already has a language before this machine hears of it, so the test can tell the
  // account's value from the machine's own.
  services.items.write(user.email, { kind: 'settings', key: 'all', value: { studyLang: 'ko' } });
  const first = await start('other');
  await openSheet(first.page);
  await first.page.getByRole('button', { name: '用邮箱验证码登录' }).press('Enter');
  await first.page.getByRole('button', { name: '用密码登录' }).press('Enter');
  await first.page.getByRole('textbox', { name: '邮箱' }).fill(user.email);
  await first.page.getByRole('textbox', { name: '密码' }).fill(user.password);
  await first.page.keyboard.press('Enter');
  await first.app.exited;

  const { app, page } = await start('other');
  const stored = () => page.evaluate(() => browser.storage.local.get(['settings', 'syncStatus']));
  // Both keys are read together: the language must have come and the sync must be over. Only then
  // is it worth looking at the services' copy, which the new machine's own settings must not have
  // overwritten.
  await expect.poll(stored).toMatchObject({
    settings: { studyLang: 'ko' },
    syncStatus: { state: 'ok' },
  });
  const settings = services.items.of(user.email).find(({ kind }) => kind === 'settings');
  expect(settings).toMatchObject({ value: { studyLang: 'ko' } });
  expect(await app.close()).toBe(0);
});
