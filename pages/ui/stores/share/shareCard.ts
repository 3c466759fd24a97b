import { isTextEpisode } from '../../../../src/core/episode';
import { formatClockSafe } from '../../../../src/core/minutesAndSeconds';
import type { SavedLine } from '../../../../src/saved';
import { localizeEpisodeTitle } from '../../../../src/text/annotation';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';

/** Where a line comes from that the learner typed. */
export type OwnSource = 'proverb' | 'self' | 'work';

/** What a picture of a line shows. */
export interface ShareCard {
  readonly text: string;
  /** The study language that it is in. */
  readonly lang: string;
  readonly analysis: CueAnalysis | null;
  readonly translation: string;
  /** An expression of the line with its standard form, and what there is to say about it. */
  readonly note: { readonly word: string; readonly reading: string; readonly text: string } | null;
  readonly source: string;
  /** The time or the number of the line there. */
  readonly place: string;
  /** Only for a line that the learner typed. */
  readonly own?: { readonly kind: OwnSource; readonly work: string };
}

/** Of a line's expressions the card explains one. */
export const explainedExpression = (analysis: CueAnalysis | null) => analysis?.hits[0];

/** What is said about it. */
export function noteOf(analysis: CueAnalysis | null): ShareCard['note'] {
  const hit = explainedExpression(analysis);
  if (!hit) return null;
  return { word: hit.text, reading: hit.to && `→ ${hit.to}`, text: hit.mean || hit.catLabel };
}

export type CardLine = Pick<
  SavedLine,
  'episodeId' | 'index' | 'begin' | 'title' | 'text' | 'lang' | 'translation'
>;

export function shareCardOf(
  { episodeId, index, begin, title, text = '', lang = 'ja' }: CardLine,
  analysis: CueAnalysis | null,
  translation: string,
): ShareCard {
  return {
    text,
    lang,
    analysis,
    translation,
    note: noteOf(analysis),
    source: localizeEpisodeTitle(title),
    place: isTextEpisode(episodeId) ? `第 ${index + 1} 句` : formatClockSafe(begin),
  };
}
