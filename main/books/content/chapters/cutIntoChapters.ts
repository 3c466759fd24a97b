import type { BookChapter } from '../../../../src/reader/records';
import { withoutUnseen } from '../../../../src/text/characters';
import { BookFileFailure } from '../bookFileFailure';
import { dropFigures } from './dropFigures';
import { HEADING_MARK, headingOf, isBareNumber, isPartName } from './headings';
import { joinLines, withoutEmphasisMarks, withSingleBlanks } from './joinWrappedLines';

/** Below it, a "chapter" is a line of the table of contents or a title page. */
const CHAPTER_MIN_CHARS = 400;

/** Books without chapters are read in parts. */
const PARAGRAPHS_OF_A_PART = 60;

/** Whole books are shorter than such a paragraph: only a damaged or hostile file has one. */
const LONGEST_PARAGRAPH = 1_000_000;

interface OpenChapter {
  readonly title: string;
  /** The heading as it stands in the book; none above what comes before the first one. */
  readonly heading: string | null;
  paras: string[];
  /** As the book writes them, with those of chapters that were too short for themselves. */
  chars: number;
}

export const charsOf = (paras: readonly string[]): number =>
  paras.reduce((sum, { length }) => sum + length, 0);

const paragraphOf = (text: string) => withSingleBlanks(withoutEmphasisMarks(joinLines(text)));

const SENTENCE = /^.{40,}[.!?…]["”’»)]*$|^.{12,}[。！？…][」』）]*$/su;

interface SplitText {
  readonly front: OpenChapter;
  readonly chapters: readonly OpenChapter[];
  /** Text of first chapters that were too short, which went to the front. */
  readonly early: readonly string[];
}

/**
 * Other clients know a place by its chapter's number: which chapters there are must not change, only
 * what they are called and where the text of others goes.
 */
function splitAtHeadings(paragraphs: readonly string[], bookTitle: string): SplitText {
  const front: OpenChapter = { title: bookTitle, heading: null, paras: [], chars: 0 };
  const chapters: OpenChapter[] = [];
  const early: string[] = [];
  let part = '';

  for (const paragraph of paragraphs) {
    const last = chapters.at(-1);
    const heading = headingOf(paragraph);
    if (heading === null) {
      const text = withoutEmphasisMarks(joinLines(paragraph));
      const open = last ?? front;
      open.paras.push(withSingleBlanks(text));
      open.chars += text.length;
      continue;
    }
    const isCounted = isBareNumber(heading);
    let motto: string[] = [];
    if (last?.heading && last.chars < CHAPTER_MIN_CHARS) {
      chapters.pop();
      const before = chapters.at(-1) ?? front;
      before.chars += last.chars;
      if (isCounted && isPartName(last.heading)) {
        part = last.title;
        motto = last.paras;
      } else if (last.paras.length > 0) {
        const text = [last.heading, ...last.paras];
        before.paras.push(...text);
        if (before === front && last.paras.some((each) => SENTENCE.test(each))) early.push(...text);
      }
    }
    const title = isCounted && part ? `${part} · ${heading}` : heading;
    chapters.push({ title, heading, paras: motto, chars: 0 });
  }
  return { front, chapters, early };
}

/**
 * Cuts a book's text, paragraphs between blank lines, into its chapters. A book without any is cut
 * into parts of a size that can be read at one go.
 */
export function cutIntoChapters(text: string, bookTitle: string): BookChapter[] {
  const paragraphs = dropFigures(withoutUnseen(text).replaceAll('\u00a0', ' '))
    .split(/\n\s*\n/)
    .map((paragraph) => paragraph.trim())
    .filter((paragraph) => /[\p{L}\p{N}]/u.test(paragraph));
  if (paragraphs.some(({ length }) => length > LONGEST_PARAGRAPH)) {
    throw new BookFileFailure('broken');
  }
  const { front, chapters, early } = splitAtHeadings(paragraphs, bookTitle);
  const kept = chapters.filter(({ paras }) => paras.length > 0);
  if (chapters.length === 0 || front.chars >= CHAPTER_MIN_CHARS) kept.unshift(front);
  else kept[0]?.paras.unshift(...early);
  if (kept.length > 1) return kept.map(({ title, paras }) => ({ title, paras }));

  // Without chapters, headings are lines like others.
  const lines = paragraphs
    .filter((paragraph) => paragraph !== HEADING_MARK + bookTitle)
    .map((paragraph) => paragraphOf(paragraph.replace(HEADING_MARK, '')));
  if (lines.length === 0) return [];
  const own = (kept[0] ?? front).paras;
  const paras = own.length > lines.length / 2 ? own : lines;
  if (paras.length <= PARAGRAPHS_OF_A_PART * 1.5) return [{ title: bookTitle, paras: lines }];
  return Array.from({ length: Math.ceil(paras.length / PARAGRAPHS_OF_A_PART) }, (_, at) => ({
    title: '',
    paras: paras.slice(at * PARAGRAPHS_OF_A_PART, (at + 1) * PARAGRAPHS_OF_A_PART),
  }));
}
