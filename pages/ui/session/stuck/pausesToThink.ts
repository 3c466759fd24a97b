import { isPauseToThink, type StuckKind } from '../../../../src/saved';

export interface PauseWatch {
  /** The learner went back, heard a line again or looked a word up. */
  nudge(index: number, kind: StuckKind): void;
  /** Called on every tick. While suppressed, a pause says nothing about the line. */
  tick(isPaused: boolean, index: number, isSuppressed: boolean): void;
}

/** Notes the cues at which the learner stops to think. An index of -1 is no cue. */
export function createPauseWatch(deps: {
  /** Milliseconds. */
  readonly now: () => number;
  readonly note: (index: number, kind: StuckKind) => void;
}): PauseWatch {
  let wasPaused = true;
  let mark: { readonly at: number; readonly index: number } | null = null;

  return {
    nudge(index, kind) {
      if (index >= 0) deps.note(index, kind);
    },
    tick(isPaused, index, isSuppressed) {
      if (!isPaused && mark && !isSuppressed) {
        if (isPauseToThink(deps.now() - mark.at)) deps.note(mark.index, 'pause');
      }
      if (!isPaused || isSuppressed) mark = null;
      else if (!wasPaused && index >= 0) mark = { at: deps.now(), index };
      wasPaused = isPaused;
    },
  };
}
