// What screens and the study host conclude from the study state.
import { isOverlayLayout } from '../../../../src/settings/allDefaults';
import type { StudyState } from './studyState';

/** Subtitles stand inside the picture. */
export const isCinemaLayout = ({ display, gate }: Pick<StudyState, 'display' | 'gate'>): boolean =>
  display.settings !== null && isOverlayLayout(display.settings) && gate === null;

/** The translation isn't shown at all. */
export const isSecondaryOff = ({ display }: Pick<StudyState, 'display'>): boolean =>
  display.settings?.showSecondary === false;

export type StudyMode = 'flow' | 'dictation' | 'practice' | 'shadow' | 'cinema';

const DRILLS = ['dictation', 'practice', 'shadow'] as const;

export function activeStudyMode(
  state: Pick<StudyState, 'flow' | 'toggles' | 'display' | 'gate'>,
): StudyMode | null {
  if (state.flow.on) return 'flow';
  const drill = DRILLS.find((mode) => state.toggles[mode]);
  return drill ?? (isCinemaLayout(state) ? 'cinema' : null);
}

/** The learner types the current line, seen or only heard. */
export const isLineTyped = ({ view, dictation }: Pick<StudyState, 'view' | 'dictation'>): boolean =>
  dictation !== null || (view?.practice ?? null) !== null;

/** The learner works on single lines, so nothing else may begin by itself. */
export const isDrilling = ({
  flow,
  toggles,
  list,
}: Pick<StudyState, 'flow' | 'toggles' | 'list'>): boolean =>
  flow.on || toggles.quick === true || list.stuckRunning || DRILLS.some((mode) => toggles[mode]);

/**
 * The run through the expressions jumps about in the episode: what plays says nothing of how far the
 * learner has come.
 */
export const isJumping = ({ toggles }: Pick<StudyState, 'toggles'>): boolean =>
  toggles.quick === true;
