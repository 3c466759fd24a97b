import type { Settings } from '../../../../src/settings/allDefaults';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { DictationView, PracticeView } from './drillViews';

/** Colours of the expression categories, by category id. */
export type CategoryColors = Readonly<Record<string, string>>;

/** The part of the line that is being spoken is lit, phrase by phrase. */
export interface PhraseHighlight {
  readonly mode: 'green' | 'focus';
  /** `auto` or a hex colour. */
  readonly color: string;
  /** Player time when the line was painted. */
  readonly now: number;
  /** When each block begins, in player time. */
  readonly starts: readonly number[];
}

/** What the subtitle area shows for the current cue. A row that is off is null. */
export interface SubtitleView {
  readonly primary: string | null;
  readonly phraseHighlight: PhraseHighlight | null;
  readonly secondary: string | null;
  /** The translation comes from a machine. */
  readonly secondaryMt: boolean;
  /** The translation is hidden until the learner asks for it. */
  readonly secondaryMasked: boolean;
  /** What the line really means, where it is said between the lines. */
  readonly gist: string | null;
  readonly analysis: CueAnalysis | null;
  readonly practice: PracticeView | null;
  readonly dictation: DictationView | null;
}

/** How lines are drawn, after the settings and the study language. */
export interface SentenceDisplay {
  readonly furigana: boolean;
  readonly kanji: boolean;
  readonly colloquial: boolean;
  /** Sense groups; `word` lights single words instead. */
  readonly sense: boolean | 'word';
  /** Sizes of the upper and lower row, as parts of the main one. */
  readonly kanaScale: number;
  readonly bottomScale: number;
}

/** What a line is drawn from. The sizes of its rows are style variables around it. */
export interface LineDisplay {
  readonly sentence: Omit<SentenceDisplay, 'kanaScale' | 'bottomScale'>;
  readonly colors: CategoryColors;
  readonly reserve: StudyDisplay['reserve'];
}

export interface StudyDisplay {
  /** Null until a study session has told them. */
  readonly settings: Settings | null;
  readonly subtitleArea: boolean;
  /** Rows that keep their place while a line does not need them. */
  readonly reserve: { readonly twoRows: boolean; readonly secondary: boolean };
  readonly sentence: SentenceDisplay;
  readonly colors: CategoryColors;
  /** Nobody speaks and nothing else goes on: subtitles over the picture may fade. */
  readonly idle: boolean;
}

/** The current line and everything around it. */
export interface SubtitleState {
  readonly view: SubtitleView | null;
  /** The lit block of the current line; -1 for none. */
  readonly highlight: number;
  readonly display: StudyDisplay;
  /** Only the line in the study language is shown. */
  readonly mono: boolean;
  /** Points at the masked translation for a moment. */
  readonly revealHint: boolean;
  /** Who translates, as the learner knows it. */
  readonly mtSource: string;
  /** Why lines have no translation, by their text. */
  readonly mtFailed: ReadonlyMap<string, string>;
}

export const INITIAL_SUBTITLES: SubtitleState = {
  view: null,
  highlight: -1,
  display: {
    settings: null,
    subtitleArea: true,
    reserve: { twoRows: false, secondary: false },
    sentence: {
      furigana: true,
      kanji: true,
      colloquial: true,
      sense: true,
      kanaScale: 1,
      bottomScale: 1,
    },
    colors: {},
    idle: false,
  },
  mono: false,
  revealHint: false,
  mtSource: 'Google 翻译',
  mtFailed: new Map(),
};
