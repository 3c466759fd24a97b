/*
 * Renders converted lines as rows of a container and returns a `CardText` that works on those
 * rows. Words are counted through the whole text, while each row counts from 0, so `firstWord`
 * translates between the two. That number, the weights and the order of the rows must stay in
 * step.
 */
import { markSavedWords } from '../../stores/saved';
import { analysisOf, type CvLine, sentencesOf, textOfBlocks } from '../convertedLine';
import { highlightReadingWord, renderReadingText } from '../textWithKana';

interface Row {
  readonly el: HTMLElement;
  readonly line: CvLine;
  readonly analysis: ReturnType<typeof analysisOf>;
  /** Of its first word, among all of the text. */
  readonly firstWord: number;
}

export interface WordInText {
  readonly word: CvLine['words'][number];
  readonly line: CvLine;
  readonly el: HTMLElement;
}

/** The lines of a card, each word of which can be clicked, lit and marked. */
export interface CardText {
  readonly rows: readonly { readonly el: HTMLElement; readonly text: string }[];
  /** How long each word takes to say. */
  readonly weights: readonly number[];
  /** Lights a word by its place among all; -1 for none. Answers its element. */
  light(word: number): HTMLElement | undefined;
  markSaved(lemmas: ReadonlySet<string>): void;
  /**
   * Takes the composed path of an event, from the innermost target outwards.
   */
  find(path: readonly EventTarget[]): WordInText | undefined;
}

export function renderCardText(
  container: HTMLElement,
  lines: readonly CvLine[],
  { bySentence }: { readonly bySentence: boolean },
): CardText {
  const rows: Row[] = [];
  const weights: number[] = [];
  for (const line of bySentence ? lines.flatMap(toSentences) : lines) {
    const el = container.ownerDocument.createElement('div');
    el.className = 'row';
    el.lang = 'ja';
    el.dataset.line = String(rows.length);
    const analysis = analysisOf(line);
    // A line without blocks leaves its element empty, which the `.row:empty` style turns into a
    // gap.
    if (line.blocks.length > 0) {
      const rendering = { furigana: true, kanji: true, colloquial: false, sense: false };
      renderReadingText(el, analysis, rendering);
    }
    // Must come before the row's own weights are added: rows of 3 and 2 words get 0 and 3.
    rows.push({ el, line, analysis, firstWord: weights.length });
    weights.push(...analysis.weights);
  }
  container.replaceChildren(...rows.map(({ el }) => el));

  return {
    rows: rows.flatMap(({ el, line }) =>
      line.blocks.length > 0 ? [{ el, text: textOfBlocks(line) }] : [],
    ),
    weights,
    light(word) {
      // With rows that begin at 0 and 3, word 4 falls to the second and is lit there as 1. A row
      // without weights shares its number with the next one, and the later of them wins. For -1 no
      // row fits, so all go dark.
      const lit = rows.findLast(({ firstWord }) => firstWord <= word);
      for (const row of rows) {
        highlightReadingWord(row.el, row === lit ? word - row.firstWord : -1);
      }
      return lit?.el.querySelector<HTMLElement>('.w.on') ?? undefined;
    },
    markSaved(lemmas) {
      const containers = rows.map(({ el }) => el);
      markSavedWords(
        containers,
        rows.map(({ analysis }) => analysis),
        lemmas,
      );
    },
    find(path) {
      const isWord = (target: EventTarget): target is HTMLElement =>
        (target as Partial<HTMLElement>).dataset?.block !== undefined;
      const el = path.find(isWord);
      const row = rows.find((each) => path.includes(each.el));
      // Without a block in the path the index is NaN, which finds nothing.
      const block = row?.line.blocks[Number(el?.dataset.block)];
      const word = block && row?.line.words[block.word];
      // Punctuation has a place among the words, but is not answered as one.
      return el && row && word && block.kind !== 'punct' ? { word, line: row.line, el } : undefined;
    },
  };
}

/** A line without words stays as the gap that it is. */
const toSentences = (line: CvLine) => (line.blocks.length > 0 ? sentencesOf(line) : [line]);
