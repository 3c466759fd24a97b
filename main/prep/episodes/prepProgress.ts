import type { PrepProgress } from '../../../src/reader/records';

type ReportedStep = 'download' | 'transcribe' | 'model';

/** On a bar for everything, writing down the words takes from 2 to 99 percent. */
export const transcribePercent = (percent: number): number =>
  Math.min(99, 2 + Math.floor(Math.max(0, percent) * 0.98));

/** Shown from the first moment on, until the words are being written. */
export const BEGINNING = { step: 'transcribe', percent: 1, etaSec: null } as const;

/** What an earlier run has done is only read, and comes at once. */
const READING_MS = 3000;

/** Tells how long the rest of a step will take, once some points were gained. */
export function createEstimate(): (percent: number) => {
  readonly etaSec: number | null;
  /** Of the first report. */
  readonly startedAt: number;
} {
  let startedAt: number | undefined;
  let begun = { at: 0, percent: 0 };
  return (percent) => {
    const at = Date.now();
    startedAt ??= at;
    if (at - startedAt < READING_MS) begun = { at, percent };
    const gained = percent - begun.percent;
    const spentSec = (at - begun.at) / 1000;
    const etaSec = gained >= 3 ? Math.round((spentSec / gained) * (100 - percent)) : null;
    return { etaSec, startedAt };
  };
}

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
