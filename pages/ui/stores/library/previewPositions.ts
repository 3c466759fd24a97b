import { isRecord } from '../../../../src/outsideData/checks';
import { storageItem } from '../../../../src/platform/browser/storageItem';
import type { Observable } from '../../../../src/state/observable';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { followStored } from './followStored';

const MOST_POSITIONS = 200;

/** Seconds by the item's key, the latest last. */
type Positions = Readonly<Record<string, number>>;

const parsePositions = (stored: unknown): Positions =>
  isRecord(stored)
    ? (Object.fromEntries(
        Object.entries(stored).filter(([, seconds]) => Number.isFinite(seconds)),
      ) as Positions)
    : {};

const item = storageItem<unknown>('local:previewPositions', { fallback: {} });
const queue = createSerialQueue('previewPositions');

/** How far the learner is in what is heard without a subscription. */
export const previewPositions: Observable<Positions> = followStored(item, parsePositions);

/** The host only knows the episodes of shows. */
export const isPreview = (itemKey: string): boolean => itemKey.startsWith('preview:');

/** Nothing is kept of what is at its beginning. */
export const savePreviewPosition = (itemKey: string, seconds: number): Promise<void> =>
  queue(async () => {
    const { [itemKey]: _, ...others } = parsePositions(await item.getValue());
    const kept = Object.entries(seconds > 0 ? { ...others, [itemKey]: seconds } : others);
    await item.setValue(Object.fromEntries(kept.slice(-MOST_POSITIONS)));
  });
