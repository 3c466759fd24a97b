// How recordings are drawn beside the line's own sound. Times in milliseconds.
import { pseudoLevels } from './pseudoLevels';

export interface ShadowPlaying {
  /** Null for the line's own sound. */
  readonly key: string | null;
  readonly ms: number;
  /** When it started, since the epoch. */
  readonly at: number;
}

/** How much of a recording has been played; null unless that one plays. */
export function shadowPlayElapsed(
  view: { readonly playing: ShadowPlaying | null },
  key: string | null,
  now: number,
): number | null {
  const { playing } = view;
  if (!playing || playing.key !== key) return null;
  return Math.min(playing.ms, Math.max(0, now - playing.at));
}

const MAX_WIDTH = 110;
const MIN_WIDTH = 8;
/** A recording that has only begun already shows. */
const MIN_RECORDING_MS = 400;

/** Pixels; all waveforms of a row share one scale. */
export const waveformWidth = (ms: number, scaleMs: number, maxWidth = MAX_WIDTH): number =>
  Math.max(MIN_WIDTH, Math.round((Math.max(0, ms) / Math.max(1, scaleMs)) * maxWidth));

export const recordingWidth = (ms: number, scaleMs: number): number =>
  waveformWidth(Math.max(MIN_RECORDING_MS, ms), scaleMs);

const barCount = (width: number) => Math.max(2, Math.round(width / 4));
const barHeight = (level: number) => Math.max(12, Math.round(level * 100));

/** Bar heights in percent: the line's own sound is drawn from its text. */
export const originalBars = (text: string, width: number): readonly number[] =>
  pseudoLevels(text, barCount(width)).map(barHeight);

/** Bar heights in percent, from recorded levels between 0 and 1. */
export const recordedBars = (levels: readonly number[], width: number): readonly number[] =>
  Array.from({ length: barCount(width) }, (_, index) =>
    barHeight(levels[Math.floor((index * levels.length) / barCount(width))] ?? 0),
  );
