import { isDrilling, type StudyState } from '../stores/study';

/** Whether the episode that follows by itself waits: the learner is busy with lines of this one. */
export const nextEpisodeWaits = (
  study: StudyState,
  {
    isInRun,
    isRepeating,
  }: {
    /** Saved lines are heard in a row. */
    readonly isInRun: boolean;
    /** The current line is heard again. */
    readonly isRepeating: boolean;
  },
): boolean => isInRun || isRepeating || isDrilling(study);
