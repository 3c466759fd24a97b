import type { Episode } from '../../core/episode';
import type { CueAnalysis, EpisodeAnalysis } from '../cueAnalysis';

/** Annotates an episode line by line, so that its first lines need not wait for the last. */
export interface EpisodeAnnotator {
  annotateLine(index: number): CueAnalysis;
  /** Adds what the lines tell about each other, once all of them are there. */
  join(lines: readonly CueAnalysis[]): EpisodeAnalysis;
}

export const annotateAtOnce = (
  { annotateLine, join }: EpisodeAnnotator,
  { primary }: Episode,
): EpisodeAnalysis => join(primary.cues.map((_, index) => annotateLine(index)));
