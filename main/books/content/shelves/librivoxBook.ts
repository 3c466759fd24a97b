/*
 * Reads the recording catalogue's answer about one book into its description, page and playable
 * chapters. Sections without a web address to listen to are dropped before the rest are sorted and
 * converted.
 */
import { isRecord } from '../../../../src/outsideData/checks';
import type { AudioChapter } from '../../../../src/reader/records';

export interface LibrivoxBook {
  /** HTML, as the catalogue has it. */
  readonly about: string;
  readonly chapters: readonly AudioChapter[];
  readonly page: string | null;
}

const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';

function chapterOf(section: Readonly<Record<string, unknown>>): AudioChapter {
  const readers = Array.isArray(section.readers) ? section.readers : [];
  // A section without a title is called by its number. A playtime of "0", or one that is no
  // number, becomes null.
  return {
    title: textOf(section.title) || textOf(section.section_number),
    audioUrl: textOf(section.listen_url).replace(/^http:/i, 'https:'),
    secs: Number(section.playtime) || null,
    reader: isRecord(readers[0]) ? textOf(readers[0].display_name) : '',
  };
}

/** One recorded book; null when the catalogue has none. */
export function parseLibrivoxBook(json: string): LibrivoxBook | null {
  const answer: unknown = JSON.parse(json);
  // An error answer has no `books` list, so `book` is undefined and the result null. Text that
  // isn't JSON throws instead.
  const [book] = isRecord(answer) && Array.isArray(answer.books) ? answer.books : [];
  if (!isRecord(book)) return null;
  const chapters = (Array.isArray(book.sections) ? book.sections : [])
    .filter(isRecord)
    .filter(({ listen_url }) => /^https?:\/\//i.test(textOf(listen_url)))
    .sort((a, b) => Number(a.section_number) - Number(b.section_number))
    .map(chapterOf);
  return {
    about: textOf(book.description),
    chapters,
    page: textOf(book.url_librivox) || null,
  };
}
