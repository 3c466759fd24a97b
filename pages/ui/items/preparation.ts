import type { ItemPreparation, PrepProgress, ReaderItem } from '../../../src/reader/records';

/** It is still fetched, and will be transcribed afterwards. */
export const isDownloadStep = ({
  prepStep,
  prepEngine,
}: Pick<ItemPreparation, 'prepStep' | 'prepEngine'>): boolean =>
  (prepStep === 'download' || prepStep === 'remux') && prepEngine !== null;

/** The learner has to begin the transcription. */
export const prepNeedsStart = ({
  prepState,
  prepError,
}: Pick<ItemPreparation, 'prepState' | 'prepError'>): boolean =>
  prepState === 'failed' && prepError === 'await-click';

export const prepPercent = (
  { prepProgress }: Pick<ItemPreparation, 'prepProgress'>,
  live?: PrepProgress,
): number => (live && live.step !== 'model' ? live.percent : (prepProgress ?? 0));

/** There is a place to go on from. */
export const isBegun = ({
  positionSec,
  finishedAt,
}: Pick<ReaderItem, 'positionSec' | 'finishedAt'>): boolean =>
  positionSec > 0 && finishedAt === null;

/** Seconds that are left of an item that was begun. */
export function remainingSeconds(
  item: Pick<ReaderItem, 'positionSec' | 'durationSec' | 'finishedAt'>,
): number | null {
  const { positionSec, durationSec } = item;
  return isBegun(item) && durationSec ? Math.max(0, durationSec - positionSec) : null;
}
