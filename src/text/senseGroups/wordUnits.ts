import { isShortForm } from '../abbreviations';
import { blockText, type RubyBlock } from '../words';

/** A word with the marks and blanks around it. The units of a line hold all of its blocks. */
export interface WordUnit {
  readonly blocks: readonly number[];
  /** The block of the word itself. */
  readonly head: number;
  /** A clause ends behind it. */
  readonly hardAfter: boolean;
}

const LETTER_OR_DIGIT = /[\p{L}\p{N}]/u;
const OPENING_MARKS = /^[\s([{"'“‘’「『（【〈《¿¡«„‚]+$/;
/** "- Ready? - Yes." */
const NEXT_SPEAKER = /^[-–—]$/;
const CLAUSE_END = /[,;:.!?…—–、。，；：！？،؛؟۔।॥]|--/;

const isWord = ({ kind, top }: RubyBlock) => kind !== 'punct' || LETTER_OR_DIGIT.test(top);

/** Whether the mark belongs to the next word. */
function opensWord(blocks: readonly RubyBlock[], at: number): boolean {
  const text = blockText(blocks[at] as RubyBlock);
  if (text.trim() === '' || !OPENING_MARKS.test(text)) return false;
  // Straight quotes close as they open, and “ closes in German: see on which side the word is.
  const [before, after] = [blocks[at - 1], blocks[at + 1]];
  return !(before && isWord(before) && !(after && isWord(after)));
}

function endsClause(blocks: readonly RubyBlock[], at: number): boolean {
  const mark = blockText(blocks[at] as RubyBlock);
  if (!CLAUSE_END.test(mark)) return false;
  const next = blocks[at + 1];
  // Most full stops end the line, and need no look at what they might shorten.
  if (!next) return true;
  // example.com, Schüler:innen
  if (/^[.:]$/.test(mark) && isWord(next)) return false;
  const textOf = (some: readonly RubyBlock[]) => some.map(blockText).join('');
  return (
    mark !== '.' || !isShortForm(textOf(blocks.slice(0, at + 1)), textOf(blocks.slice(at + 1)))
  );
}

export function groupWordUnits(blocks: readonly RubyBlock[]): readonly WordUnit[] {
  const units: { blocks: number[]; head: number; hardAfter: boolean }[] = [];
  let held: number[] = [];
  blocks.forEach((block, at) => {
    const last = units.at(-1);
    if (isWord(block)) {
      units.push({ blocks: [...held, at], head: at, hardAfter: false });
      held = [];
    } else if (!last || held.length > 0 || opensWord(blocks, at)) held.push(at);
    else if (last.hardAfter && NEXT_SPEAKER.test(blockText(block))) held.push(at);
    else {
      last.blocks.push(at);
      last.hardAfter ||= endsClause(blocks, at);
    }
  });
  units.at(-1)?.blocks.push(...held);
  return units;
}

const FEWEST_STEPS = 4;
const PAUSE_MS = 250;
const PAUSE_FACTOR = 1.8;

/**
 * The units that the speaker pauses before: their word begins later than the words before it,
 * at the line's own pace, let expect.
 */
export function unitsAfterPauses(
  units: readonly WordUnit[],
  blocks: readonly RubyBlock[],
  weightOf: (unit: WordUnit) => number,
  times: readonly number[],
): ReadonlySet<WordUnit> {
  const onset = ({ head }: WordUnit) =>
    times[Math.min(blocks[head]?.start ?? 0, times.length - 1)] ?? Number.NaN;
  const steps = units
    .slice(1)
    .map((unit, at) => {
      const before = units[at] as WordUnit;
      return { unit, ms: onset(unit) - onset(before), weight: weightOf(before) };
    })
    .filter(({ ms }) => Number.isFinite(ms) && ms > 0);
  if (steps.length < FEWEST_STEPS) return new Set();
  const paces = steps.map(({ ms, weight }) => ms / weight).sort((a, b) => a - b);
  const pace = paces[Math.floor(paces.length / 2)] ?? 0;
  const isPause = ({ ms, weight }: (typeof steps)[number]) =>
    ms - weight * pace >= PAUSE_MS && ms >= PAUSE_FACTOR * weight * pace;
  return new Set(steps.filter(isPause).map(({ unit }) => unit));
}
