import { useMemo } from 'react';
import type { SavedLine } from '../../../../src/saved';
import { useObservable } from '../../kit';
import { linesSeen } from '../library';
import { canBeListenedTo, useSavedItems } from './savedItems';

/** Newly saved lines that nobody listened to yet, the newest first. */
export function useUnseenSavedLines(): readonly SavedLine[] {
  const { lines } = useSavedItems();
  const seen = useObservable(linesSeen);
  return useMemo(
    () => lines.filter((line) => canBeListenedTo(line) && !seen.has(line.id)),
    [lines, seen],
  );
}
