/*
 * Checks the one-line text for sample statuses of a transcript.
 */
import { expect, test } from 'vitest';
import { transcriptStatusText } from './transcriptionTexts';

const running = { state: 'running', etaSec: null } as const;

// An empty reason falls back to the general text, 61.6 is rounded to 62, and 20 seconds are told
// as one minute, the least there is.
test.each([
  [undefined, null],
  [{ state: 'failed', percent: 3, reason: '' }, '转写失败'],
  [{ state: 'stopped', percent: 61.6, reason: '' }, '转写停在 62%'],
  [{ ...running, step: 'model', percent: 39.6 }, '准备中 · 下载模型 40%'],
  [{ ...running, step: 'model', percent: 100 }, '准备中'],
  [{ ...running, step: 'transcribe', percent: 12 }, '转写中 12%'],
  [{ ...running, step: 'transcribe', percent: 37, etaSec: 20 }, '转写中 37% · 约 1 分钟'],
] as const)('tells %o as %s', (status, text) => {
  expect(transcriptStatusText(status)).toBe(text);
});
