// Takes the README's pictures from the running application: `tsx tools/pictures.ts`, after a build.
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { createFullWorld } from '../fixtures/world';
import { launchApp } from '../tests/support/launchApp';
import { startLocalServices, writeDeployment } from './localServices';

const FILM = fileURLToPath(new URL('../fixtures/films/夕方の港', import.meta.url));
const SHOWS = [
  'minato-radio.example/feed.xml',
  'sakanoue-books.example/feed',
  'tekuteku.example/index.rdf',
  'yofukashi.example/rss',
  'feeds.sora-cast.example/sanpun',
  'tonari-daidokoro.example/podcast/',
];

const folder = mkdtempSync(join(tmpdir(), 'tessaline-pictures-'));
const world = await createFullWorld({ isInvented: true });
const services = await startLocalServices({ fetch: world.fetch });

/**
 * Each start gets the same invented world and local servers; only the language differs, and with
 * it the labels that the steps below have to look for.
 */
async function start(language: string) {
  const app = await launchApp({
    env: {
      ...world.env,
      TESSALINE_START: 'reader',
      TESSALINE_DEV_SKIP_LOGIN: '1',
      TESSALINE_DEPLOYMENT: writeDeployment(folder, 'servers', services.deployment),
      TESSALINE_SAMPLE: FILM,
      TESSALINE_CHROMIUM_FLAGS: `--mute-audio --use-fake-device-for-media-stream --accept-lang=${language}`,
    },
  });
  return { app, page: await app.page('app') };
}

async function take(page: Page, name: string) {
  // Pictures, readings and everything that moves once.
  await page.waitForTimeout(6_000);
  const devtools = await page.context().newCDPSession(page);
  // Asked of Chromium directly because Playwright's own screenshots come as PNG or JPEG. The data
  // arrive as base64, which writeFileSync decodes, replacing the picture of that name.
  const { data } = await devtools.send('Page.captureScreenshot', { format: 'webp', quality: 85 });
  writeFileSync(new URL(`../docs/${name}.webp`, import.meta.url), data, 'base64');
  await devtools.detach();
}

/** Pauses the film in its fourth line, which has two colloquial expressions. */
async function study(page: Page) {
  // Both languages come through here, so each label is matched in English or Chinese.
  await page.getByRole('button', { name: /^(Local|本地)$/ }).click();
  await page.getByRole('button', { name: '夕方の港', exact: true }).click();
  await page.getByRole('button', { name: /^(Start watching|开始看)/ }).click();
  // The page's own rules forbid it to wait for a text of code.
  const isThere = () => page.evaluate('document.querySelector("video")?.currentTime > 7.4');
  // As long as there is no video, the comparison is with undefined and gives false, so this also
  // waits for the player to appear. Looking every 50 ms lets the pause land shortly after 7.4
  // seconds.
  while (!(await isThere())) await page.waitForTimeout(50);
  await page.keyboard.press(' ');
  await page.getByRole('button', { name: /^(Got it|知道了)$/ }).click();
}

const english = await start('en-US');
for (const show of SHOWS) {
  await english.page.evaluate(`tessaline.reader.subscribe('https://${show}')`);
}
await english.page.getByRole('button', { name: '犬が選ぶ一冊' }).click();
await english.page.getByRole('button', { name: 'Start reading' }).waitFor();
// The list has moved to make room.
await english.page.mouse.move(400, 400);
// The wheel acts on whatever lies under the pointer, which is why the mouse is moved over the page
// first; the negative distance scrolls back up.
await english.page.mouse.wheel(0, -1_000);
await take(english.page, 'home');
await study(english.page);
await english.page.getByRole('tab', { name: 'Transcript' }).click();
await english.page.locator('button[data-block]', { hasText: '夕日' }).first().click();
await take(english.page, 'study');
await english.app.close();

const chinese = await start('zh-CN');
// Set before the film is opened, so that all that follows is already drawn dark.
await chinese.page.emulateMedia({ colorScheme: 'dark' });
await study(chinese.page);
// The same key leads through the whole exercise: the first press brings the learner's turn, the
// second starts recording, the third ends it. Each wait makes sure that the next press meets the
// right state.
await chinese.page.keyboard.press('v');
await chinese.page.getByText('轮到你读').waitFor();
await chinese.page.keyboard.press('v');
await chinese.page.getByRole('button', { name: '停止录音' }).waitFor();
// Gives the recording some length, with sound from Chromium's fake microphone, before it is
// stopped.
await chinese.page.waitForTimeout(2_500);
await chinese.page.keyboard.press('v');
await take(chinese.page, 'shadowing');
await chinese.app.close();

// The services fetch through the world, so they close before it does.
await services.close();
await world.close();
rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
