// What the screens of saved things remember.
import { storageItem } from '../platform/browser/storageItem';

/** The learner was told that saved lines stay on this computer. */
export const linesHintShown = storageItem<boolean>('local:linesHintShown', { fallback: false });

export type SavedSegment = 'lines' | 'words';

/** What was looked at last. */
export const savedSegment = storageItem<SavedSegment | null>('local:savedSegment', {
  fallback: null,
});
