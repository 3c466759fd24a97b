// A text that was kept from elsewhere, typed sentence by sentence and without sound.
import { TYPED_TEXT_KEYS } from '../../../src/keys/appKeys';
import type { CueAnalysis } from '../../../src/text/cueAnalysis';
import type { RubyBlock } from '../../../src/text/words';
import { type DrillKey, isForDrill, isIdleKey, pressesButton, typedKeyOf } from './drillPresses';
import { isWorthTyping } from './nextLineToType';
import {
  buildKanaTargets,
  isTypingPassed,
  startTypedLine,
  type TypedLine,
  type TypingTarget,
  takeKeyBack,
  typeIntoLine,
} from './typing';

const ENDS = /[。！？!?]/;
/** What still belongs to the sentence that ended before it. */
const CLOSES = /^[。！？!?」』）)”’]/;

export function sentenceBlocks(blocks: readonly RubyBlock[]): readonly (readonly RubyBlock[])[] {
  const sentences: RubyBlock[][] = [[]];
  let hasEnded = false;
  for (const block of blocks) {
    const isMark = block.kind === 'punct';
    if (hasEnded && !(isMark && CLOSES.test(block.top))) {
      sentences.push([]);
      hasEnded = false;
    }
    sentences.at(-1)?.push(block);
    hasEnded ||= isMark && ENDS.test(block.top);
  }
  return sentences;
}

/** The sentences that can be typed. */
export const clipDrillTargets = ({
  blocks,
}: Pick<CueAnalysis, 'blocks'>): readonly TypingTarget[] =>
  sentenceBlocks(blocks).map(buildKanaTargets).filter(isWorthTyping);

export interface ClipDrill {
  readonly targets: readonly TypingTarget[];
  /** Of the sentence being typed; the number of sentences when all are done. */
  readonly index: number;
  /** Null when all are done. */
  readonly line: TypedLine | null;
}

/** Goes to a sentence, and has it typed anew. */
export function clipDrillAt(targets: readonly TypingTarget[], index: number): ClipDrill {
  const target = targets[index];
  return { targets, index, line: target ? startTypedLine(target) : null };
}

const step = (drill: ClipDrill, by: 1 | -1): ClipDrill => {
  const index = drill.index + by;
  return index < 0 || index > drill.targets.length ? drill : clipDrillAt(drill.targets, index);
};

/** "2 / 5": which sentence is typed, and of how many. */
export const clipDrillPlace = ({ index, targets: { length } }: ClipDrill): string =>
  `${Math.min(index + 1, length)} / ${length}`;

export const isClipLinePassed = ({ line }: ClipDrill): boolean =>
  line !== null && isTypingPassed(line.session);

/** Answers the drill after the key, `exit` when it ends, or null for a key that is not its own. */
export function pressClipDrillKey(drill: ClipDrill, event: DrillKey): ClipDrill | 'exit' | null {
  const { key } = event;
  if (event.isComposing || !isForDrill(event) || pressesButton(event)) return null;
  if (key === 'Escape') return 'exit';
  if (key === TYPED_TEXT_KEYS.previous) return step(drill, -1);
  if (key === TYPED_TEXT_KEYS.next) return step(drill, 1);
  const line = isClipLinePassed(drill) ? null : drill.line;
  if (key === 'Backspace') return line ? { ...drill, line: takeKeyBack(line) } : drill;
  const typed = typedKeyOf(event, 'kana');
  if (typed === null) return isIdleKey(key) ? drill : null;
  // A key that is held down is meant once.
  return line && !event.repeat ? { ...drill, line: typeIntoLine(line, typed).line } : drill;
}
