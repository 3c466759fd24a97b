import type { Cue } from '../../../../src/core/cue';
import type { SavedLine, SavedSegment, SavedWord, StuckLine } from '../../../../src/saved';
import { OPEN_AT_FIRST } from '../../../../src/settings/allDefaults';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { StudyTab } from './shownPanelTabs';

export type ListSegment = SavedSegment | 'stuck';

/** What the saved tab must know to explain lines and words from elsewhere. */
export interface SavedContext {
  /** `<platform>:<episode id>`. */
  readonly current: string | null;
  /** Lines are shared with the learner's other devices. */
  readonly synced: boolean;
  /** Platforms whose lines cannot be shared yet. */
  readonly blocked: readonly string[];
  /** Ids of this episode's lines and words that its subtitles no longer have. */
  readonly missing: readonly string[];
  readonly missingWords: readonly string[];
}

export interface StudyListState {
  readonly cues: readonly Cue[];
  /** One for each cue; empty until the episode is analysed. */
  readonly analyses: readonly CueAnalysis[];
  /** Index of the current cue; -1 for none. */
  readonly active: number;
  readonly tab: StudyTab;
  /** Every new number asks the list to scroll back to its top. */
  readonly scrollEpoch: number;
  readonly visible: boolean;
  /** Indexes of the saved cues. */
  readonly savedCues: readonly number[];
  readonly lines: readonly SavedLine[];
  readonly words: readonly SavedWord[];
  readonly ctx: SavedContext | null;
  readonly segment: ListSegment;
  readonly stuck: readonly StuckLine[];
  /** The stuck lines are being played in a row. */
  readonly stuckRunning: boolean;
  /** Asks to sign in, in place of the list. Without a body it tells what the account is good for. */
  readonly gate: {
    readonly title: string;
    readonly body: string | null;
    readonly action: string;
  } | null;
  /** Hidden while the learner writes from hearing. */
  readonly masked: boolean;
}

export const INITIAL_LIST: StudyListState = {
  cues: [],
  analyses: [],
  active: -1,
  tab: OPEN_AT_FIRST,
  scrollEpoch: 0,
  visible: true,
  savedCues: [],
  lines: [],
  words: [],
  ctx: null,
  segment: 'lines',
  stuck: [],
  stuckRunning: false,
  gate: null,
  masked: false,
};
