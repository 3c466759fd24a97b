import { membersOf } from '../../../../src/outsideData/checks';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { storageItem } from '../../../../src/storage/storageItem';
import { useObservable } from '../../kit';
import { followStored } from '../followStored';
import { moveKeys } from '../moveKeys';

/** Moments marked while an item is still transcribed, in milliseconds, by the item's key. */
type TimeMarks = Readonly<Record<string, readonly number[]>>;

const isMarks = (value: unknown): value is readonly number[] =>
  Array.isArray(value) && value.every(Number.isFinite);

const parseMarks = (stored: unknown): TimeMarks => membersOf(stored, isMarks);

const item = storageItem<unknown>('local:itemTimeMarks', { fallback: {} });
const queue = createSerialQueue('itemTimeMarks');
const timeMarks = followStored(item, parseMarks);
const NONE: readonly number[] = [];

export const addTimeMark = (itemKey: string, ms: number): Promise<void> =>
  queue(async () => {
    const all = parseMarks(await item.getValue());
    const marks = new Set([...(all[itemKey] ?? []), ms]);
    await item.setValue({ ...all, [itemKey]: [...marks].sort((a, b) => a - b) });
  });

/** Removes an item's marks and answers them. */
export const takeTimeMarks = (itemKey: string): Promise<readonly number[]> =>
  queue(async () => {
    const { [itemKey]: marks, ...others } = parseMarks(await item.getValue());
    if (!marks) return NONE;
    await item.setValue(others);
    return marks;
  });

/** Items go by other keys now. */
export const moveTimeMarks = (newKeys: ReadonlyMap<string, string>): Promise<void> =>
  queue(async () => {
    const all = parseMarks(await item.getValue());
    const moved = moveKeys(all, newKeys);
    if (moved !== all) await item.setValue(moved);
  });

export const useTimeMarks = (itemKey: string): readonly number[] =>
  useObservable(timeMarks, (all) => all[itemKey] ?? NONE);

/** So near to a moment that was marked, in milliseconds, it can't be marked again. */
const NEAR_MS = 5000;

export const isMarkedAt = (marks: readonly number[], ms: number): boolean =>
  marks.some((mark) => Math.abs(mark - ms) < NEAR_MS);
