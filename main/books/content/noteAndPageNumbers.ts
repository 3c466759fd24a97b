import type { BookChapter } from '../../../src/reader/records';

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
