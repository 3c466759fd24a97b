/*
 * Follows one fake output through overlapping and repeated uses, with fake timers in place of the
 * real wait of ten seconds.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { holdOutput, wakeOutput } from './audioOutput';

test('the output runs while anybody uses it, and rests some seconds later', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const output = {
    state: 'suspended',
    async resume() {
      output.state = 'running';
    },
    async suspend() {
      output.state = 'suspended';
    },
  };
  const context = output as unknown as AudioContext;
  const stateAfter = (ms: number) => {
    vi.advanceTimersByTime(ms);
    return output.state;
  };

  const endFilm = holdOutput(context);
  wakeOutput(context);
  expect(stateAfter(60_000)).toBe('running');
  endFilm();
  // Ending the same use twice must not count twice.
  endFilm();
  expect(stateAfter(9000)).toBe('running');
  // Nine seconds into the rest this starts the ten seconds anew, so the output stops at 9 + 1
  // seconds from here.
  wakeOutput(context);
  expect(stateAfter(9000)).toBe('running');
  expect(stateAfter(1000)).toBe('suspended');
  holdOutput(context);
  expect(stateAfter(60_000)).toBe('running');
});
