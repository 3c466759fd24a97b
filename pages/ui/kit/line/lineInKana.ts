import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { RubyBlock } from '../../../../src/text/words';
import { blocksAfterBlank } from './gapsBetweenWords';

/** A piece of a line; `cat` is the category of the expression that it is. */
export interface ReadingRun {
  readonly text: string;
  readonly cat?: string;
}

/** Katakana stays as it is written; all else shows how it is read. */
const readText = ({ kind, top, bottom }: RubyBlock): string =>
  kind === 'katakana' ? (bottom ?? top) : top;

/** The line as it is read, with blanks between its words. */
export function readingRuns(line: CueAnalysis): readonly ReadingRun[] {
  const afterBlank = blocksAfterBlank(line);
  const runs: { text: string; cat?: string }[] = [];
  let before: object | undefined;
  for (const block of line.blocks) {
    const hit = line.hits.find(({ start, end }) => block.start < end && block.end > start);
    const text = readText(block);
    const blank = afterBlank.has(block) ? ' ' : '';
    const last = runs.at(-1);
    if (last && hit === before) last.text += blank + text;
    else {
      if (last) last.text += blank;
      runs.push({ text, ...(hit && { cat: hit.cat }) });
    }
    before = hit;
  }
  return runs;
}

const withoutBlanks = (text: string) => text.replace(/\s/g, '');

/** Whether the reading looks other than the written line. */
export const isReadOtherwise = ({ blocks }: Pick<CueAnalysis, 'blocks'>, text: string): boolean =>
  blocks.length > 0 && withoutBlanks(blocks.map(readText).join('')) !== withoutBlanks(text);
