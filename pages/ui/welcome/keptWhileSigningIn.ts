import { isRecord } from '../../../src/outsideData/checks';
import { isStudyLang, type StudyLang } from '../../../src/settings/languagesToStudy';
import { isNativeLang, type NativeLang } from '../../../src/settings/languagesToTranslateInto';
import { storageItem } from '../../../src/storage/storageItem';

/** What a learner answers on the welcome page. */
export interface Languages {
  readonly studyLang: StudyLang;
  readonly nativeLang: NativeLang;
}

/** Whether the welcome page was completed on this machine. */
export const onboardedItem = storageItem<boolean>('local:desktopOnboarded', { fallback: false });

/**
 * What somebody chose who then went to sign in: the application restarts with other data. A first guess
 * is no choice, and must not take the place of the account's.
 */
const pickItem = storageItem<unknown>('local:welcomePick', { fallback: null });

/** Whoever comes back later than this was about something else. */
const PICK_STAYS_MS = 600_000;

export const keepWelcomePick = (chosen: Partial<Languages>, now: number): Promise<void> =>
  pickItem.setValue({ ...chosen, at: now });

export const dropWelcomePick = (): Promise<void> => pickItem.removeValue();

/**
 * Applies the answers given before the sign-in, once. True when there were some that still count.
 */
export async function restoreWelcomePick(
  isSignedIn: boolean,
  apply: (chosen: Partial<Languages>) => Promise<unknown>,
  now: number,
): Promise<boolean> {
  if (!isSignedIn) return false;
  const pick = await pickItem.getValue();
  if (!isRecord(pick)) return false;
  await pickItem.removeValue();
  const { studyLang, nativeLang, at } = pick;
  const isFresh = typeof at === 'number' && Math.abs(now - at) <= PICK_STAYS_MS;
  if (!isFresh) return false;
  await apply({
    ...(isStudyLang(studyLang) && { studyLang }),
    ...(isNativeLang(nativeLang) && { nativeLang }),
  });
  return true;
}
