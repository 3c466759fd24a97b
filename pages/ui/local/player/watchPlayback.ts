// What a media element does while an episode plays. Each watch ends with its signal.

import { isFinishedAt } from '../../../../src/core/finished';
import { type FileTime, fileTimeOf } from '../../../../src/core/times';
import { PROGRESS_SAVE_MS, SILENT_CHECK_MS } from '../playerLimits';

/** Milliseconds; null while the length is unknown. */
export function durationMsOf({ duration }: HTMLMediaElement): number | null {
  return Number.isFinite(duration) && duration > 0 ? duration * 1000 : null;
}

export interface Progress {
  readonly ms: FileTime;
  /** Recordings may not say how long they are. */
  readonly durationMs: number | null;
  readonly isFinished: boolean;
}

/** How far the element is, once it is loaded. */
export function progressOf(media: HTMLMediaElement): Progress {
  const [ms, durationMs] = [fileTimeOf(media), durationMsOf(media)];
  return { ms, durationMs, isFinished: isFinishedAt(ms, durationMs, media.ended) };
}

/** Calls back whenever the position is worth keeping. */
export function watchProgress(media: HTMLMediaElement, save: () => void, signal: AbortSignal) {
  let timer: ReturnType<typeof setInterval> | undefined;
  const stop = () => clearInterval(timer);
  const follow = () => {
    stop();
    if (!media.paused) timer = setInterval(save, PROGRESS_SAVE_MS);
  };
  const stopAndSave = () => {
    stop();
    save();
  };
  const saveWhenHidden = () => {
    if (document.hidden) save();
  };
  media.addEventListener('play', follow, { signal });
  media.addEventListener('pause', stopAndSave, { signal });
  media.addEventListener('ended', stopAndSave, { signal });
  media.addEventListener('seeked', save, { signal });
  document.addEventListener('visibilitychange', saveWhenHidden, { signal });
  signal.addEventListener('abort', stop);
  follow();
}

/** Chromium counts what it has decoded; other engines tell nothing. */
interface CountingMedia extends HTMLMediaElement {
  readonly webkitAudioDecodedByteCount?: number;
  readonly webkitVideoDecodedByteCount?: number;
}

/**
 * Calls back once when there is a picture but no sound that this browser could decode. Who studies
 * line by line never hears three seconds in one go: what has played counts, in however many pieces.
 */
export function watchSilentAudio(media: CountingMedia, tell: () => void, signal: AbortSignal) {
  const watch = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let leftMs = SILENT_CHECK_MS;
  let playingSince: number | null = null;

  function wait() {
    clearTimeout(timer);
    if (playingSince !== null) leftMs -= performance.now() - playingSince;
    playingSince = null;
  }
  const end = () => {
    wait();
    watch.abort();
  };

  function check() {
    const { webkitAudioDecodedByteCount: heard, webkitVideoDecodedByteCount: seen } = media;
    if (heard === undefined || seen === undefined || heard > 0) return end();
    const isAudible = !media.muted && media.volume > 0;
    if (seen > 0 && isAudible) {
      end();
      tell();
    }
  }
  function checkSoon() {
    wait();
    if (media.paused) return;
    playingSince = performance.now();
    timer = setTimeout(check, Math.max(0, leftMs));
  }

  const { signal: own } = watch;
  media.addEventListener('playing', checkSoon, { signal: own });
  media.addEventListener('volumechange', checkSoon, { signal: own });
  media.addEventListener('pause', wait, { signal: own });
  media.addEventListener('waiting', wait, { signal: own });
  signal.addEventListener('abort', end);
  if (media.readyState >= media.HAVE_FUTURE_DATA) checkSoon();
}
