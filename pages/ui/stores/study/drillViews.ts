import type { RubyBlock } from '../../../../src/text/words';

/** One character of a line that is typed. */
export interface TargetChar {
  readonly ch: string;
  readonly typable: boolean;
  /** The typing unit it belongs to; -1 for what is not typed. */
  readonly unit: number;
  /** The hiragana to type for a katakana character. */
  readonly kana?: string;
}

/** The characters of one display block. */
export interface TargetGroup {
  readonly chars: readonly TargetChar[];
  /** Shown with the group: the kanji, or the English of a katakana word. */
  readonly hint: string | null;
  readonly underline: boolean;
  /** Index of the display block in the line. */
  readonly block: number;
  readonly kind: RubyBlock['kind'];
}

export interface PracticeView {
  readonly groups: readonly TargetGroup[];
}

/** How far the learner has typed the current line. */
export interface PracticeProgress {
  /** Index of the unit being typed. */
  readonly pos: number;
  readonly error: boolean;
  readonly passed: boolean;
  /** Keys that still wait for a match. */
  readonly pending: string;
  /** The last keys of the current unit. */
  readonly keys: string;
  /** The keys that completed the unit before. */
  readonly doneKeys: string;
}

/** The line while it is typed from hearing alone: only what was typed shows. */
export interface BlindView {
  readonly kind: 'blind';
  readonly typed: string;
  /** Where `typed` goes wrong; its length when it doesn't. */
  readonly wrongAt: number;
  readonly pending: string;
  readonly error: boolean;
  /** The next sound, while the learner peeks at it. */
  readonly peek: string | null;
  readonly replays: number;
}

export interface AnswerView extends PracticeView {
  readonly kind: 'answer';
  /** Typed right, not given up. */
  readonly passed: boolean;
  /** The kanji are shown already. */
  readonly kanji: boolean;
  /** No line follows it any more. */
  readonly isLast?: boolean;
}

export type DictationView = BlindView | AnswerView;

/** The study flow that runs, for its control. */
export interface FlowProgress {
  readonly on: boolean;
  readonly step: number;
  readonly total: number;
  readonly title: string;
}

/** The steps of the flow for the current line. */
export interface FlowSteps {
  readonly items: readonly {
    readonly label: string;
    readonly state: 'done' | 'now' | 'next';
  }[];
}

/** One recording of the learner beside the original. Loudness is 0 to 1. */
export interface TakeRow {
  readonly key: string;
  /** Counted from 1. */
  readonly no: number;
  readonly ms: number;
  readonly recordedAt: number;
  readonly pace: string;
  readonly day: string | null;
  readonly levels: readonly number[];
}

export interface ShadowView {
  readonly phase: 'original' | 'recording' | 'mine' | 'compare' | 'done';
  /** Both 0 outside a flow. */
  readonly pass: number;
  readonly passes: number;
  readonly hasMine: boolean;
  readonly original: { readonly ms: number; readonly text: string };
  readonly takes: readonly TakeRow[];
  readonly recording: {
    readonly no: number;
    readonly ms: number;
    readonly levels: readonly number[];
    readonly level: number;
  } | null;
  /** What sounds now, since `at` (epoch milliseconds); the original has no key. */
  readonly playing: {
    readonly key: string | null;
    readonly ms: number;
    readonly at: number;
  } | null;
  /** The length that all bars are measured by. */
  readonly scaleMs: number;
  readonly notice: string | null;
  readonly selected: string | null;
}

/** The drills of the current line. */
export interface DrillState {
  readonly typed: PracticeProgress;
  readonly dictation: DictationView | null;
  readonly flow: FlowProgress;
  readonly flowNow: FlowSteps | null;
  readonly shadow: ShadowView | null;
  /** The line that the quick drill has played to its end: another object each time. */
  readonly heard: { readonly line: number } | null;
}

export const NOTHING_TYPED: PracticeProgress = {
  pos: 0,
  error: false,
  passed: false,
  pending: '',
  keys: '',
  doneKeys: '',
};

export const INITIAL_DRILLS: DrillState = {
  typed: NOTHING_TYPED,
  dictation: null,
  flow: { on: false, step: 0, total: 0, title: '' },
  flowNow: null,
  shadow: null,
  heard: null,
};
