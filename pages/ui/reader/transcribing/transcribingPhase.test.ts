/*
 * Checks phase and percentage together, as one string per row, for stored states with and without
 * live progress.
 */
import { expect, test } from 'vitest';
import type { PrepProgress, StoredItem } from '../../../../src/reader/records';
import { phaseOf, shownPercent } from './transcribingPhase';

/**
 * Rounded alone, 99.7 would show as 100, so this value proves the cap at 99.
 */
const live: PrepProgress = {
  key: 'a',
  step: 'transcribe',
  percent: 99.7,
  etaSec: 20,
  startedAt: 1,
};
const running = { prepState: 'running', prepStep: 'transcribe' } as const;

test.each([
  ['before anybody wanted it', {}, undefined, 'unstarted 0'],
  ['behind another one', { prepState: 'queued' }, undefined, 'queued 0'],
  ['while its sound is fetched', running, undefined, 'preparing 0'],
  ['never whole before its lines are there', running, live, 'transcribing 99'],
  ['while the last word about it is older', { prepState: 'done' }, live, 'finishing 99'],
  ['where it was stopped', { prepState: 'failed', prepProgress: 41.6 }, undefined, 'stopped 42'],
  [
    'although its sound is gone',
    { prepState: 'failed', prepError: 'evicted' },
    undefined,
    'done 0',
  ],
] as const)('follows a transcription %s', (_when, state, progress, expected) => {
  // The row is spread last, so its fields replace the nulls, and the cast allows an item with only
  // the fields that matter here.
  const item = { prepState: null, prepError: null, prepProgress: null, ...state } as StoredItem;
  expect(`${phaseOf(item, progress)} ${shownPercent(item, progress)}`).toBe(expected);
});
