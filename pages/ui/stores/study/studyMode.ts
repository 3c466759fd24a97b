// What screens and the study host conclude from the study state.
import { SIGN_IN_PROMPTS } from '../../../../src/account/signInPrompts';
import { isOverlayLayout } from '../../../../src/settings/settings';
import type { StudyState } from './studyState';

export const NO_CURRENT_LINE = '还没有当前句';

/** Subtitles stand inside the picture. */
export const isCinemaLayout = ({ display, gate }: Pick<StudyState, 'display' | 'gate'>): boolean =>
  display.settings !== null && isOverlayLayout(display.settings) && gate === null;

export const SECONDARY_OFF = '中文行关着，在设置「读」里打开';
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

/** The answer to a control that only works when signed in. */
export function gateFlashText({ gate }: Pick<StudyState, 'gate'>): string {
  const { button, line } = SIGN_IN_PROMPTS.unverified;
  return gate?.label === button ? line : '登录后才能用';
}
