// The lines as the explanation tab and the list of casual speech know them.
import type { Cue } from '../../../../src/core/cue';
import type { Episode } from '../../../../src/core/episode';
import { refTimeOf, toRefTime } from '../../../../src/core/referenceTime';
import type { CueAnalysis, EpisodeAnalysis } from '../../../../src/text/cueAnalysis';
import type { ExplainEpisode, ExplainLine } from '../../stores/study';

interface EpisodeName {
  readonly platform: string;
  readonly episodeId: string;
  readonly title: string;
}

/**
 * Renames the episode's `id` to `episodeId`, so that the result can be spread into a line or an
 * episode without passing for their own id.
 */
export const episodeNameOf = (platform: string, { id, title }: Episode): EpisodeName => ({
  platform,
  episodeId: id,
  title,
});

/**
 * An analysis outranks the given state: with one the line is 'ready', without one it keeps the
 * caller's state, the cue's plain text and empty lists.
 */
export const explainLineOf = (
  episode: EpisodeName,
  cue: Cue,
  analysis: CueAnalysis | undefined,
  state: ExplainLine['state'],
  translation: ExplainLine['translation'],
): ExplainLine => ({
  ...episode,
  index: cue.index,
  begin: refTimeOf(cue),
  text: analysis?.text ?? cue.text,
  hits: analysis?.hits ?? [],
  subtext: analysis?.subtext ?? [],
  styles: analysis?.styles ?? [],
  state: analysis ? 'ready' : state,
  translation,
});

export function explainEpisodeOf(
  episode: EpisodeName,
  cues: readonly Cue[],
  analysis: EpisodeAnalysis | null,
): ExplainEpisode {
  const lines = cues.flatMap((cue, index) => {
    // Analyses are matched by position in the array. Until there is one, every cue falls back to
    // empty lists and is left out.
    const { text, hits, subtext } = analysis?.cues[index] ?? { text: '', hits: [], subtext: [] };
    if (hits.length + subtext.length === 0) return [];
    // Sorts a fresh array, so the analysis keeps its order: hits at 4 and 9 with subtext at 6
    // become 4, 6, 9.
    const found = [...hits, ...subtext].sort((a, b) => a.start - b.start);
    return [{ index: cue.index, begin: refTimeOf(cue), text, hits: found }];
  });
  // An episode without cues gets no `duration` key at all.
  const last = cues.at(-1);
  return { ...episode, lines, ...(last && { duration: toRefTime(cues, last.end) }) };
}
