import type { PrepProgress } from '../../../src/reader/records';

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
  now: () => number = Date.now,
): (percent: number) => void {
  const isMerged = isOneBar && step !== 'model';
  let startedAt = step === 'transcribe' ? undefined : now();
  let last: number | undefined;

  return (raw) => {
    startedAt ??= now();
    const own = step === 'transcribe' ? Math.min(99, Math.floor(raw)) : Math.floor(raw);
    const merged = step === 'transcribe' ? transcribePercent(raw) : BEGINNING.percent;
    const percent = isMerged ? merged : own;
    if (percent === last) return;
    last = percent;
    const canTell = raw >= 3 && (!isMerged || step === 'transcribe');
    const spentSec = (now() - startedAt) / 1000;
    tell({
      step: isMerged ? 'transcribe' : step,
      percent,
      etaSec: canTell ? Math.round((spentSec / raw) * (100 - raw)) : null,
      ...(step === 'transcribe' && { startedAt }),
    });
  };
}
