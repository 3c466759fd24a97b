import { gateFlashText, isSecondaryOff, type StudyState } from '../../stores/study';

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

export function controlAvailability(
  state: Pick<StudyState, 'gate' | 'lineSaved' | 'display'>,
  isLoading: boolean,
  hasNoSubtitles: boolean,
): ControlAvailability {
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
    isSecondaryOff: isSecondaryOff(state),
    reason,
  };
}
