import { applyNoteToHit, type RuleHit, type RuleNote, type StyleTag } from './rules';
import type { Token } from './token';
import type { RubyBlock, Word } from './words';

/** What the analysis knows about one subtitle line. Offsets are UTF-16 units of `text`. */
export interface CueAnalysis {
  readonly text: string;
  readonly words: readonly Word[];
  readonly blocks: readonly RubyBlock[];
  /** How long each block takes to say, in morae or the language's own unit. */
  readonly weights: readonly number[];
  /** The sense group of each block, where the language has them. */
  readonly groups?: readonly number[];
  /** Colloquial expressions. */
  readonly hits: readonly RuleHit[];
  /** What is said between the lines. */
  readonly subtext: readonly RuleHit[];
  readonly styles: readonly StyleTag[];
  readonly tokens: readonly Token[];
}

export interface EpisodeAnalysis {
  /** One for each line of the primary track. */
  readonly cues: readonly CueAnalysis[];
  /** Milliseconds for one unit of weight. */
  readonly msPerMora: number;
}

type Notes = Readonly<Record<string, RuleNote>>;

/** Puts explanations into a line's expressions, by rule id. Those without one stay as they are. */
export function applyNotesToCue(cue: CueAnalysis, notes: Notes): CueAnalysis {
  const explain = (hit: RuleHit) => {
    const note = notes[hit.ruleId];
    return note ? applyNoteToHit(hit, note) : hit;
  };
  return { ...cue, hits: cue.hits.map(explain), subtext: cue.subtext.map(explain) };
}

export const applyNotesToAnalysis = (analysis: EpisodeAnalysis, notes: Notes): EpisodeAnalysis => ({
  ...analysis,
  cues: analysis.cues.map((cue) => applyNotesToCue(cue, notes)),
});

/** Every rule that was met, in the order of the episode. */
export const ruleIdsOf = ({ cues }: EpisodeAnalysis): readonly string[] => [
  ...new Set(cues.flatMap(({ hits, subtext }) => [...hits, ...subtext].map((hit) => hit.ruleId))),
];
