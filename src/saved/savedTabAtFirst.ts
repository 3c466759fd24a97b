// Which part of the saved tab is open when a study begins: the one that was looked at last.
import { storageItem } from '../storage/storageItem';

export type SavedSegment = 'lines' | 'words';

export const savedSegment = storageItem<SavedSegment | null>('local:savedSegment', {
  fallback: null,
});

/** As long as the learner has looked at neither. */
export const firstSegment = (hasLines: boolean): SavedSegment => (hasLines ? 'lines' : 'words');

/** Who studies films of their own begins with lines, until they choose. */
export async function beginWithSavedLines(): Promise<void> {
  if ((await savedSegment.getValue()) === null) await savedSegment.setValue('lines');
}
