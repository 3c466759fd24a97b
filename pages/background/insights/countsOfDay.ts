// What was done on a day, added up until it is reported.
import {
  counterKey,
  type InsightAction,
  type InsightEvent,
  MAX_INSIGHT_MS,
  parseCounterKey,
} from '../../../src/insights';
import { isRecord } from '../../../src/outsideData/checks';

export interface InsightCounts {
  /** YYYY-MM-DD on this machine's calendar. */
  readonly day: string;
  /**
   * Keys come from counterKey. The same key in ms holds the time for that counter, and is absent
   * when no time was ever given.
   */
  readonly counts: Readonly<Record<string, number>>;
  /** Milliseconds. */
  readonly ms: Readonly<Record<string, number>>;
}

/**
 * The most that one counter holds, both while adding up and in the event made from it.
 */
const MOST = 100_000;

export const noCounts = (day: string): InsightCounts => ({ day, counts: {}, ms: {} });

function soundCounters(value: unknown): Record<string, number> {
  if (!isRecord(value)) return {};
  // Bad entries are dropped singly, so one broken counter doesn't cost the others. Number.isFinite
  // converts nothing, so a numeric string such as "5" is dropped as well.
  const sound = Object.entries(value).filter(
    (entry): entry is [string, number] =>
      parseCounterKey(entry[0]) !== undefined && Number.isFinite(entry[1]) && Number(entry[1]) > 0,
  );
  return Object.fromEntries(sound);
}

/** Of a stored record, what is sound. */
export function normalizeInsightCounts(value: unknown): InsightCounts {
  // The empty day equals no real date, so a caller comparing it with today starts a fresh record.
  if (!isRecord(value) || typeof value.day !== 'string') return noCounts('');
  return { day: value.day, counts: soundCounters(value.counts), ms: soundCounters(value.ms) };
}

export interface ActionParts {
  readonly platform?: string;
  readonly code?: string;
}

export function countAction(
  record: InsightCounts,
  name: InsightAction,
  n: number,
  parts: ActionParts,
  ms: number,
): InsightCounts {
  const key = counterKey(name, parts);
  // Each call counts at least 1: an n of 0 adds 1, and 2.6 adds 3.
  const count = (record.counts[key] ?? 0) + Math.max(1, Math.round(n));
  // This may be NaN when ms is; it is used only after the check of ms below.
  const passedMs = (record.ms[key] ?? 0) + Math.round(ms);
  return {
    day: record.day,
    counts: { ...record.counts, [key]: Math.min(count, MOST) },
    ms:
      Number.isFinite(ms) && ms > 0
        ? { ...record.ms, [key]: Math.min(passedMs, MAX_INSIGHT_MS) }
        : record.ms,
  };
}

/** One event for each counter. */
export function eventsOf({ day, counts, ms }: InsightCounts, at: number): InsightEvent[] {
  return Object.entries(counts).flatMap(([key, count]) => {
    const parts = parseCounterKey(key);
    if (!parts) return [];
    // A counter without time gives 0 here, and its event then carries no ms field.
    const passedMs = Math.min(Math.round(ms[key] ?? 0), MAX_INSIGHT_MS);
    return {
      id: crypto.randomUUID(),
      type: 'action' as const,
      ...parts,
      count: Math.min(Math.round(count), MOST),
      day,
      at,
      ...(passedMs > 0 && { ms: passedMs }),
    };
  });
}
