/*
 * Saves at intervals while the media plays, and also on pause, end, seek and when the document is
 * hidden. Aborting `signal` ends it all, without a last save.
 */
import { FILM_PLACE_SAVED_EVERY_MS } from '../../../../src/core/placeSavedEvery';

/** Calls back whenever the position is worth keeping. */
export function watchProgress(media: HTMLMediaElement, save: () => void, signal: AbortSignal) {
  let timer: ReturnType<typeof setInterval> | undefined;
  const stop = () => clearInterval(timer);
  const follow = () => {
    // A second `play` would otherwise leave the earlier interval running with no handle to it.
    stop();
    if (!media.paused) timer = setInterval(save, FILM_PLACE_SAVED_EVERY_MS);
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
  // Media that is already playing sends no `play` event to start the timer.
  follow();
}
