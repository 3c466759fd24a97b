/*
 * Sums up what is left of the queue and words its length in rounded minutes.
 */
import type { PlayQueueRecord } from './queueRecord';

/** How many entries are still to be heard, and how long they take. */
export function queueTotals({ now, next }: PlayQueueRecord): {
  readonly count: number;
  readonly seconds: number;
} {
  const entries = now ? [now, ...next] : next;
  // An entry of unknown length is counted but adds no seconds.
  const seconds = entries.reduce((sum, { durationSec }) => sum + (durationSec ?? 0), 0);
  return { count: entries.length, seconds };
}

export function queueDurationLabel(seconds: number): string {
  // Rounding comes before the split: 3599 seconds make 60 minutes, hence one full hour.
  const total = Math.max(1, Math.round(seconds / 60));
  const [hours, minutes] = [Math.floor(total / 60), total % 60];
  if (hours === 0) return `约 ${minutes} 分`;
  return minutes === 0 ? `约 ${hours} 小时` : `约 ${hours} 小时 ${minutes} 分`;
}
