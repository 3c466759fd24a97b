import { isNumber, membersOf } from '../../../../src/outsideData/checks';
import { storageItem } from '../../../../src/platform/browser/storageItem';
import type { Observable } from '../../../../src/state/observable';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { followStored } from './followStored';

const MOST_POSITIONS = 200;

/** Seconds by the item's key, the latest last. */
type Positions = Readonly<Record<string, number>>;

const parsePositions = (stored: unknown): Positions => membersOf(stored, isNumber);

const item = storageItem<unknown>('local:previewPositions', { fallback: {} });
const queue = createSerialQueue('previewPositions');

/** How far the learner is in what is heard without a subscription. */
export const previewPositions: Observable<Positions> = followStored(item, parsePositions);

const PREFIX = 'preview:';

/** The key of what the host doesn't know: it keeps only the episodes of shows. */
export const previewKey = (audioUrl: string): string => `${PREFIX}${audioUrl}`;

export const isPreview = (itemKey: string): boolean => itemKey.startsWith(PREFIX);

/** Nothing is kept of what is at its beginning. */
export const savePreviewPosition = (itemKey: string, seconds: number): Promise<void> =>
  queue(async () => {
    const { [itemKey]: _, ...others } = parsePositions(await item.getValue());
    const kept = Object.entries(seconds > 0 ? { ...others, [itemKey]: seconds } : others);
    await item.setValue(Object.fromEntries(kept.slice(-MOST_POSITIONS)));
  });
