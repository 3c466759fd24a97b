import { useStudyState } from '../../session';
import { gateFlashText, isSecondaryOff } from '../../stores/study';

/** What the bar cannot do now. */
export interface ControlAvailability {
  /** There are no lines, or not yet. */
  readonly noSentences: boolean;
  /** Nor may they be studied. */
  readonly noStudy: boolean;
  /** No line is the current one. */
  readonly noLine: boolean;
  readonly noStar: boolean;
  /** The settings hide the learner's own language. */
  readonly isSecondaryOff: boolean;
  /** Why the lines cannot be studied; empty when they can. */
  readonly reason: string;
}

/** What the controls of the running study can do, for whoever draws them. */
export function useAvailability(isLoading: boolean, hasNoSubtitles: boolean): ControlAvailability {
  const gate = useStudyState((now) => now.gate);
  const lineSaved = useStudyState((now) => now.lineSaved);
  const isOff = useStudyState(isSecondaryOff);
  const state = { gate, lineSaved };
  const noSentences = isLoading || hasNoSubtitles;
  const noLine = state.gate === null && state.lineSaved === null;
  const reason = state.gate
    ? gateFlashText(state)
    : isLoading
      ? '字幕出来才能用'
      : hasNoSubtitles
        ? '这个视频没有字幕'
        : '';
  return {
    noSentences,
    noStudy: noSentences || state.gate !== null,
    noLine,
    noStar: noSentences || noLine,
    isSecondaryOff: isOff,
    reason,
  };
}
