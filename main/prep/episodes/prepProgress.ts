import type { PrepProgress } from '../../../src/reader/records';
import { createEstimate } from '../../../src/transcription/timeLeft';

type ReportedStep = 'download' | 'transcribe' | 'model';

/** On a bar for everything, writing down the words takes from 2 to 99 percent. */
export const transcribePercent = (percent: number): number =>
  Math.min(99, 2 + Math.floor(Math.max(0, percent) * 0.98));

/** Shown from the first moment on, until the words are being written. */
export const BEGINNING = { step: 'transcribe', percent: 1, etaSec: null } as const;

/**
 * Turns the raw percents of one step into what is shown. With `isOneBar` the learner sees a single
 * bar from the first byte to the last line.
 */
export function createReporter(
  step: ReportedStep,
  isOneBar: boolean,
  tell: (progress: Omit<PrepProgress, 'key'>) => void,
): (percent: number) => void {
  const isMerged = isOneBar && step !== 'model';
  const estimate = createEstimate();
  let last: number | undefined;

  return (raw) => {
    const { etaSec, startedAt } = estimate(raw);
    const own = step === 'transcribe' ? Math.min(99, Math.floor(raw)) : Math.floor(raw);
    const merged = step === 'transcribe' ? transcribePercent(raw) : BEGINNING.percent;
    const percent = isMerged ? merged : own;
    if (percent === last) return;
    last = percent;
    tell({
      step: isMerged ? 'transcribe' : step,
      percent,
      etaSec: !isMerged || step === 'transcribe' ? etaSec : null,
      ...(step === 'transcribe' && { startedAt }),
    });
  };
}
