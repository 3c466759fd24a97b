/** One entry of `npm run bench`: a file in tools/bench/ exports its `measurements`. */
export interface Measurement {
  readonly name: string;
  /** A ratio against the bare library or browser in the same run, or milliseconds. */
  readonly unit: '×' | 'ms' | 'frames';
  readonly atMost: number;
  readonly measure: () => Promise<number> | number;
}

/** The middle one of several runs, so that one pause of the machine does not count. */
export async function median(
  runs: number,
  measure: () => Promise<number> | number,
): Promise<number> {
  const values: number[] = [];
  for (let run = 0; run < runs; run++) values.push(await measure());
  values.sort((a, b) => a - b);
  return values[Math.floor(values.length / 2)] ?? Number.NaN;
}

/** Whatever else the machine does can only add time. */
export async function bestOf(runs: number, measure: () => Promise<number>): Promise<number> {
  let best = Number.POSITIVE_INFINITY;
  for (let run = 0; run < runs; run++) best = Math.min(best, await measure());
  return best;
}
