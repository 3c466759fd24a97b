// Which part of a line is being said. Times are in milliseconds of the media.

import { clamp } from '../../core/clamp';
import type { Cue } from '../../core/cue';

type TimedCue = Pick<Cue, 'begin' | 'end' | 'text' | 'times'>;
type SpokenCue = Pick<Cue, 'begin' | 'end'>;
/** A block or the first block of a group: `start` is its offset in the line. */
type Item = { readonly start: number };

/** One cue's share in the estimate of the speaking rate. */
export interface RateSample {
  readonly durMs: number;
  /** Sum of the block weights. */
  readonly mora: number;
  readonly gapToNextMs: number;
}

const DEFAULT_MS_PER_MORA = 130;
const FEWEST_SAMPLES = 30;

const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

/**
 * Milliseconds for one unit of weight, from cues that run into the next one: only there does the
 * cue last as long as its speech.
 */
export function msPerMoraOf(
  samples: readonly RateSample[],
  fallback: number = DEFAULT_MS_PER_MORA,
): number {
  const rates = samples
    .filter(
      ({ durMs, mora, gapToNextMs }) =>
        gapToNextMs >= 0 && gapToNextMs <= 100 && mora >= 4 && durMs >= 300 && durMs <= 12_000,
    )
    .map(({ durMs, mora }) => durMs / mora)
    .sort((a, b) => a - b);
  if (rates.length < FEWEST_SAMPLES) return fallback;
  return clamp(rates[Math.floor(rates.length / 2)] ?? fallback, 90, 200);
}

/** The start of every character, where the cue tells it for the whole text and in order. */
function characterTimes({ times, text }: TimedCue): readonly number[] | undefined {
  const isWhole =
    times?.length === text.length &&
    times.every((time, at) => Number.isFinite(time) && time >= (times[at - 1] ?? time));
  return isWhole && times.length > 0 ? times : undefined;
}

const timeAt = (times: readonly number[], { start }: Item): number =>
  times[clamp(start, 0, times.length - 1)] ?? 0;

const lastAllowed = (count: number, limit: number) =>
  limit >= 0 && limit < count ? limit : count - 1;

const isOutside = ({ begin, end }: SpokenCue, time: number) => time < begin || time > end;

/**
 * The item that is said now: -1 outside the cue, nothing without character times. `limit` is the
 * last index wanted.
 */
export function groupAtTime(
  time: number,
  cue: TimedCue,
  items: readonly Item[],
  limit = -1,
): number | undefined {
  const times = characterTimes(cue);
  if (!times || items.length === 0) return undefined;
  if (isOutside(cue, time)) return -1;
  const last = lastAllowed(items.length, limit);
  let index = 0;
  while (index < last && timeAt(times, items[index + 1] as Item) <= time) index++;
  return index;
}

/** How long the cue's speech lasts; with `capToSpeech` no longer than it takes at that rate. */
function speechMs(
  { begin, end }: SpokenCue,
  totalWeight: number,
  msPerMora: number,
  capToSpeech: boolean,
): number {
  const shownMs = Math.max(1, end - begin);
  return capToSpeech ? Math.min(shownMs, totalWeight * msPerMora) : shownMs;
}

/** The same, guessed from the weights: for cues without character times. */
export function groupAtTimeByWeight(
  time: number,
  cue: SpokenCue,
  weights: readonly number[],
  msPerMora: number,
  capToSpeech = true,
  limit = -1,
): number {
  if (isOutside(cue, time) || weights.length === 0) return -1;
  const total = sum(weights) || 1;
  const spanMs = speechMs(cue, total, msPerMora, capToSpeech);
  const position = (Math.min(time - cue.begin, spanMs) / spanMs) * total;
  const last = lastAllowed(weights.length, limit);
  let said = 0;
  for (let index = 0; index < last; index++) {
    said += weights[index] ?? 0;
    if (said > position) return index;
  }
  return last;
}

/** When each weight begins, and the end of the last one. */
export function groupTimes(
  cue: SpokenCue,
  weights: readonly number[],
  msPerMora: number,
  capToSpeech = true,
): readonly number[] {
  const total = sum(weights) || 1;
  const spanMs = speechMs(cue, total, msPerMora, capToSpeech);
  let said = 0;
  const starts = weights.map((weight) => {
    const start = cue.begin + (said / total) * spanMs;
    said += weight;
    return start;
  });
  return [...starts, cue.begin + spanMs];
}

/** The same from the cue's character times, where it has them. */
export function charGroupTimes(
  cue: TimedCue,
  items: readonly Item[],
): readonly number[] | undefined {
  const times = characterTimes(cue);
  if (!times || items.length === 0) return undefined;
  const starts = items.map((item) => timeAt(times, item));
  return [...starts, Math.max(cue.end, starts.at(-1) ?? cue.end)];
}
