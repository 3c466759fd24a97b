/** What shows that a line was hard, and how much it counts. */
const WEIGHTS = { replay: 2, back: 2, lookup: 2, pause: 1 } as const;
/** From so much on it is listed. */
const STUCK_FROM = 2;

/** Shorter pauses are breath, longer ones are tea. */
const [SHORTEST_PAUSE_MS, LONGEST_PAUSE_MS] = [2000, 60_000];

export type StuckKind = keyof typeof WEIGHTS;
export const STUCK_KINDS = Object.keys(WEIGHTS) as readonly StuckKind[];

/** Whether a line was more than a passing trouble, by how often each sign of it was seen. */
export const isStuck = (seen: Readonly<Record<StuckKind, number>>): boolean =>
  STUCK_KINDS.reduce((score, kind) => score + seen[kind] * WEIGHTS[kind], 0) >= STUCK_FROM;

/** Whether a pause of this length is one to think. */
export const isPauseToThink = (ms: number): boolean =>
  ms >= SHORTEST_PAUSE_MS && ms <= LONGEST_PAUSE_MS;
