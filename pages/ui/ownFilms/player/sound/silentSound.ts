/** After this much playing, a film without decoded sound is called silent. */
const SILENT_AFTER_MS = 3000;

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
  let leftMs = SILENT_AFTER_MS;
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
