import { practiceRequests } from '../../../../src/practice/requests';
import { type TrickyWord, wordsToReview } from '../../../../src/practice/trickyWords';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { Study } from '../../session';
import type { DrillStage } from '../drillStage';
import { NO_READINGS_YET } from '../drillTexts';

/** The lines in which one of the words is said, by their index. */
function cuesWithTrickyWords(
  cues: readonly CueAnalysis[],
  weak: readonly TrickyWord[],
): ReadonlySet<number> {
  const wanted = new Set(weak.flatMap(({ word, reading, lemma }) => [word, reading, lemma]));
  wanted.delete('');
  const isWanted = (text: string | null) => text !== null && wanted.has(text);
  const found = cues.map(
    ({ words, blocks }) =>
      words.some(({ surface, lemma, reading }) => [surface, lemma, reading].some(isWanted)) ||
      blocks.some(({ top, bottom }) => isWanted(top) || isWanted(bottom)),
  );
  return new Set(found.flatMap((isFound, index) => (isFound ? [index] : [])));
}

/** The lines to review, by their index; or why there are none, for the learner. */
async function findReviewLines(
  cues: readonly CueAnalysis[],
): Promise<ReadonlySet<number> | string> {
  try {
    const weak = wordsToReview(await practiceRequests.trickyWords());
    if (weak.length === 0) return '还没有易错词：先用听写练几句';
    const found = cuesWithTrickyWords(cues, weak);
    return found.size > 0 ? found : '这一集没有你易错的词';
  } catch (error) {
    console.warn('[Tessaline] 易错点读不到：', error);
    return '易错点还没读出来，稍后再试';
  }
}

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
