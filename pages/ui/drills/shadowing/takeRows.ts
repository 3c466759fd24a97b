// The recordings of one line, as they stand beside the speaker's voice. Times are milliseconds.
import type { ShadowTake } from '../../../../src/bridge/channels/shadow';
import { daysSince } from '../../../../src/core/days';
import { monthAndDay } from '../../../../src/core/howDatesAreWritten';
import { TAKES_A_LINE } from '../../../../src/settings/choices/recordingsKept';
import type { TakeRow } from '../../stores/study';
import { paceText } from './slowerOrFaster';

/** The host takes no longer keys. */
const MEDIA_KEY_LIMIT = 470;

/** Under which the takes of a line are stored. The end of a long address tells the most. */
export const sentenceKeyOf = (mediaKey: string, begin: number): string =>
  `${mediaKey.slice(-MEDIA_KEY_LIMIT)}@${Math.round(begin)}`;

/** The takes of a line that count, the oldest first. One that comes twice is meant once. */
export function newestTakes(takes: readonly ShadowTake[]): readonly ShadowTake[] {
  const byKey = new Map(takes.map((take) => [take.key, take]));
  return [...byKey.values()]
    .sort((a, b) => a.recordedAt - b.recordedAt || (a.key < b.key ? -1 : 1))
    .slice(-TAKES_A_LINE);
}

/** The number that a take gets which comes after so many. */
export const takesAfterOne = (count: number): number => Math.min(TAKES_A_LINE, count + 1);

function dayLabel(time: number, now: number): string {
  const days = daysSince(time, now);
  if (days <= 0) return '今天';
  if (days === 1) return '昨天';
  return monthAndDay(new Date(time));
}

/** `lineMs`: the length of the line itself. The take being recorded needs a place too. */
export function takeRows(
  takes: readonly ShadowTake[],
  lineMs: number,
  now: number,
  isRecording: boolean,
): readonly TakeRow[] {
  const shown = takes.slice(isRecording ? 1 - TAKES_A_LINE : -TAKES_A_LINE);
  const days = shown.map(({ recordedAt }) => dayLabel(recordedAt, now));
  const isOneDay = new Set(days).size < 2;
  return shown.map(({ key, durationMs, recordedAt, levels = [] }, at) => ({
    key,
    recordedAt,
    levels,
    no: at + 1,
    ms: durationMs,
    pace: paceText(durationMs, lineMs),
    day: isOneDay || days[at] === days[at - 1] ? null : (days[at] ?? null),
  }));
}
