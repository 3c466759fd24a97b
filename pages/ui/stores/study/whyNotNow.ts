// What the study answers where something can't be done just now.
import { SIGN_IN_PROMPTS } from '../../../../src/account/signInPrompts';
import type { StudyState } from './studyState';

export const NO_CURRENT_LINE = '还没有当前句';

export const SECONDARY_OFF = '中文行关着，在设置「读」里打开';

/** The answer to a control that only works when signed in. */
export function gateFlashText({ gate }: Pick<StudyState, 'gate'>): string {
  const { button, line } = SIGN_IN_PROMPTS.unverified;
  return gate?.label === button ? line : '登录后才能用';
}
