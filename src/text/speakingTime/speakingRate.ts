import type { Cue } from '../../core/cue';
import type { CueAnalysis } from '../cueAnalysis';
import { msPerMoraOf } from './partBeingSaid';

/** Milliseconds for one unit of weight; `fallback` when the episode has too few good samples. */
export function speakingRate(
  cues: readonly Cue[],
  analyses: readonly Pick<CueAnalysis, 'weights'>[],
  fallback?: number,
): number {
  const samples = cues.slice(0, -1).map(({ begin, end }, index) => ({
    durMs: end - begin,
    mora: (analyses[index]?.weights ?? []).reduce((sum, weight) => sum + weight, 0),
    gapToNextMs: (cues[index + 1]?.begin ?? end) - end,
  }));
  return msPerMoraOf(samples, fallback);
}
