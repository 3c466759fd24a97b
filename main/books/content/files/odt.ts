/*
 * Collects the paragraphs and headings of an OpenDocument text while its markup is read from start
 * to end. Opened paragraphs wait on a stack, text goes to the innermost one, and closing it hands
 * it to the book.
 */
import { decodeDocument } from '../../../../src/textEncoding';
import { readMarkup } from '../markup';
import { LEFT_OUT } from '../whatIsLeftOut';
import type { BookContent } from './bookContent';
import { createBookText, LINE_BREAK } from './bookText';
import { readOptionalFields } from './docx';
import { readZipEntry } from './zip';

export function readOdt(bytes: Uint8Array): BookContent {
  const xml = decodeDocument(readZipEntry(bytes, (name) => name === 'content.xml'));
  const book = createBookText();
  /** Frames hold paragraphs inside a paragraph. */
  const paragraphs: string[] = [];
  const write = (text: string) => {
    // Text outside a paragraph is dropped, such as the blanks between tags.
    if (paragraphs.length > 0) paragraphs.push((paragraphs.pop() ?? '') + text);
  };

  readMarkup(
    xml,
    {
      open(name) {
        if (LEFT_OUT.odt.has(name)) return false;
        if (name === 'text:p' || name === 'text:h') paragraphs.push('');
        else if (name === 'text:s' || name === 'text:tab') write(' ');
        else if (name === 'text:line-break') write(LINE_BREAK);
        return true;
      },
      close(name) {
        // A paragraph in a frame closes first, so it enters the book before the one around it.
        if (name === 'text:p') book.add(paragraphs.pop() ?? '');
        else if (name === 'text:h') book.add(paragraphs.pop() ?? '', 'heading');
      },
      text: write,
    },
    { isXml: true },
  );
  const meta = readOptionalFields(bytes, 'meta.xml', [
    'title',
    'creator',
    'initial-creator',
    'language',
  ]);
  return {
    title: meta.title,
    author: meta.creator || meta['initial-creator'],
    language: meta.language,
    text: book.whole(),
  };
}
