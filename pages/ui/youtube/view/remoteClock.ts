import type { WebCommand, WebTick } from '../../../../src/youtube/viewMessages';
import type { MediaPlayer } from '../../session';

/** The player of the view, as far as this page knows: it answers at once and moves on by itself. */
export interface RemoteClock {
  /** Times are in milliseconds of the video; advertisements don't count. */
  readonly player: MediaPlayer;
  apply(tick: WebTick): void;
  /** Another video begins. */
  reset(): void;
  /** Seconds; 0 while it is unknown. */
  duration(): number;
  muted(): boolean;
  volume(): number;
  setMuted(on: boolean): void;
  setVolume(value: number): void;
}

/** Until then a tick may have been sent before the view has heard of a seek. */
const SEEK_MS = 1000;
/** Closer than this to where the seek leads, it has arrived. */
const SEEK_NEAR_MS = 1000;
const TOGGLE_MS = 500;
const SOUND_MS = 1000;
/** A video may end a little before its length. */
const END_MS = 100;
/** A view that says nothing for so long has stopped. */
const SILENT_MS = 1000;

/** `now` in epoch milliseconds, as the ticks have them. */
export function createRemoteClock(
  send: (command: WebCommand) => void,
  now: () => number = Date.now,
): RemoteClock {
  let known = { ms: 0, at: now(), rate: 1 };
  let isPaused = true;
  let last: WebTick | null = null;
  let heardAt = Number.NEGATIVE_INFINITY;
  let duration = 0;
  let seek: { readonly to: number; readonly at: number; readonly isInAd: boolean } | null = null;
  let toggle: { readonly isPaused: boolean; readonly at: number } | null = null;
  /** What was asked for here last, until the view has done it. */
  let sound: { readonly muted: boolean; readonly volume: number; readonly at: number } | null =
    null;

  function position(): number {
    if (isPaused || last?.ad) return known.ms;
    const until = Math.min(now(), heardAt + SILENT_MS);
    return known.ms + Math.max(0, until - known.at) * known.rate;
  }

  function setPaused(next: boolean) {
    known = { ...known, ms: position(), at: now() };
    isPaused = next;
    toggle = { isPaused: next, at: now() };
    send({ type: next ? 'pause' : 'play' });
  }

  /** It was sent before the view has done what it was told here. */
  function isStale({ t, paused, ad }: WebTick): boolean {
    // It led into an advertisement: the view gets there afterwards.
    if (seek && ad && !seek.isInAd) return true;
    if (seek && Math.abs(t - seek.to) > SEEK_NEAR_MS && now() - seek.at < SEEK_MS) return true;
    seek = null;
    if (toggle && paused !== toggle.isPaused && now() - toggle.at < TOGGLE_MS) return true;
    toggle = null;
    return false;
  }

  const soundNow = () => {
    if (sound && now() - sound.at < SOUND_MS) return sound;
    return { muted: last?.muted ?? false, volume: last?.volume ?? 1 };
  };

  return {
    player: {
      now: position,
      seek(ms) {
        const to = Math.max(0, ms);
        known = { ...known, ms: to, at: now() };
        seek = { to, at: now(), isInAd: last?.ad === true };
        send({ type: 'seek', ms: to });
      },
      play: () => setPaused(false),
      pause: () => setPaused(true),
      paused: () => isPaused || now() - heardAt > SILENT_MS,
      hasEnded: () => isPaused && duration > 0 && position() >= duration * 1000 - END_MS,
      setRate(rate) {
        known = { ms: position(), at: now(), rate };
        send({ type: 'rate', rate });
      },
    },
    apply(tick) {
      // Advertisements hide the length.
      if (tick.dur > 0) duration = tick.dur;
      last = tick;
      heardAt = now();
      if (isStale(tick)) return;
      isPaused = tick.paused;
      known = { ms: tick.t, at: tick.at, rate: tick.rate };
    },
    reset() {
      known = { ms: 0, at: now(), rate: known.rate };
      isPaused = true;
      duration = 0;
      seek = null;
      toggle = null;
    },
    duration: () => duration,
    muted: () => soundNow().muted,
    volume: () => soundNow().volume,
    setMuted(muted) {
      sound = { ...soundNow(), muted, at: now() };
      send({ type: 'muted', on: muted });
    },
    setVolume(volume) {
      sound = { ...soundNow(), volume, at: now() };
      send({ type: 'volume', value: volume });
    },
  };
}
