import { MOST_REPEATS } from '../settings/choices/speedAndRepeat';

/** Slower speeds that a step can ask for. */
export const FLOW_RATES = [0.75, 0.5] as const;

/** The least and the most of every number in a step. */
export const STEP_LIMITS = {
  listen: { plays: [1, MOST_REPEATS] },
  read: { times: [1, 5], pauseSec: [2, 20] },
  shadow: { times: [1, 3] },
} as const satisfies Record<string, Record<string, readonly [least: number, most: number]>>;

export const MOST_FLOWS = 12;
export const MOST_STEPS = 6;
export const LONGEST_FLOW_NAME = 20;
