import { useCallback, useRef, useSyncExternalStore } from 'react';
import type { PlayedMedia } from './playedMedia';

export interface MediaTime {
  /** Seconds. */
  readonly t: number;
  /** Seconds; not a number as long as it is unknown. */
  readonly d: number;
  readonly paused: boolean;
}

const UNKNOWN: MediaTime = { t: 0, d: Number.NaN, paused: true };
const EVENTS = ['play', 'pause', 'seeked', 'durationchange', 'emptied'] as const;
const PLAYING_MS = 250;
const PAUSED_MS = 1000;

const read = ({ currentTime, duration, paused }: PlayedMedia): MediaTime => ({
  t: currentTime,
  d: duration,
  paused,
});

const isSame = (a: MediaTime, b: MediaTime) =>
  a.t === b.t && Object.is(a.d, b.d) && a.paused === b.paused;

/** Tells a media element's time at once and whenever it has changed. Returns its undo. */
function watchMediaTime(media: PlayedMedia, listener: (time: MediaTime) => void): () => void {
  let last: MediaTime | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  function sample() {
    const now = read(media);
    if (!last || !isSame(last, now)) {
      last = now;
      listener(now);
    }
    clearTimeout(timer);
    timer = setTimeout(sample, now.paused ? PAUSED_MS : PLAYING_MS);
  }
  for (const event of EVENTS) media.addEventListener(event, sample);
  sample();
  return () => {
    clearTimeout(timer);
    for (const event of EVENTS) media.removeEventListener(event, sample);
  };
}

function useWatched<Part>(media: PlayedMedia | null, choose: (time: MediaTime) => Part): Part {
  const time = useRef(UNKNOWN);
  const subscribe = useCallback(
    (listener: () => void) => {
      time.current = UNKNOWN;
      if (!media) return () => undefined;
      return watchMediaTime(media, (now) => {
        time.current = now;
        listener();
      });
    },
    [media],
  );
  return useSyncExternalStore(subscribe, () => choose(time.current));
}

const whole = (time: MediaTime) => time;
const pausedOf = ({ paused }: MediaTime) => paused;

const secondOf = ({ t }: MediaTime) => Math.floor(t);
/** In steps that can be seen on a short line. */
const shareOf = ({ t, d }: MediaTime) => (d > 0 ? Math.round((t / d) * 500) / 500 : 0);

export const useMediaTime = (media: PlayedMedia | null): MediaTime => useWatched(media, whole);

export const usePausedState = (media: PlayedMedia | null): boolean => useWatched(media, pausedOf);

/** Whole seconds, so that a clock is drawn once a second. */
export const useMediaSecond = (media: PlayedMedia | null): number => useWatched(media, secondOf);

/** How much of it has played, from 0 to 1. */
export const useMediaShare = (media: PlayedMedia | null): number => useWatched(media, shareOf);
