/** A view that is put away goes on this long, since it may only move to another place. */
const PAUSE_AFTER_MS = 300;

/** A video that nobody sees any more falls silent at once, and pauses a moment later. */
export function createPauseWhenPutAway(view: { setMuted(isMuted: boolean): void; pause(): void }): {
  tell(isPutAway: boolean): void;
  stop(): void;
} {
  let timer: NodeJS.Timeout | undefined;
  const stop = () => clearTimeout(timer);
  return {
    tell(isPutAway) {
      view.setMuted(isPutAway);
      stop();
      if (isPutAway) timer = setTimeout(view.pause, PAUSE_AFTER_MS);
    },
    stop,
  };
}
