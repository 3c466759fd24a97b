// What a book's file holds that isn't read: notes, page numbers, menus, and readings above characters,
// since the reader has its own.
import type { BookChapter } from '../../../src/reader/records';

/** Elements that go with all that is in them, by the kind of document. */
export const LEFT_OUT = {
  /** Web pages, of which most books are made. */
  html: new Set(['rt', 'rp', 'script', 'style', 'nav', 'svg', 'title', 'template']),
  odt: new Set([
    'text:note',
    'office:annotation',
    'text:tracked-changes',
    'text:table-of-content',
    'text:ruby-text',
  ]),
  /** The first is what older programs show in place of the element before it, the last was moved. */
  docx: new Set(['mc:Fallback', 'w:rt', 'w:moveFrom']),
} as const;

/** Page numbers and note numbers of the printed book stand in the middle of sentences. */
export const LEFT_OUT_TYPE = /(?:^|[\s-])(?:pagebreak|noteref|toc|landmarks|page-list)(?:\s|$)/;

/** How older files call them. */
export const PAGE_NUMBER = /(?:^|\s)page-?(?:num(?:ber)?|no)(?:\s|$)/i;

/** A note's number or star, at the end of a word or a sentence. Elsewhere it may be a page or a chapter. */
export const LINKED_NOTE = /^\s*(?:[[(（〔【]?(?:注?\d{1,3}|[*†‡¶#])[\])）〕】]?|[①-⑳])\s*$/;

export const NOTE_PLACE = /[\p{L}\p{Pe}\p{Pf}.,;:!?…'"。，、；：！？]/u;

/** The number of a note sticks to the word before it. The note itself begins with its own. */
const TYPED_NOTE = /(?<=[\p{L}\p{Pe}\p{Pf}.,;:!?'"_])\[(?:\d{1,3}|[A-Z*†])(?:\]|$)(?!\p{L})/gu;

const withoutMarks = (text: string) => text.replace(TYPED_NOTE, '');

/** Other clients tell headings and short chapters with these marks, so they go last. */
export const withoutNoteMarks = (chapters: readonly BookChapter[]): BookChapter[] =>
  chapters.map(({ title, paras }) => ({
    title: withoutMarks(title),
    paras: paras.map(withoutMarks),
  }));
