/*
 * Drives the transcriber through the job queue and a temporary folder, with the recogniser and
 * media probe faked and a downloader that loads nothing. Sound placed in the video's folder
 * beforehand lets the job reach the recogniser, whose empty SRT makes it fail. Two rounds then
 * show that this failure is reported and does not block another start.
 */
import { createHash } from 'node:crypto';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import type { PrepSettings } from '../prepSettings';
import { createHolder, createJobQueue } from '../queue';
import type { TranscriptionDeps } from '../transcription';
import { createVideoTranscriber } from './videoTranscriber';

const dir = mkdtempSync(join(tmpdir(), 'videos-'));
afterEach(() => rmSync(dir, { recursive: true, force: true }));

test('a video in which nothing was heard can be tried again', async () => {
  const transcribe = vi.fn(async () => ({ srt: '', vtt: 'WEBVTT\n' }));
  const sidecars = { dir, bin: String, has: () => true };
  const videos = createVideoTranscriber({
    dir,
    queue: createJobQueue(),
    holder: createHolder(() => {}),
    sidecars,
    transcription: {
      sidecars,
      platform: 'mac',
      recogniser: { transcribe },
      media: { probe: async () => ({ durationMs: 1000 }) },
    } as unknown as TranscriptionDeps,
    settings: () => ({ language: 'en', studyLang: 'en' }) as PrepSettings,
    // The sound is there from an earlier run.
    ytdlp: () => 'none',
    platform: 'linux',
    onStatus: () => {},
  });
  // Has to be computed as folderOf does it, or the job would not find the sound written below.
  const folder = join(dir, createHash('sha1').update('yt:abcdefghijk').digest('hex').slice(0, 16));
  for (const round of [1, 2]) {
    mkdirSync(folder, { recursive: true });
    writeFileSync(join(folder, 'audio.m4a'), 'sound');
    const failed = { state: 'failed', reason: '没听出有人说话' };
    expect(await videos.start('abcdefghijk')).toMatchObject(failed);
    // Round 2 expects a second call, so the first failure was not just repeated from memory.
    expect(transcribe).toHaveBeenCalledTimes(round);
    expect(await videos.status('abcdefghijk')).toMatchObject(failed);
  }
});
