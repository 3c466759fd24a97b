import type { BookChapter } from '../../../../src/reader/records';
import { cutIntoChapters } from '../chapters/cutIntoChapters';
import { withoutNoteMarks } from '../whatIsLeftOut';
import { aozoraText } from './aozora';
import { stripGutenberg } from './gutenberg';

export type Library = 'gutenberg' | 'aozora';

/** The chapters of a text as its library sends it; none where something else came. */
export function readLibraryText(
  library: Library,
  text: string,
  title: string,
): readonly BookChapter[] {
  if (library === 'aozora') return cutIntoChapters(aozoraText(text), title);
  // Who asks too often gets a page that wants to know whether it is read by people.
  const isPage = /^\s*<(?:!doctype|html)\b/i.test(text);
  return isPage ? [] : withoutNoteMarks(cutIntoChapters(stripGutenberg(text), title));
}
