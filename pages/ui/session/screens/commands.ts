// What the study screens ask for. They never call the session itself.

import type { StudyAction } from '../../../../src/keys/appKeys';
import type { SavedLine, SavedWord, StuckLine } from '../../../../src/saved';
import type { RepeatCount } from '../../../../src/settings/choices/speedAndRepeat';
import type { CardAnchor, CardRect, ListSegment, StudyMode, StudyTab } from '../../stores/study';

/** Everything that a button, a menu or a key can do to the study. */
export type StudyControl =
  | 'prev'
  | 'replay'
  | 'next'
  | 'saveLine'
  | 'autoPause'
  | 'repeat'
  | 'maskSecondary'
  | 'reveal'
  | 'mt'
  | 'subtitleArea'
  | 'sidebar'
  | 'mode'
  | 'practiceSound'
  | DrillControl;

export type DrillControl =
  | 'flow'
  | 'practice'
  | 'dictation'
  | 'drillMode'
  | 'review'
  | 'shadow'
  | 'shadowStop'
  | 'shadowMine'
  | 'shadowOriginal'
  | 'shadowMic'
  /** The run through the episode's expressions. */
  | 'quick';

export interface StudyCommands {
  control(id: StudyControl): void;
  /** Does what the key of this action does. */
  action(id: StudyAction): void;
  /** Starts a way of studying; the one that is on goes off. */
  mode(mode: StudyMode): void;
  /** Ends what the learner practises, at the learner's own line, and the row of hard lines. */
  stopDrill(): void;
  /** A key for the drill, from a button. */
  drillKey(key: string): void;

  /** Looks up a word of the current line, by its block. */
  word(block: number, rect: CardRect, from?: CardAnchor['from']): void;
  cardSave(isSaved: boolean): void;
  /** Opens the place where the word was looked up before. */
  cardSeen(): void;
  cardClose(): void;
  /** Reads the card's word aloud, or stops. */
  say(): void;

  /** Plays a line, by the index of its cue. */
  line(cue: number): void;
  /** Saves a line or takes it off the list. */
  cueSave(cue: number): void;
  savedOpen(word: SavedWord): void;
  savedRemove(id: string): void;
  lineOpen(line: SavedLine): void;
  lineRemove(id: string): void;
  stuckOpen(line: StuckLine): void;
  stuckRemove(id: string): void;
  /** Plays the episode's hard lines in a row, or stops. */
  stuckPlay(): void;
  segment(segment: ListSegment): void;
  linesSync(): void;

  /** `isFinal` is false while the learner still slides. */
  speed(rate: number, isFinal: boolean): void;
  repeatCount(count: RepeatCount): void;
  /** Changes the size of the subtitles with the height of their bar. */
  barHeight(fontVw: number, isFinal: boolean): void;
  shadowTake(key: string): void;

  tab(tab: StudyTab): void;
  /** Brings a tab before the learner's eyes, wherever the panel is. */
  openTab(tab: StudyTab): void;
  drawer(isOpen: boolean): void;
  /** Answers the invitation to sign in. */
  gate(): void;
  flash(text: string, ms?: number): void;
  /** Shows the line again, after a change of what is shown at all. */
  refreshView(): void;
}
