// "About 6 minutes left": how that is reckoned, and told.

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

/** In minutes, never less than one. */
export const timeLeftText = (etaSec: number): string =>
  `约 ${Math.max(1, Math.round(etaSec / 60))} 分钟`;
