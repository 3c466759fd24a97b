import type { Study } from '../../session';
import type { DrillStage } from '../drillStage';
import { NO_READINGS_YET } from '../drillTexts';
import { findReviewLines } from './linesWithTrickyWords';

/** Dictation of the lines with words that the learner often gets wrong, and of no others. */
export interface ReviewDrill {
  isOn(): boolean;
  isStarting(): boolean;
  /** Whether a line may be dictated: without a review, all may. */
  includes(index: number): boolean;
  start(): Promise<void>;
  /** The dictation has ended. */
  end(): void;
}

interface ReviewDeps {
  readonly study: Study;
  readonly stage: DrillStage;
  isFlowOn(): boolean;
  /** Ends the drills that aren't dictation. */
  stopOthers(): void;
  /** Answers whether it can. */
  dictateFrom(index: number): boolean;
  readonly onSwitch: () => void;
}

export function createReviewDrill(deps: ReviewDeps): ReviewDrill {
  const { study, stage, onSwitch } = deps;
  let lines: ReadonlySet<number> | null = null;
  let isStarting = false;

  async function start() {
    const running = study.running();
    const analysis = running?.analyses.whole();
    if (!running || !analysis) {
      stage.flash(NO_READINGS_YET);
      return;
    }
    const found = await findReviewLines(analysis.cues);
    const isSame = study.running()?.episode.id === running.episode.id;
    if (!isSame || deps.isFlowOn() || study.isAdOn()) return;
    if (typeof found === 'string') {
      stage.flash(found);
      return;
    }
    deps.stopOthers();
    const before = lines;
    lines = found;
    // All of them, also those that were played already.
    if (deps.dictateFrom(stage.findTypable(0))) {
      study.flash(`易错重练：本集 ${found.size} 句（只练含易错词的句子）`);
      onSwitch();
    } else {
      lines = before;
      stage.flash('这一集没有可以重练的句子');
    }
  }

  return {
    isOn: () => lines !== null,
    isStarting: () => isStarting,
    includes: (index) => !lines || lines.has(index),
    async start() {
      isStarting = true;
      await start().finally(() => {
        isStarting = false;
      });
    },
    end() {
      lines = null;
    },
  };
}
