import type { FlowSubs } from '../../../src/flows';
import type { FlowKey } from '../../../src/keys/appKeys';
import type { LangCaps } from '../../../src/settings/languagesToStudy';
import type { DictationView, PracticeView } from '../stores/study';
import type { DrillControl } from './screens/commands';
import type { Study } from './study';

/** What the drills make of the current line. */
export interface DrilledLine {
  readonly practice: PracticeView | null;
  readonly dictation: DictationView | null;
  /** What a step of a flow shows; null without one. */
  readonly subs: FlowSubs | null;
}

/**
 * Practice, dictation, shadowing and the flows that lead through them, as the study sees them. They
 * steer the running episode's playback and tell the panel how they stand.
 */
export interface Drills {
  isOn(): boolean;
  /** Practice or dictation has the keyboard. */
  isTyping(): boolean;
  /** Who decides about pauses and repeats in place of the learner. */
  playbackOwner(): 'flow' | 'practice' | 'dictation' | 'shadow' | 'quick' | null;
  /** The slower speed that a step asks for. */
  rate(): number | null;

  /** A line is shown. */
  render(index: number): DrilledLine;
  tick(): void;
  /** The player was paused at the end of a line. */
  settled(index: number): void;
  /** Another play of the line begins. */
  passed(pass: number): void;
  analysisReady(): void;
  /** An advertisement plays. */
  suspend(on: boolean): void;
  /** A line that would be played after a rest waits for the learner. */
  pause(): void;
  stopAll(): void;

  control(id: DrillControl): void;
  /** In dictation a line is heard over and over instead of so many times. Answers whether it is on. */
  toggleLoop(): boolean;
  playTake(key: string): void;
  /** Each answers whether it took the key. */
  micKey(): boolean;
  key(event: Pick<KeyboardEvent, 'key'> & Partial<KeyboardEvent>): boolean;
  flowStep(key: FlowKey): boolean;
  close(): void;
}

/** `onChange`: a drill begins or ends, so pauses, speed and everything shown are decided anew. */
export type CreateDrills = (study: Study, onChange: () => void) => Drills;

const NOTHING: DrilledLine = { practice: null, dictation: null, subs: null };

/** For a study without drills. */
export const NO_DRILLS: Drills = {
  isOn: () => false,
  isTyping: () => false,
  playbackOwner: () => null,
  rate: () => null,
  render: () => NOTHING,
  tick() {},
  settled() {},
  passed() {},
  analysisReady() {},
  suspend() {},
  pause() {},
  stopAll() {},
  control() {},
  toggleLoop: () => false,
  playTake() {},
  micKey: () => false,
  key: () => false,
  flowStep: () => false,
  close() {},
};

/** What the study language offers, without what nothing here can practise. */
export const capsWith = (drills: Drills, caps: LangCaps): LangCaps =>
  drills === NO_DRILLS ? { ...caps, practice: false, dictation: false, flow: false } : caps;
