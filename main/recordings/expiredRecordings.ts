// Which recordings there are, and which have had their time.
import type { ShadowTake } from '../../src/bridge/channels/shadow';
import { DAY_MS } from '../../src/core/days';
import { isRecord } from '../../src/outsideData/checks';
import { TAKES_A_LINE } from '../../src/settings/choices/recordingsKept';

const KEY_LIMIT = 512;
const LEVELS_LIMIT = 1400;

/**
 * Used for the sentence of a take as well as for its key.
 */
export const isTakeKey = (value: unknown): value is string =>
  typeof value === 'string' && value.length > 0 && value.length <= KEY_LIMIT;

/**
 * Brings each level into 0 to 1 with two decimals: 0.456 becomes 0.46, 1.7 becomes 1 and -3
 * becomes 0. Anything past the limit is cut off, and a value that is no list gives undefined.
 */
export const readLevels = (value: unknown): readonly number[] | undefined =>
  Array.isArray(value)
    ? value.slice(0, LEVELS_LIMIT).map((level: unknown) => {
        // NaN has to be caught here, as it would pass through `min` and `max` unchanged.
        const loudness = typeof level === 'number' && !Number.isNaN(level) ? level : 0;
        return Math.round(Math.min(1, Math.max(0, loudness)) * 100) / 100;
      })
    : undefined;

/**
 * A bad key, time or duration refuses the whole take, while a bad sentence or bad levels are
 * merely left out.
 */
export function readTake(value: unknown): ShadowTake | null {
  if (!isRecord(value) || !isTakeKey(value.key)) return null;
  const { key, recordedAt, durationMs, sentence } = value;
  if (typeof recordedAt !== 'number' || !Number.isFinite(recordedAt)) return null;
  if (typeof durationMs !== 'number' || !Number.isFinite(durationMs)) return null;
  const levels = readLevels(value.levels);
  return {
    key,
    recordedAt,
    durationMs,
    ...(isTakeKey(sentence) && { sentence }),
    ...(levels && { levels }),
  };
}

/**
 * A take that names no sentence is grouped under its own key.
 */
const sentenceOf = ({ key, sentence = key }: ShadowTake): string => sentence;

/**
 * The key settles equal times, so which takes are kept does not depend on the order they came in.
 */
const byAge = (a: ShadowTake, b: ShadowTake) =>
  a.recordedAt - b.recordedAt || (a.key < b.key ? -1 : 1);

/** The newest takes of a sentence, the oldest of them first. */
export const takesOf = (takes: readonly ShadowTake[], sentence: string): readonly ShadowTake[] =>
  takes
    .filter((take) => sentenceOf(take) === sentence)
    .sort(byAge)
    .slice(-TAKES_A_LINE);

/**
 * The limit itself counts as expired: with 7 days to keep, a take goes exactly 7 days after its
 * recording.
 */
export const isExpired = (recordedAt: number, keepDays: number, now: number): boolean =>
  recordedAt + keepDays * DAY_MS <= now;

/** What stays when the expired takes and the oldest of too many are gone. */
export function takesToKeep(
  takes: readonly ShadowTake[],
  keepDays: number,
  now: number,
): readonly ShadowTake[] {
  // Expired takes go first, so they use up none of the places a sentence has.
  const fresh = takes.filter(({ recordedAt }) => !isExpired(recordedAt, keepDays, now));
  const kept = new Set(
    [...new Set(fresh.map(sentenceOf))].flatMap((sentence) => takesOf(fresh, sentence)),
  );
  // Filtering `fresh` by identity keeps the order of the input, which the grouping by sentence
  // would have changed.
  return fresh.filter((take) => kept.has(take));
}
