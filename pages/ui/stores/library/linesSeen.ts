import { storageItem } from '../../../../src/platform/browser/storageItem';
import { createSerialQueue } from '../../../../src/state/serialQueue';

const item = storageItem<unknown>('local:linesSeen', { fallback: [] });
const queue = createSerialQueue('linesSeen');

const parseIds = (stored: unknown): readonly string[] =>
  Array.isArray(stored) ? stored.filter((id) => typeof id === 'string') : [];

/** Ids of the saved lines that were opened from the list of new ones. */
export const readLinesSeen = async (): Promise<readonly string[]> =>
  parseIds(await item.getValue());

/** Returns its undo. */
export const watchLinesSeen = (listener: (ids: readonly string[]) => void): (() => void) =>
  item.watch((stored) => listener(parseIds(stored)));

export const markLineSeen = (id: string): Promise<void> =>
  queue(async () => {
    const ids = await readLinesSeen();
    if (!ids.includes(id)) await item.setValue([...ids, id]);
  });
