/*
 * Looks for shows and books in the fixture world as a user would, by the names of buttons and
 * headings. Both tests share one application and one page, so the second begins where the first
 * left off and has to find its way from there.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createFullWorld, type World } from '../fixtures/world';
import { launchApp, type RunningApp } from './support/launchApp';

let world: World;
let app: RunningApp;
let page: Page;
beforeAll(async () => {
  world = await createFullWorld();
  app = await launchApp({
    env: {
      ...world.env,
      TESSALINE_DEV_SKIP_LOGIN: '1',
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=zh-CN',
    },
  });
  page = await app.page('app');
});
afterAll(async () => {
  await app.close();
  await world.close();
});

/**
 * Several buttons can fit a name or pattern; the first in the document is taken.
 */
const press = (name: string | RegExp) => page.getByRole('button', { name }).first().click();
const heading = (name: string) => page.getByRole('heading', { name, exact: true }).waitFor();

test('a show is looked into, heard and subscribed to, and Back leads to it again', async () => {
  await press(/^播客$/);
  await press('打开：三分の空');
  // Its card and the sheet beside it both know of the subscription.
  const offers = page.getByRole('button', { name: '订阅 三分の空' });
  // The second button is the one in the sheet. Pressing it has to remove the offer from the card
  // too, hence a count of 0.
  await offers.nth(1).click();
  await expect.poll(() => offers.count()).toBe(0);

  await press('打开：港町ラジオ');
  await press(/^全部 \d+ 集$/);
  await heading('港町ラジオ');
  await press(/最終バスの運転手さん/);
  await page.getByRole('img', { name: '正在放' }).waitFor();

  await press('订阅 港町ラジオ');
  await press('已订阅');
  await page.getByRole('region', { name: '这个来源的内容' }).waitFor();
  await press(/^返回$/);
  // Works only if Back has led to the show itself, where this button is.
  await press('已订阅');
});

test('a book is found again at the sentence where it was left', async () => {
  await press(/^书$/);
  await press(/^打开：坊っちゃん/);
  await page.getByRole('radio', { name: '读' }).check();
  await press('读 二');
  // Other elements can be marked as current too; the leading 0 and digit keep only numbered lines.
  // Two steps on from 01 give 03, the number that must return after the reader was closed.
  const line = page.locator('[aria-current="true"]').filter({ hasText: /^0\d/ });
  await line.filter({ hasText: /^01/ }).waitFor();
  await press('下一句');
  await press('下一句');
  await line.filter({ hasText: /^03/ }).waitFor();
  await page.keyboard.press('Escape');

  await page.getByRole('region', { name: '在读' }).getByText('坊っちゃん').first().waitFor();
  await press(/^接着读/);
  await expect.poll(() => line.first().textContent()).toMatch(/^03/);
});
