// A learner reads after a film, into a microphone that hears a recorded voice.
import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, test } from 'vitest';
import { speak } from '../fixtures/speech';
import { dropFiles, makeFilm, stopFilm, writeSubtitles } from './support/film';
import { openApp } from './support/openApp';

/**
 * Both starts in the test share this folder. The app keeps its data in a subfolder of it, so the
 * second start finds what the first one recorded.
 */
const folder = mkdtempSync(join(tmpdir(), 'tessaline-shadowing-'));
const inFolder = (name: string) => join(folder, name);

beforeAll(async () => {
  makeFilm(inFolder('港.mp4'));
  writeSubtitles(inFolder('港.ja.srt'), ['静かですね。', 'もう少し、ここにいよう。']);
  const { mp3 } = await speak({ language: 'ja', lines: ['港の夕方は、とても静かですね。'] });
  writeFileSync(inFolder('voice.mp3'), mp3);
  // Chromium's fake microphone reads a WAV file, so the spoken MP3 becomes 48 kHz mono before a
  // start names it in its flags.
  const form = ['-ar', '48000', '-ac', '1', inFolder('voice.wav')];
  execFileSync('ffmpeg', ['-v', 'error', '-i', inFolder('voice.mp3'), ...form]);
});
afterAll(() => rmSync(folder, { recursive: true, force: true, maxRetries: 20 }));

async function start(microphone: string) {
  const { app, page } = await openApp({
    userData: inFolder('data'),
    env: {
      TESSALINE_CHROMIUM_FLAGS: `--mute-audio --accept-lang=zh-CN ${microphone}`,
    },
  });
  await dropFiles(page, [inFolder('港.mp4')]);
  await page.getByRole('button', { name: /^(开始|接着|重新)看/ }).click();
  // The first subtitle runs from 0 to 1.5 s and the second begins at 4 s, so 0.5 s holds the film
  // inside the first.
  await stopFilm(page, 0.5);
  // The subtitle file writes 静か, so しず appears once the reading has been worked out and drawn.
  await page.locator('button[data-block]', { hasText: 'しず' }).waitFor();
  await page.keyboard.press('v');
  const voices = page.getByRole('group', { name: '跟读' });
  const isTheirTurn = () => voices.getByText('轮到你读').waitFor();
  await isTheirTurn();
  return { app, page, voices, isTheirTurn };
}

test('what the learner said is heard again, also after the next start', async () => {
  const first = await start(
    `--use-fake-device-for-media-stream --use-file-for-fake-audio-capture=${inFolder('voice.wav')}`,
  );
  await first.page.keyboard.press('v');
  await first.voices.getByRole('button', { name: '停止录音' }).waitFor();
  await first.page.waitForTimeout(2500);
  await first.page.keyboard.press('v');
  // The label must give at least one whole second: "2.4 秒" matches, "0.4 秒" doesn't. The full
  // label, length included, then identifies this take after the restart.
  const take = first.voices.getByRole('button', { name: /^第 1 遍 [1-9]\d*\.\d 秒/ });
  const name = (await take.getAttribute('aria-label')) ?? '';
  await first.voices.getByText('原声', { exact: true }).waitFor();
  await first.isTheirTurn();
  await first.app.kill();

  // This start gets no fake microphone. The old take must still be listed, while asking for a new
  // one ends in the message that no microphone was found.
  const next = await start('');
  await next.voices.getByRole('button', { name }).waitFor();
  await next.isTheirTurn();
  await next.page.keyboard.press('v');
  await next.page.getByText('没找到能用的麦克风').waitFor();
  await next.voices.waitFor({ state: 'detached' });
});
