import type { Cue } from '../../../../src/core/cue';
import type { MediaPlayer } from '../sourceAdapter';

export interface FakePlayer extends MediaPlayer {
  /** Moves the playhead at once, as the learner does with the progress bar. */
  drag(ms: number): void;
  rate(): number;
}

/** Plays silence by the page's clock. Every command shows its effect only after `delayMs`. */
export function createFakePlayer(delayMs = 0, lengthMs = Number.POSITIVE_INFINITY): FakePlayer {
  let position = 0;
  let since = performance.now();
  let isPlaying = false;
  let rate = 1;

  const now = () =>
    Math.min(lengthMs, position + (isPlaying ? (performance.now() - since) * rate : 0));
  function change(apply: () => void) {
    position = now();
    since = performance.now();
    apply();
  }
  const later = (apply: () => void) => {
    if (delayMs === 0) change(apply);
    else setTimeout(() => change(apply), delayMs);
  };

  return {
    now,
    paused: () => !isPlaying || now() === lengthMs,
    hasEnded: () => now() === lengthMs,
    rate: () => rate,
    seek: (ms) =>
      later(() => {
        position = ms;
      }),
    play: () =>
      later(() => {
        isPlaying = true;
      }),
    pause: () =>
      later(() => {
        isPlaying = false;
      }),
    setRate: (newRate) =>
      change(() => {
        rate = newRate;
      }),
    drag: (ms) =>
      change(() => {
        position = ms;
      }),
  };
}

/** Lines from their begins and ends in milliseconds; each says its number. */
export const cuesAt = (...times: readonly (readonly [begin: number, end: number])[]): Cue[] =>
  times.map(([begin, end], index) => ({ index, begin, end, text: `${index + 1}`, ruby: [] }));
