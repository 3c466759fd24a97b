import { accountStatusItem, isSignedIn } from '../../../src/account/accountStatus';
import type { Bridge } from '../../../src/bridge/channels';
import { createObservable, type Observable } from '../../../src/state/observable';
import { type Languages, onboardedItem, restoreWelcomePick } from './keptWhileSigningIn';

export interface FirstStart extends Observable<'unknown' | 'welcome' | 'over'> {
  /** The learner has answered. */
  end(): void;
}

/** Only somebody who has nothing here yet is asked. */
export const shouldWelcome = (here: {
  readonly isSeen: boolean;
  /** Older versions kept it with the settings of the window. */
  readonly wasSeenBefore: boolean;
  readonly sourceCount: number;
}): boolean => !here.isSeen && !here.wasSeenBefore && here.sourceCount === 0;

/** Finds out whether this is somebody's first start. */
export function createFirstStart({
  reader,
  isSkipped,
  saveLanguages,
}: {
  readonly reader: Pick<Bridge['reader'], 'setting' | 'sources'>;
  readonly isSkipped: boolean;
  readonly saveLanguages: (chosen: Partial<Languages>) => Promise<unknown>;
}): FirstStart {
  const state = createObservable<'unknown' | 'welcome' | 'over'>(isSkipped ? 'over' : 'unknown');

  /** True when somebody has just come from the welcome page, by way of the sign-in. */
  async function comesFromWelcome(): Promise<boolean> {
    try {
      const status = await accountStatusItem.getValue();
      return await restoreWelcomePick(isSignedIn(status), saveLanguages, Date.now());
    } catch (error) {
      console.warn('[Tessaline] 欢迎页选的语言没写进账号：', error);
      return false;
    }
  }

  async function isFirst(): Promise<boolean> {
    const isSeen = await onboardedItem.getValue();
    // Most starts are known by this alone.
    if (isSeen) return false;
    const [desktop, sources] = await Promise.all([reader.setting('desktop'), reader.sources()]);
    const wasSeenBefore = desktop?.onboarded === true;
    return shouldWelcome({ isSeen, wasSeenBefore, sourceCount: sources.length });
  }

  async function decide() {
    const hasAnswered = await comesFromWelcome();
    if (isSkipped) return;
    if (hasAnswered) {
      state.set('over');
      // The restart may have come before it was noted.
      await onboardedItem.setValue(true);
      return;
    }
    state.set((await isFirst()) ? 'welcome' : 'over');
  }
  decide().catch((error) => {
    console.warn('[Tessaline] 读不到看没看过欢迎页，这次不出：', error);
    if (state.get() === 'unknown') state.set('over');
  });

  return { get: state.get, subscribe: state.subscribe, end: () => state.set('over') };
}
