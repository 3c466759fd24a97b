// Which episode of a folder plays when that is opened, and which comes after it by itself.
import { startCountdown } from '../../../../../src/state/countdown';
import type { WritableObservable } from '../../../../../src/state/observable';
import type { OpenedFolder, OpenedMedia } from '../../openedFolders';
import type { LocalPlayerState } from '../playerState';

/** Time to stay with the episode that has ended. */
const SECONDS_BEFORE_NEXT = 5;

/** The one that was asked for or watched last, else the first that wasn't watched to its end. */
export function firstToPlay(
  { record, episodes, chosen }: OpenedFolder,
  finished: ReadonlySet<string>,
  wanted?: string,
): number {
  const first =
    chosen.find(({ id }) => id === (wanted ?? record.last?.episodeId)) ??
    chosen.find(({ id }) => !finished.has(id)) ??
    chosen[0];
  return first ? episodes.indexOf(first) : 0;
}

export const episodeAfter = (
  { episodes }: OpenedFolder,
  index: number,
): (OpenedMedia & { readonly index: number }) | null => {
  const next = episodes[index + 1];
  return next ? { ...next, index: index + 1 } : null;
};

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
