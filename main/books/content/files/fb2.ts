/*
 * Reads the first body of an FB2 file, bare or zipped, into paragraphs and headings. Text gathers
 * in one buffer, which is emptied into the book wherever a paragraph or title begins or ends;
 * stretches without text are left out there. Title, author and language are read separately from
 * the description.
 */
import { decodeDocument } from '../../../../src/textEncoding';
import { localName, readFields, readMarkup } from '../markup';
import type { BookContent } from './bookContent';
import { createBookText } from './bookText';
import { isZip, readZipEntry } from './zip';

const PARAGRAPHS = new Set(['p', 'v', 'subtitle', 'text-author', 'tr']);

export function readFb2(bytes: Uint8Array): BookContent {
  const file = isZip(bytes) ? readZipEntry(bytes, (name) => /\.fb2$/i.test(name)) : bytes;
  const xml = decodeDocument(file);
  const book = createBookText();
  let bodies = 0;
  // Depth of open titles. While it is above 0, paragraphs only add a blank, so a title of "Part I"
  // and "The Quay" becomes the single heading "Part I The Quay".
  let titles = 0;
  let open = '';

  function end(kind?: 'heading') {
    book.add(open, kind);
    open = '';
  }

  readMarkup(
    xml,
    {
      open(tag, attributes) {
        const name = localName(tag);
        if (name === 'body') bodies++;
        // Notes and the like stand in bodies of their own.
        if (name === 'binary' || name === 'description' || bodies > 1) return false;
        if (name === 'a' && attributes.type === 'note') return false;
        if (name === 'title') {
          // Text before the title must leave the buffer first, or it would become part of the
          // heading.
          end();
          titles++;
        } else if (PARAGRAPHS.has(name) && titles === 0) end();
        else if (PARAGRAPHS.has(name) || name === 'td' || name === 'th') open += ' ';
        return true;
      },
      close(tag) {
        const name = localName(tag);
        if (name === 'title') {
          titles--;
          if (titles === 0) end('heading');
        } else if (PARAGRAPHS.has(name) && titles === 0) end();
      },
      text(text) {
        if (bodies === 1) open += text;
      },
    },
    { isXml: true },
  );
  // Another description, of the printed book, follows.
  const [, info = ''] = xml.split('title-info', 2);
  // The split keeps what lies between the first two mentions of title-info, normally its opening
  // and closing tag.
  const about = readFields(info, ['book-title', 'first-name', 'middle-name', 'last-name', 'lang']);
  return {
    title: about['book-title'],
    author: [about['first-name'], about['middle-name'], about['last-name']]
      .filter((name) => name !== '')
      .join(' '),
    language: about.lang,
    text: book.whole(),
  };
}
