import { DAY_MS } from '../core/days';
import type { SourceKind } from './records';

const RECENT = 12;

/** Up to how many days between two items each phrase holds. */
const LIMITS: readonly number[] = [1.5, 2.8, 4.5, 9, 18, 45];

const PHRASES: Readonly<Record<SourceKind, readonly string[]>> = {
  podcast: ['每天一期', '每周三期', '每周两期', '每周一期', '每两周一期', '每月一期'],
  site: ['每天一篇', '每周三篇', '每周两篇', '每周一篇', '每两周一篇', '每月一篇'],
  youtube: ['每天一个', '每周三个', '每周两个', '每周一个', '每两周一个', '每月一个'],
};

/** How often something appears, in words; empty while too little is known. */
export function cadenceOf(
  publishedAt: readonly (number | null | undefined)[],
  kind: SourceKind,
): string {
  const dates = publishedAt
    .filter((time) => typeof time === 'number')
    .sort((a, b) => b - a)
    .slice(0, RECENT);
  if (dates.length < 3) return '';
  const gaps = dates
    .slice(1)
    .map((date, index) => ((dates[index] ?? date) - date) / DAY_MS)
    .sort((a, b) => a - b);
  const median = gaps[Math.floor(gaps.length / 2)] ?? 0;
  return PHRASES[kind][LIMITS.findIndex((limit) => median <= limit)] ?? '不定期';
}
