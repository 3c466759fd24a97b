/** Undefined where a date cannot be read. */
export type FeedDate = number | undefined;

export function readFeedDate(written: string): number | undefined {
  const time = Date.parse(written);
  return Number.isNaN(time) ? undefined : time;
}
