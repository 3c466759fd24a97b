/*
 * Turns values of unknown shape into usage events, or refuses them. One event is checked field by
 * field against the known kinds, names and ranges and then copied; a stored list passes through
 * the same check entry by entry, so one broken entry doesn't cost the others.
 */
import { isOneOf, isRecord, isTextWithin, isWholeWithin } from '../outsideData/checks';
import { CODE_PATTERN, INSIGHT_KINDS, type InsightKind, isKnownInsightName } from './usageNames';

/** The longest time that one report carries: a day. */
export const MAX_INSIGHT_MS = 86_400_000;
const MAX_EVENTS = 200;
const DAY = /^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])$/;
const LAST_TIME = 4_102_444_800_000;

export interface InsightEvent {
  readonly id: string;
  readonly type: InsightKind;
  readonly name: string;
  readonly count: number;
  readonly day: string;
  /** Milliseconds since the epoch. */
  readonly at: number;
  readonly ms?: number;
  readonly code?: string;
  readonly platform?: string;
}

export function validateInsightEvent(value: unknown): InsightEvent | undefined {
  if (!isRecord(value)) return undefined;
  const { id, type, name, count, day, at, ms, code, platform } = value;
  if (!isTextWithin(id, 1, 64) || !isOneOf(INSIGHT_KINDS, type)) return undefined;
  // The name must belong to its own kind: "lookup" passes as an action but not as an error.
  if (!isTextWithin(name, 1, 40) || !isKnownInsightName(type, name)) return undefined;
  if (!isWholeWithin(count, 1, 100_000) || !isWholeWithin(at, 0, LAST_TIME)) return undefined;
  if (typeof day !== 'string' || !DAY.test(day)) return undefined;
  if (ms !== undefined && !isWholeWithin(ms, 0, MAX_INSIGHT_MS)) return undefined;
  if (platform !== undefined && !isTextWithin(platform, 1, 20)) return undefined;
  // For kinds other than actions, a malformed code is dropped and the event stays.
  const hasCode = typeof code === 'string' && CODE_PATTERN.test(code);
  // An action without its code would be counted as another one.
  if (code !== undefined && !hasCode && type === 'action') return undefined;
  // A new object with known fields only; absent optional ones get no key at all.
  return {
    id,
    type,
    name,
    count,
    day,
    at,
    ...(ms !== undefined && { ms }),
    ...(hasCode && { code }),
    ...(platform !== undefined && { platform }),
  };
}

/** The events worth keeping of a stored list. */
export function cleanInsightEvents(value: unknown): InsightEvent[] {
  if (!Array.isArray(value)) return [];
  // Filtering comes before the cut, so broken entries take none of the 200 places. The end of the
  // list is what stays.
  return value
    .map(validateInsightEvent)
    .filter((event) => event !== undefined)
    .slice(-MAX_EVENTS);
}
