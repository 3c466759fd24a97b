import { SIGN_IN_PROMPTS } from '../../../../src/account/signInPrompts';
import type { AccountState } from '../accountState';

export const SIGNED_OUT_ELSEWHERE = '这台电脑在别的设备上被退出了登录';

/** Why somebody who was signed in has to do it again. */
export function awayNotice({ view, isSignedOutElsewhere }: AccountState): string | null {
  if (isSignedOutElsewhere) return SIGNED_OUT_ELSEWHERE;
  const state = view?.state;
  return state === 'expired' || state === 'unverified' ? SIGN_IN_PROMPTS[state].line : null;
}
