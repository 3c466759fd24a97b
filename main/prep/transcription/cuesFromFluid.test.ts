/*
 * Runs the same words through both scripts and checks the texts and word times that come out.
 */
import { expect, test } from 'vitest';
import { cuesFromFluid } from './cuesFromFluid';

test('writes Chinese in Traditional characters, and in the words that were said', async () => {
  // Word n, counted from 0, starts at n × 400 ms, so 髮 has to keep the stamp of 0.4 s after the
  // conversion.
  const words = ['头', '发', '很', '干', '，', '请', '支持', '软件'].map((text, at) => ({
    text,
    start: at * 400,
    end: at * 400 + 400,
  }));
  const recognised = { words, speech: [[0, 3200]] as const };
  const [plain, hant] = await Promise.all(
    [false, true].map((isHant) => cuesFromFluid(recognised, 'zh', isHant, 'parakeetZh')),
  );
  expect(plain?.srt).toContain('头发很干，请支持软件');
  expect(hant?.srt).toContain('頭髮很乾，請支持軟件');
  expect(hant?.vtt).toContain('<00:00:00.400>髮');
});
