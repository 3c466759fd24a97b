import type { DictationDrill } from './dictationDrill';
import type { FlowRunner } from './flowRunner';
import type { LearnerFlows } from './learnerFlows';
import type { PracticeDrill } from './practiceDrill';
import type { QuickHold } from './quickReviewPlayback';
import type { ShadowDrill } from './shadowing/shadowDrill';
import type { ReviewDrill } from './weakWordsDictation';

/** All that can drill the lines of one study. */
export interface DrillSet {
  readonly practice: PracticeDrill;
  readonly dictation: DictationDrill;
  readonly review: ReviewDrill;
  readonly shadowing: ShadowDrill;
  readonly quick: QuickHold;
  /** Leads through the others. */
  readonly runner: FlowRunner;
  readonly flows: LearnerFlows;
}

export const isTyping = ({ practice, dictation }: DrillSet): boolean =>
  practice.isOn() || dictation.isOn();

export const isAnyOn = (set: DrillSet): boolean =>
  set.runner.isOn() || isTyping(set) || set.shadowing.isOn() || set.quick.isOn();
