import type { ItemPreparation, PrepProgress, ReaderItem } from '../../../src/reader/records';

/** How far an episode is prepared. An article's text is fetched in the same way. */
export type EpisodeState = 'new' | 'busy' | 'failed' | 'done';

type Prepared = Pick<ItemPreparation, 'prepState' | 'prepError'>;

export function episodeState({ prepState, prepError }: Prepared): EpisodeState {
  // Its lines stay when its sound is cleaned away.
  if (prepState === 'done' || prepError === 'evicted') return 'done';
  if (prepState === 'failed') return 'failed';
  return prepState === 'queued' || prepState === 'running' ? 'busy' : 'new';
}

/** It was transcribed, or brings its lines along. */
export const hasLines = (item: Prepared & Pick<ReaderItem, 'hasTranscript'>): boolean =>
  item.hasTranscript || episodeState(item) === 'done';

/** While it is prepared it can only be heard. */
export const canBeStudied = (item: Parameters<typeof hasLines>[0]): boolean =>
  hasLines(item) && episodeState(item) !== 'busy';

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
