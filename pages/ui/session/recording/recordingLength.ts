import { clamp } from '../../../../src/core/clamp';

/** Shorter ones are slips of the finger. */
export const SHORTEST_RECORDING_MS = 300;

/** How long the learner may take for a line. */
export const recordLimitMs = (lineSeconds: number): number =>
  clamp(Math.round(lineSeconds * 1000 * 3 + 5000), 10_000, 60_000);
