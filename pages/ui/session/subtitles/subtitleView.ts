/*
 * Turns one line of an episode, with the analysis and translations found for it so far, into the
 * flat view that the subtitle area draws. `subtitleViewOf` asks `rowsOf` which of the two rows
 * show, `chooseTranslation` for the second row's text and `phraseHighlight` for the block starts.
 * No state is kept between calls, so settings, drill and moment come in afresh each time.
 */
import type { Cue } from '../../../../src/core/cue';
import type { Settings } from '../../../../src/settings/allDefaults';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { PhraseHighlight, SubtitleView } from '../../stores/study';
import type { DrilledLine } from '../drillsInStudy';
import { chooseTranslation } from '../translation';
import { rowsOf } from './whenTranslationShows';
import { blockStarts } from './wordBeingSaid';

/** The line, and what was found for it so far. */
export interface LineToShow {
  readonly cue: Cue;
  readonly analysis: CueAnalysis | undefined;
  readonly msPerMora: number;
  /** The episode's own translation, where it has one. */
  readonly ownTranslation: string | null;
  readonly machineTranslation: string | undefined;
}

export interface Moment {
  readonly isSignedIn: boolean;
  readonly isPlaying: boolean;
  /** Player time. */
  readonly now: number;
  /** The learner has asked for the hidden translation. */
  readonly isRevealed: boolean;
}

type ShownSettings = Pick<
  Settings,
  | 'showPrimary'
  | 'showSecondary'
  | 'maskSecondary'
  | 'zhOnPause'
  | 'karaoke'
  | 'karaokeMode'
  | 'phraseColor'
>;

function phraseHighlight(
  settings: ShownSettings,
  { cue, analysis, msPerMora }: LineToShow,
  now: number,
): PhraseHighlight | null {
  const { karaoke, karaokeMode: mode, phraseColor: color } = settings;
  // Without an analysis there are no blocks to time, so a line goes unlit until its analysis
  // arrives.
  if (!karaoke || mode === 'word' || !analysis) return null;
  return { mode, color, now, starts: blockStarts(cue, analysis, msPerMora) };
}

/** What the subtitle area shows of a line. */
export function subtitleViewOf(
  line: LineToShow,
  settings: ShownSettings,
  drilled: DrilledLine,
  moment: Moment,
): SubtitleView {
  const { cue, analysis } = line;
  const { practice, dictation, subs } = drilled;
  // Signed out, the text shows even with `showPrimary` off, and a running drill is left out of the
  // view.
  if (!moment.isSignedIn) return { ...EMPTY_VIEW, primary: cue.text };

  const rows = rowsOf(settings, drilled, moment);
  const translation = chooseTranslation(line);
  // Rows named by a drill's `subs` are never masked: 'both' with `maskSecondary` on still shows
  // the translation openly. The flag ignores whether there is a translation, so `secondaryMasked`
  // can be true beside a null `secondary`.
  const canBeMasked = !subs && !dictation && !moment.isRevealed;
  const canLight = rows.primary && !practice && !dictation;
  return {
    primary: rows.primary ? cue.text : null,
    phraseHighlight: canLight ? phraseHighlight(settings, line, moment.now) : null,
    secondary: rows.secondary ? (translation?.text ?? null) : null,
    secondaryMt: rows.secondary && translation?.mt === true,
    secondaryMasked: settings.maskSecondary && canBeMasked,
    gist: null,
    analysis: (rows.primary && analysis) || null,
    practice,
    dictation,
  };
}

/** Nothing is said. */
export const EMPTY_VIEW: SubtitleView = {
  primary: null,
  phraseHighlight: null,
  secondary: null,
  secondaryMt: false,
  secondaryMasked: false,
  gist: null,
  analysis: null,
  practice: null,
  dictation: null,
};
