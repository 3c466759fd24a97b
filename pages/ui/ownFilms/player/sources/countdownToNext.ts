import { startCountdown } from '../../../../../src/state/countdown';
import type { WritableObservable } from '../../../../../src/state/observable';
import type { LocalPlayerState } from '../playerState';

/** Time to stay with the episode that has ended. */
const SECONDS_BEFORE_NEXT = 5;

/** Tells what comes after an episode, and plays it unless the learner does something else. */
export function createCountdownToNext(
  state: Pick<WritableObservable<LocalPlayerState>, 'patch'>,
  play: () => void,
) {
  let stopCountdown = () => {};
  return {
    announce(label: string) {
      stopCountdown();
      stopCountdown = startCountdown(
        SECONDS_BEFORE_NEXT,
        (left) => state.patch({ nextUp: { label, left } }),
        play,
      );
    },
    cancel() {
      stopCountdown();
      state.patch({ nextUp: null });
    },
  };
}
