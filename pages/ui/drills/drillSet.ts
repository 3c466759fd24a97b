/*
 * Bundles the drills of one study, so that the controls and the panel can reach them together, and
 * answers whether one of them is running.
 */
import type { DictationDrill } from './dictation/dictationDrill';
import type { ReviewDrill } from './dictation/trickyWordsDictation';
import type { FlowRunner } from './flows/flowRunner';
import type { LearnerFlows } from './flows/learnerFlows';
import type { QuickHold } from './quickReviewHold';
import type { ShadowDrill } from './shadowing/shadowDrill';
import type { TypingDrill } from './typingDrill';

/** All that can drill the lines of one study. */
export interface DrillSet {
  readonly practice: TypingDrill;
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

/**
 * The review isn't asked for separately, since its lines are typed in the dictation, which
 * isTyping covers.
 */
export const isAnyOn = (set: DrillSet): boolean =>
  set.runner.isOn() || isTyping(set) || set.shadowing.isOn() || set.quick.isOn();
