/*
 * Builds the elements of a Japanese line from its analysis. Each block becomes a word element, and
 * the words are then placed either in the segments of the sentence's structure or in units that
 * keep punctuation with its word. Where a gliding box is wanted and no structure is shown, a
 * layout is stored for the line, which the highlighting code later looks up. Rendering again
 * replaces the content and resets that shared state.
 */
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { RubyBlock } from '../../../../src/text/words';
import {
  activeWordByLine,
  type BlockMark,
  groupPunctuation,
  highlightLayoutByLine,
  hitsByBlock,
  newHighlightState,
  rowsOfBlock,
} from '../../kit';
import { type LineSegment, segmentElement, segmentOfEachBlock } from './segments';

export interface ReadingTextOptions {
  /** Readings over the kanji. */
  readonly furigana: boolean;
  /**
   * Without it a word shows one row, whatever `furigana` says.
   */
  readonly kanji: boolean;
  /** Marks casual expressions. */
  readonly colloquial: boolean;
  /** A box glides along with the spoken word. */
  readonly sense: boolean;
  /**
   * Ignored, with a plain line instead, unless each block falls to one segment, in order, and no
   * segment stays empty.
   */
  readonly structure?: { readonly segments: readonly LineSegment[] };
}

type Rows = Pick<ReadingTextOptions, 'furigana' | 'kanji'>;

function wordElement(
  document: Document,
  block: RubyBlock,
  index: number,
  rows: Rows,
  mark: BlockMark | undefined,
): HTMLElement {
  const { upper, lower, isRuled } = rowsOfBlock(block, rows);
  const word = document.createElement('span');
  word.className = isRuled ? 'w ul' : 'w';
  // The highlighting code finds a word by this index, so it has to be the block's place in the
  // analysis.
  word.dataset.block = String(index);
  word.dataset.kind = block.kind;
  // Blank words take no background when lit.
  if (!upper.trim()) word.dataset.space = '';
  if (mark) {
    word.dataset.cat = mark.cat;
    word.title = mark.title;
  }
  for (const [className, text] of Object.entries({ t: upper, b: lower })) {
    // Null means that the word has no such row.
    if (text === null) continue;
    const row = document.createElement('span');
    row.className = className;
    row.textContent = text;
    word.append(row);
  }
  return word;
}

function wrapUnits(
  document: Document,
  blocks: readonly RubyBlock[],
  words: readonly HTMLElement[],
): readonly HTMLElement[] {
  return groupPunctuation(blocks, words).map((unit) => {
    const [only] = unit;
    // A word without punctuation stays bare, with no wrapper around it.
    if (only && unit.length === 1) return only;
    const element = document.createElement('span');
    element.className = 'u';
    element.append(...unit);
    return element;
  });
}

/** Sets up the box that glides from word to word. */
function addHighlightBox(
  line: HTMLElement,
  words: readonly HTMLElement[],
  owner: CueAnalysis,
): HTMLElement {
  const box = line.ownerDocument.createElement('span');
  box.className = 'gbox';
  box.setAttribute('aria-hidden', 'true');
  // Each word is a group of its own, so the box moves word by word.
  const groups = words.map((_, index) => index);
  highlightLayoutByLine.set(line, {
    groups,
    box,
    words,
    st: newHighlightState(),
    owner,
    word: true,
  });
  return box;
}

/** Fills the line's element. True when the sentence's structure could be shown. */
export function renderReadingText(
  line: HTMLElement,
  analysis: CueAnalysis,
  options: ReadingTextOptions,
): boolean {
  const { ownerDocument: document } = line;
  const { blocks } = analysis;
  const marks = options.colloquial ? hitsByBlock(analysis) : undefined;
  line.dataset.furigana = options.furigana ? 'on' : 'off';
  line.dataset.kanji = options.kanji ? 'on' : 'off';

  const words = blocks.map((block, index) =>
    wordElement(document, block, index, options, marks?.get(index)),
  );
  const segments = options.structure?.segments ?? [];
  // Null here means that the structure was missing, empty or did not fit the blocks.
  const owners = segments.length > 0 ? segmentOfEachBlock(blocks, segments) : null;
  const content = owners
    ? segments.map((segment, index) =>
        segmentElement(
          document,
          segment,
          words.filter((_, block) => owners[block] === index),
        ),
      )
    : wrapUnits(document, blocks, words);

  // The box and a structure exclude each other.
  const hasBox = options.sense && !owners;
  if (hasBox) line.dataset.sense = '';
  else {
    // The element may have had a box before; its old layout would point to elements no longer in
    // the line.
    delete line.dataset.sense;
    highlightLayoutByLine.delete(line);
  }
  line.replaceChildren(...(hasBox ? [addHighlightBox(line, words, analysis)] : []), ...content);
  // The new words are unlit, so the same index must count as a change next time.
  activeWordByLine.delete(line);
  return owners !== null;
}
