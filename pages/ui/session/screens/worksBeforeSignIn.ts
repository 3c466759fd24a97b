import type { StudyAction } from '../../../../src/keys/appKeys';

const FREE_ACTIONS = ['replay', 'prev', 'next'] as const satisfies readonly StudyAction[];

/** What can be done in the study without an account. */
export const worksBeforeSignIn = (action: StudyAction): action is (typeof FREE_ACTIONS)[number] =>
  (FREE_ACTIONS as readonly StudyAction[]).includes(action);
