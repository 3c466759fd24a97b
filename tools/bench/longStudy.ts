/*
 * Plays an hour of generated film in the built application and compares the memory held at its end
 * with that held after five minutes, so that a steady leak shows as a ratio well above 1.
 * compareMemory writes the film and both subtitle files, starts playback at 16 times the speed,
 * and uses playTo to wait for the two moments at which memoryOf reads each page.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { dropFiles, LINE_EVERY, makeFilm, writeSubtitles } from '../../tests/support/film';
import { launchApp } from '../../tests/support/launchApp';
import { build } from '../build';
import type { Measurement } from '../measurement';

const EARLY_SECONDS = 300;
const LATE_SECONDS = 3600;
const CHINESE = '--mute-audio --accept-lang=zh-CN';
/** The fastest that the browser plays. */
const RATE = 16;

// no-i18n: what people say in the film
const WORDS = ['猫', '電車', '約束', '荷物', '夕日', '喫茶店', '写真', '仕事', '手紙', '雨'];
/**
 * Two digits of the index choose the words: 23 takes WORDS[3] and WORDS[2]. The pairs repeat after
 * 100 lines, but the number within the sentence keeps every line different.
 */
const lineOf = (index: number) =>
  `${WORDS[index % 10]}の話、${index}回も聞いたけど、${WORDS[Math.floor(index / 10) % 10]}はもう忘れちゃった。`;

/** Bytes that scripts and the document hold, without what could be thrown away. */
async function memoryOf(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  try {
    // One collection can leave objects that only become free through it, so several run before the
    // heap is read.
    for (let round = 0; round < 3; round++) await session.send('HeapProfiler.collectGarbage');
    const { usedSize, embedderHeapUsedSize } = await session.send('Runtime.getHeapUsage');
    return usedSize + embedderHeapUsedSize;
  } finally {
    await session.detach();
  }
}

async function playTo(page: Page, seconds: number) {
  // The limit is the playing time at full rate plus three minutes of slack: for 3600 seconds
  // 180,000 + 225,000 = 405,000 ms. A page without a video counts as standing at 0.
  await page.waitForFunction(
    (end) => (document.querySelector('video')?.currentTime ?? 0) >= end,
    seconds,
    { timeout: 3 * 60_000 + (1000 * seconds) / RATE, polling: 500 },
  );
}

/** The memory of both pages after an hour of a film, against that after five minutes. */
async function compareMemory(): Promise<number> {
  await build({ chromium: true });
  const folder = mkdtempSync(join(tmpdir(), 'tessaline-long-'));
  const film = join(folder, 'film.mp4');
  // The extra minute keeps the end of the film behind the last moment that playTo waits for.
  makeFilm(film, { seconds: LATE_SECONDS + 60, framesPerSecond: 1 });
  const lines = Array.from({ length: LATE_SECONDS / LINE_EVERY }, (_, index) => index);
  writeSubtitles(join(folder, 'film.ja.srt'), lines.map(lineOf));
  // With lines in the learner's own language nothing has to be translated.
  writeSubtitles(
    join(folder, 'film.zh.srt'),
    lines.map((index) => `这是第${index}句的译文。`),
  );
  const app = await launchApp({
    env: { TESSALINE_DEV_SKIP_LOGIN: '1', TESSALINE_CHROMIUM_FLAGS: CHINESE },
  });
  try {
    const [page, service] = [await app.page('app'), await app.page('service')];
    const memory = async () => (await memoryOf(page)) + (await memoryOf(service));
    await dropFiles(page, [film]);
    await page.getByRole('button', { name: '开始看' }).click();
    await page.locator('button[data-block]').first().waitFor({ timeout: 60_000 });
    await page.evaluate((rate) => {
      const video = document.querySelector('video');
      if (video) video.playbackRate = rate;
    }, RATE);
    await playTo(page, EARLY_SECONDS);
    const early = await memory();
    await playTo(page, LATE_SECONDS);
    // A ratio of 1 means that nothing has grown since the early reading.
    return (await memory()) / early;
  } finally {
    await app.close();
    // The application is closed first, since it may still hold files in the folder; the retries
    // cover a system that releases them late.
    rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
  }
}

export const measurements: readonly Measurement[] = [
  {
    name: 'memory after an hour of a film against that after five minutes',
    unit: '×',
    atMost: 1.1,
    measure: compareMemory,
  },
];
