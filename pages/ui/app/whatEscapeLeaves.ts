import { activeStudyMode, type StudyState } from '../stores/study';

/** Escape leads out of a way of studying first; where there is none, out of the study. */
export function modeLeftByEscape(state: StudyState) {
  const mode = activeStudyMode(state);
  return mode === 'cinema' && state.list.cues.length === 0 ? null : mode;
}
