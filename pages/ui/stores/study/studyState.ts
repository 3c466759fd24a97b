import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import type { RepeatCount } from '../../../../src/settings/choices/speedAndRepeat';
import type { LangCaps } from '../../../../src/settings/languagesToStudy';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { type DrillState, INITIAL_DRILLS } from './drillViews';
import type { CasualSpeechModel, ExplainModel } from './panelModels';
import { INITIAL_LIST, type StudyListState } from './studyList';
import { INITIAL_SUBTITLES, type SubtitleState } from './subtitleState';
import { INITIAL_WORD_CARD, type WordCardState } from './wordCardState';

/** Switches that the study session shows as on or off. */
export type StudyToggle =
  | 'repeat'
  | 'autoPause'
  | 'practice'
  | 'dictation'
  | 'shadow'
  | 'quick'
  | 'review'
  | 'practiceSound'
  | 'maskSecondary'
  | 'mt';

/**
 * Everything the screens show about the running study. The study host writes it; the screens read
 * the parts they need. Each part has its own file, so add a member where it belongs.
 */
export interface StudyState extends SubtitleState, DrillState, WordCardState {
  /** What the source has to say: loading, errors. */
  readonly status: string;
  readonly flashText: string | null;
  readonly toggles: Readonly<Partial<Record<StudyToggle, boolean>>>;
  readonly speed: number;
  /** `pass` is the play of the line that runs now; 0 without repeats. */
  readonly repeat: { readonly count: RepeatCount; readonly pass: number };
  /** An advertisement plays; the time that is left may be unknown. */
  readonly ad: { readonly remainingMs: number | null } | null;
  /** Null without a current line. */
  readonly lineSaved: boolean | null;
  /** Covers the analysis until the user signs in. */
  readonly gate: { readonly label: string; readonly hint: string } | null;
  /** What the study language offers; null until a session has told it. */
  readonly caps: LangCaps | null;

  /** The learning panel. */
  readonly list: StudyListState;
  readonly models: { readonly explain: ExplainModel; readonly book: CasualSpeechModel } | null;
  /** The panel is open as a drawer. */
  readonly drawer: boolean;
}

export const INITIAL_STUDY_STATE: StudyState = {
  ...INITIAL_SUBTITLES,
  ...INITIAL_DRILLS,
  ...INITIAL_WORD_CARD,
  status: '',
  flashText: null,
  toggles: {},
  speed: DEFAULT_SETTINGS.speed,
  repeat: { count: DEFAULT_SETTINGS.repeatCount, pass: 0 },
  ad: null,
  lineSaved: null,
  gate: null,
  caps: null,
  list: INITIAL_LIST,
  models: null,
  drawer: false,
};

export interface StudyStore extends Observable<StudyState> {
  /** Replaces the given members as wholes. Nobody is told when all of them are the same objects. */
  patch(part: Partial<StudyState>): void;
}

export function createStudyStore(): StudyStore {
  const { get, subscribe, patch } = createObservable(INITIAL_STUDY_STATE);
  return { get, subscribe, patch };
}
