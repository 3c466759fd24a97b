import type { BookChapter } from '../../records';
import { withoutUnseen } from '../../text';
import { dropFigures } from './dropFigures';
import { findHeadings, HEADING_MARK, isBareNumber, isPartName } from './headings';
import { joinLines, withoutEmphasisMarks } from './joinLines';

/** Below it, a "chapter" is a line of the table of contents or a title page. */
const CHAPTER_MIN_CHARS = 400;
const PART_PARAS = 60;

interface OpenChapter {
  title: string;
  /** The heading as it stands in the book; none above what comes before the first one. */
  readonly heading: string | null;
  paras: string[];
}

export const charsOf = (paras: readonly string[]): number =>
  paras.reduce((sum, { length }) => sum + length, 0);

/** One character of these scripts says as much as three letters. */
const DENSE = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/gu;

function isSmall(paras: readonly string[]): boolean {
  const chars = charsOf(paras);
  if (chars >= CHAPTER_MIN_CHARS) return false;
  return chars + 2 * (paras.join('').match(DENSE)?.length ?? 0) < CHAPTER_MIN_CHARS;
}

const paragraphOf = (text: string) => withoutEmphasisMarks(joinLines(text));

const SENTENCE = /^.{40,}[.!?…]["”’»)]*$|^.{12,}[。！？…][」』）]*$/su;

function splitAtHeadings(paragraphs: readonly string[], bookTitle: string): OpenChapter[] {
  let last: OpenChapter = { title: bookTitle, heading: null, paras: [] };
  const chapters = [last];
  const headings = findHeadings(paragraphs);
  let part = '';

  for (const [at, paragraph] of paragraphs.entries()) {
    const heading = headings[at];
    if (heading == null) {
      last.paras.push(paragraphOf(paragraph));
      continue;
    }
    const isCounted = isBareNumber(heading);
    const opensPart = isCounted && last.heading !== null && isPartName(last.heading);
    if (opensPart) part = last.title;
    const next: OpenChapter = {
      title: isCounted && part ? `${part} · ${heading}` : heading,
      heading,
      paras: [],
    };
    // What comes before the first chapter may be dropped: a short first chapter is no part of it.
    const isFirst = chapters.at(-2)?.heading === null;
    const isText = isFirst && last.paras.some((paragraph) => SENTENCE.test(paragraph));
    if (last.heading !== null && isSmall(last.paras) && !isText) {
      chapters.pop();
      // A part's motto goes before its first chapter.
      if (opensPart) next.paras = last.paras;
      else if (last.paras.length > 0) chapters.at(-1)?.paras.push(last.heading, ...last.paras);
    }
    chapters.push(next);
    last = next;
  }
  return chapters;
}

/**
 * Cuts a book's text, paragraphs between blank lines, into its chapters. A book without any is cut
 * into parts of a size that can be read at one go.
 */
export function toChapters(text: string, bookTitle: string): BookChapter[] {
  const paragraphs = dropFigures(withoutUnseen(text).replaceAll('\u00a0', ' '))
    .split(/\n\s*\n/)
    .map((paragraph) => paragraph.trim())
    .filter((paragraph) => /[\p{L}\p{N}]/u.test(paragraph));
  const all = splitAtHeadings(paragraphs, bookTitle);
  const kept = all.filter(
    ({ heading, paras }) =>
      paras.length > 0 && (heading !== null || all.length === 1 || !isSmall(paras)),
  );
  if (kept.length > 1) return kept.map(({ title, paras }) => ({ title, paras }));

  // Without chapters, headings are lines like others.
  const paras =
    all.length === 1 && kept[0]
      ? kept[0].paras
      : paragraphs
          .filter((paragraph) => paragraph !== HEADING_MARK + bookTitle)
          .map((paragraph) => paragraphOf(paragraph.replace(HEADING_MARK, '')));
  if (paras.length === 0) return [];
  if (paras.length <= PART_PARAS * 1.5) return [{ title: bookTitle, paras }];
  return Array.from({ length: Math.ceil(paras.length / PART_PARAS) }, (_, at) => ({
    title: '',
    paras: paras.slice(at * PART_PARAS, (at + 1) * PART_PARAS),
  }));
}
