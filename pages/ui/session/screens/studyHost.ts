// The session's way to the screens. The session never touches them: it tells the host, which keeps
// the study state that they read, and the host brings back what they ask for.

import type { Cue } from '../../../../src/core/cue';
import type { FlowKey, StudyAction } from '../../../../src/keys/appKeys';
import type { SavedLine, SavedWord, StuckLine } from '../../../../src/saved';
import type { StoredSettings } from '../../../../src/settings/allDefaults';
import type { PanelTab } from '../../../../src/settings/choices/panelTabs';
import type { RepeatCount } from '../../../../src/settings/choices/speedAndRepeat';
import type { LangCaps } from '../../../../src/settings/languagesToStudy';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { VideoMask, VideoMaskEvents } from '../../../../src/videoMask';
import type {
  CardRect,
  DictationView,
  ExplainModel,
  FlowProgress,
  FlowSteps,
  LineTarget,
  ListSegment,
  PracticeProgress,
  SavedContext,
  ShadowView,
  StudyDisplay,
  StudyListState,
  StudyState,
  StudyTab,
  StudyToggle,
  SubtitleView,
  WordCardData,
} from '../../stores/study';
import type { ShadowRecorder } from '../recording';
import type { StudyCommands, StudyControl } from './commands';

/** The subtitles with everything around them. */
export interface SubtitleBar {
  setView(view: SubtitleView): void;
  setStatus(text: string): void;
  /** Shows a short text; without a time for a moment. */
  flash(text: string, ms?: number): void;
  setAd(on: boolean, remainingMs: number | null): void;
  setGate(gate: StudyState['gate']): void;
  setToggle(id: StudyToggle, on: boolean): void;
  setRepeat(on: boolean, count: RepeatCount): void;
  setRepeatPass(pass: number, count: RepeatCount): void;
  setSpeed(rate: number): void;
  /** Who translates, as the learner knows it. */
  setMtSource(name: string): void;
  setLineSaved(isSaved: boolean | null): void;
  showRevealHint(): void;
  /** Lights a block of the current line; -1 for none. */
  highlight(block: number): void;
  setDisplay(change: Partial<StudyDisplay>): void;
  setPracticeProgress(progress: PracticeProgress): void;
  setDictation(view: DictationView | null): void;
  setFlow(flow: FlowProgress): void;
  setFlowNow(steps: FlowSteps | null): void;
  setShadow(view: ShadowView | null): void;
  /** The quick drill has played a line to its end; null when it begins. */
  setHeard(line: number | null): void;
  /** Clears what belongs to the session; what the learner arranged stays. */
  destroy(): void;
}

export interface SubtitleBarEvents {
  onControl(id: StudyControl): void;
  onWordClick(block: number, rect: CardRect): void;
  onSpeed(rate: number, isFinal: boolean): void;
  onRepeatCount(count: RepeatCount): void;
  onGate(): void;
  onShadowTake(key: string): void;
  /** Settings that the learner tries out, and those to keep. */
  draft(change: StoredSettings): void;
  persist(change: StoredSettings): void;
}

/** The learning panel. */
export interface LearningSidebar {
  /** Feeds the explanation tab. */
  readonly study: ExplainModel['study'];
  readonly transcript: {
    /** `analyses` has one for each cue, or none yet. */
    setCues(cues: readonly Cue[], analyses: readonly CueAnalysis[]): void;
    setActive(cue: number): void;
    setSavedCues(cues: readonly number[]): void;
  };
  tab(): StudyTab;
  setTab(tab: StudyTab): void;
  setShownTabs(tabs: readonly PanelTab[]): void;
  /** Whether the settings cover the panel. */
  settingsOpen(): boolean;
  setVisible(isVisible: boolean): void;
  setMask(isMasked: boolean): void;
  resetScroll(): void;
  setSaved(words: readonly SavedWord[]): void;
  setLines(lines: readonly SavedLine[], context: SavedContext): void;
  setSavedSegment(segment: ListSegment): void;
  setStuck(lines: readonly StuckLine[], isRunning: boolean): void;
  setGate(gate: StudyListState['gate']): void;
  destroy(): void;
}

export interface SidebarEvents {
  /** Play a line of any episode. */
  onPlay(target: LineTarget): void;
  onCue(cue: number): void;
  onCueSave(cue: number): void;
  onSavedOpen(word: SavedWord): void;
  onSavedRemove(id: string): void;
  onLineOpen(line: SavedLine): void;
  onLineRemove(id: string): void;
  onSavedSegment(segment: ListSegment): void;
  onStuckOpen(line: StuckLine): void;
  onStuckRemove(id: string): void;
  onStuckPlay(): void;
  onLinesSync(): void;
}

/** The card of the word that was looked up. Only an open card takes changes. */
export interface WordCard {
  open(data: WordCardData, rect: CardRect): void;
  close(): void;
  isOpen(): boolean;
  setSaved(isSaved: boolean): void;
  /** Says what the learner wanted of the card and didn't get. */
  setProblem(text: string): void;
  setPhrases(phrases: WordCardData['phrases']): void;
  setFallback(text: string, source: string): void;
  setUntranslated(why: string): void;
  /** Reads the word aloud, or stops. */
  say(): Promise<void>;
}

export interface WordCardEvents {
  onSave(isSaved: boolean): void;
  onSeen(): void;
  onClose(): void;
  /** The card is about to read its word aloud. */
  beforeSpeak(): void;
  /** The chosen voice; empty for the system's choice. */
  voiceName(): string;
}

export type { VideoMask, VideoMaskEvents };

/** The page itself changes over to the cinema. */
export type SessionAction = Exclude<StudyAction, 'cinema'>;

export interface StudyKeyHandlers<Action = StudyAction> {
  /** Whether single keys control the study now. */
  enabled(): boolean;
  action(id: Action): void;
  /** Offers a key to the drill that runs. True when it took it. */
  typing(event: Pick<KeyboardEvent, 'key'> & Partial<KeyboardEvent>): boolean;
  /** Offers `[` and `]` to the flow that runs. True when it took it. */
  flowStep(key: FlowKey): boolean;
}

/** What is played without the learner. */
export interface Repeats {
  /** The current line is heard again. */
  isOn(): boolean;
  /** What would be played after a rest waits for the learner, too. */
  pause(): void;
}

export interface StudyHost {
  /** Each replaces the one before it, whose events end. */
  createPanel(events: SubtitleBarEvents): SubtitleBar;
  createSidebar(events: SidebarEvents, caps: LangCaps): LearningSidebar;
  createCard(events: WordCardEvents): WordCard;
  /** Absent where there is no picture to cover. */
  readonly createVideoMask?: (events: VideoMaskEvents) => VideoMask;
  /** Absent where nothing can be recorded. */
  readonly recorder?: ShadowRecorder;
  /** The keys go to these handlers until the undo that it returns. */
  bindKeys(handlers: StudyKeyHandlers<SessionAction>): () => void;
  /** They count until the undo that it returns. */
  bindRepeats(repeats: Repeats): () => void;
  /** A drill has the keyboard, so keys for the player do nothing. */
  setTyping(on: boolean): void;
  openUrl(address: string): void;
  /** The application's version. */
  version(): string;
  readonly emit: StudyCommands;
}
