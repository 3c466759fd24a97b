/*
 * Follows a learner through a film made for the test, in the running application, and then through
 * a second run on the same data. Both runs read the position and state of the video element in the
 * page, so the checks are about what is really played and not about what the buttons say. The
 * first run leaves a kept word and a position behind, and the second has to find both. A further
 * test opens files that cannot be played or heard and looks for the messages.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { dropFiles, LINE_EVERY, LINE_LENGTH, makeFilm, writeSubtitles } from './support/film';
import { openApp } from './support/openApp';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-learner-'));
const inFolder = (name: string) => join(folder, name);
beforeAll(() => {
  // The German track comes first, so a Japanese one that plays has been chosen and is not just the
  // first in the file.
  makeFilm(inFolder('港の猫.mp4'), { languages: ['ger', 'jpn'] });
  writeSubtitles(inFolder('港の猫.ja.srt'), Array(9).fill('あの猫、港で寝てたよ。'));
  writeSubtitles(inFolder('港の猫.zh.srt'), Array(9).fill('那只猫在港口睡觉呢。'));
});
afterAll(() => rmSync(folder, { recursive: true, force: true, maxRetries: 20 }));

const start = () => openApp({ userData: inFolder('data') });

/** Seconds, to tenths. */
const position = (page: Page) =>
  page.evaluate(() => Math.round((document.querySelector('video')?.currentTime ?? -1) * 10) / 10);
/** The language of the sound track that plays. */
const heardLanguage = (page: Page) =>
  page.evaluate(() => {
    // The standard element type does not declare audioTracks, so the part that is used is
    // described here.
    const film: (HTMLVideoElement & { audioTracks?: Iterable<SoundTrack> }) | null =
      document.querySelector('video');
    return [...(film?.audioTracks ?? [])].find(({ enabled }) => enabled)?.language;
  });
interface SoundTrack {
  readonly language: string;
  readonly enabled: boolean;
}
/**
 * Undefined while there is no video. A poll for true or for false therefore waits for the film as
 * well.
 */
const isPaused = (page: Page) => page.evaluate(() => document.querySelector('video')?.paused);

/** Presses a key that plays a line, and answers from where to where it was heard. */
async function hearLine(page: Page, key: string) {
  // It listens before the key is pressed: the two take different ways into the page.
  const begin = await page.evaluateHandle(() => {
    const video = document.querySelector('video');
    // A negative start means that nothing has played yet, since a real position is 0 or more.
    const heard = { from: -1 };
    video?.addEventListener('play', () => Object.assign(heard, { from: video.currentTime }), {
      once: true,
    });
    // The handle keeps this object in the page, so a later look at it sees what the listener has
    // written since.
    return heard;
  });
  await page.keyboard.press(key);
  const beginsAt = () => begin.evaluate(({ from }) => from);
  await expect.poll(beginsAt).toBeGreaterThanOrEqual(0);
  const from = await beginsAt();
  // The line is over when the film pauses by itself, so this ends only while pauses are on.
  await expect.poll(() => isPaused(page)).toBe(true);
  return { begin: from, end: await position(page) };
}

test('a learner studies a film, keeps a word, and goes on in the next run', async () => {
  const { app, page } = await start();
  await dropFiles(page, [inFolder('港の猫.mp4')]);
  await page.getByRole('button', { name: '开始看' }).click();
  await page.locator('button[data-block]').first().waitFor();
  await expect.poll(() => isPaused(page)).toBe(false);
  await expect.poll(() => heardLanguage(page)).toBe('jpn');
  await page.keyboard.press(' ');
  await expect.poll(() => isPaused(page)).toBe(true);

  // With pauses on, a line plays from its beginning to its end and waits there; again and again.
  await page.keyboard.press('e');
  const first = await hearLine(page, 's');
  // The whole line must have been heard, with 0.3 seconds allowed for inexact timing. The next
  // check makes sure that it stopped well before the following line.
  expect(first.end - first.begin).toBeGreaterThan(LINE_LENGTH - 0.3);
  expect(first.end - first.begin).toBeLessThan(LINE_EVERY - 0.3);
  await page.getByText('那只猫在港口睡觉呢。').waitFor();
  const again = await hearLine(page, 's');
  // The same key goes back to the beginning of the same line and not on to the next one.
  expect(Math.abs(again.begin - first.begin)).toBeLessThan(0.3);

  // The block is found by the reading ねこ, while the card is named after the written form 猫.
  const word = page.locator('button[data-block]', { hasText: 'ねこ' });
  await word.click();
  const card = page.getByRole('dialog', { name: '查词：猫' });
  await card.getByText('cat').first().waitFor();
  await card.getByRole('button', { name: '收藏这个词', exact: true }).click();
  // The changed label shows that the word was taken, before the card is closed.
  await card.getByRole('button', { name: '已收藏这个词' }).waitFor();
  await page.keyboard.press('Escape');
  // Where this line ended is what the next run has to come back to.
  const { end: left } = await hearLine(page, 'd');

  // The learning panel's × stands right above the open queue, and closes that first.
  await page.getByRole('button', { name: '播放列表' }).first().click();
  const queue = page.getByRole('complementary', { name: '播放列表' });
  await queue.waitFor();
  await page.getByRole('button', { name: '收起学习面板' }).click();
  await queue.waitFor({ state: 'detached' });
  // The panel's button is still there, so the first click closed the queue and left the panel
  // open.
  expect(await page.getByRole('button', { name: '收起学习面板' }).count()).toBe(1);
  expect(await app.close()).toBe(0);

  const next = await start();
  await next.page.getByRole('button', { name: '港の猫', exact: true }).click();
  await next.page.getByRole('button', { name: /^接着看/ }).click();
  // Playback may have gone on a little before it is read, so the position is checked against a
  // lower and an upper limit and not for equality.
  await expect.poll(() => position(next.page)).toBeGreaterThanOrEqual(left);
  // With pauses on, it comes no further than the end of its line.
  expect(await position(next.page)).toBeLessThan(left + LINE_EVERY + 2);
  await next.page.locator('button[data-block]', { hasText: 'ねこ' }).click();
  await next.page.getByRole('button', { name: '已收藏这个词' }).waitFor();
});

test('a film that cannot be played or heard is told in plain words', async () => {
  // There are no subtitles next to this film, which is why the last message of this test appears
  // too.
  makeFilm(inFolder('silent.mkv'), { seconds: 8, sound: 'ac3' });
  writeFileSync(inFolder('broken.mp4'), 'no film at all');
  const { page } = await start();
  await dropFiles(page, [inFolder('broken.mp4')]);
  await page.getByText('这个文件放不了（.mp4）：可能文件坏了，或者格式不支持').waitFor();
  await dropFiles(page, [inFolder('silent.mkv')]);
  await page.getByRole('button', { name: '开始看' }).click();
  await page.getByText('听不到声音？这个文件的音轨格式（AC3、DTS 等）放不了').waitFor();
  await page.getByText('这集没有日文字幕').waitFor();
});
