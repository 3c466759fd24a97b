import { useMemo } from 'react';
import type { SavedLine } from '../../../../src/saved';
import type { Observable } from '../../../../src/state/observable';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { storageItem } from '../../../../src/storage/storageItem';
import { useObservable } from '../../kit';
import { followStored } from '../followStored';

const item = storageItem<unknown>('local:linesSeen', { fallback: [] });
const queue = createSerialQueue('linesSeen');

const parseIds = (stored: unknown): ReadonlySet<string> =>
  new Set(Array.isArray(stored) ? stored.filter((id) => typeof id === 'string') : []);

/** Ids of the saved lines that were opened from the list of new ones. */
const linesSeen: Observable<ReadonlySet<string>> = followStored(item, parseIds);

export const markLineSeen = (id: string): Promise<void> =>
  queue(async () => {
    const ids = parseIds(await item.getValue());
    if (!ids.has(id)) await item.setValue([...ids, id]);
  });

/** Newly saved lines to listen to: those that are here, and that can be played here. */
export function useNewLines(lines: readonly SavedLine[]): readonly SavedLine[] {
  const seen = useObservable(linesSeen);
  return useMemo(
    () => lines.filter(({ id, text, platform }) => text && platform !== 'netflix' && !seen.has(id)),
    [lines, seen],
  );
}
