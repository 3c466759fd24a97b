import type { UpdateStep } from './updateStep';

/** In the window's bar. What isn't named here stays until something else has happened. */
export const HIDE_MS: Partial<Record<UpdateStep['kind'], number>> = {
  latest: 4_000,
  failed: 12_000,
};

/** On pages without that bar, after the learner has asked. */
export const ANSWER_MS = 12_000;

/** That a new version runs for the first time. */
export const UPDATED_MS = 6_000;
