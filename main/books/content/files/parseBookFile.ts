/*
 * Turns the name and bytes of a book file into a titled book in chapters. The name picks the
 * format, and the format picks a reader from one table; a page or text may first have to come out
 * of a container. Each reader hands back a text with whatever it found about the book. One shared
 * ending then reads the library's header, strips it, takes out readings and cuts chapters.
 */
import { formatOf } from '../../../../src/reader/bookFormats';
import type { BookFormat, ParsedBook } from '../../../../src/reader/records';
import { decodeDocument } from '../../../../src/textEncoding';
import { BookFileFailure } from '../bookFileFailure';
import { cutIntoChapters } from '../chapters/cutIntoChapters';
import { aozoraPageHead, aozoraText, withoutReadings } from '../libraries/aozora';
import { gutenbergHead, stripGutenberg } from '../libraries/gutenberg';
import { withoutNoteMarks } from '../whatIsLeftOut';
import type { BookContent } from './bookContent';
import { bookTitle, nameIn } from './bookTitle';
import { readDocx, readOptionalFields } from './docx';
import { readEpub } from './epub';
import { readFb2 } from './fb2';
import { htmlToBookText } from './html';
import { readMarkdown } from './markdown';
import { parseMobi } from './mobi';
import { readOdt } from './odt';
import { readPlainText } from './plainText';
import { readRtf } from './rtf';
import { isZip, readZipEntry } from './zip';

function readHtml(html: string): BookContent {
  const [, , language] = html.match(/<html\b[^<>]*?\blang\s*=\s*(["'])(.*?)\1/is) ?? [];
  // Only a page with the Japanese library's main text block has such a head; other pages go on to
  // their title tag.
  const page = aozoraPageHead(html);
  if (page) return { ...page, language, text: aozoraText(html) };
  const title = htmlToBookText(html.match(/<title\b[^<>]*>([^<]*)/i)?.[1] ?? '');
  return { title: title.replace(/\s+/g, ' '), language, text: htmlToBookText(html) };
}

function readMobi(bytes: Uint8Array): BookContent {
  const { text, language, ...about } = parseMobi(bytes);
  const isMarkup = /<(?:p|div|br|h\d|html|body)\b/i.test(text);
  const plain = isMarkup ? { text: htmlToBookText(text) } : readPlainText(text);
  // What the container says goes over a title or author found in the plain text, so the order of
  // the spreads matters.
  return { ...plain, ...about, ...(language && { language }) };
}

/** One character for each byte. */
function asBytes(bytes: Uint8Array): string {
  const parts: string[] = [];
  for (let at = 0; at < bytes.length; at += 8192) {
    // Each byte becomes an argument of the call, and engines limit those; a whole book at once
    // could throw a RangeError.
    parts.push(String.fromCharCode(...bytes.subarray(at, at + 8192)));
  }
  return parts.join('');
}

const READERS: Readonly<Record<BookFormat, (bytes: Uint8Array) => BookContent>> = {
  epub: readEpub,
  mobi: readMobi,
  fb2: readFb2,
  docx: readDocx,
  odt: readOdt,
  // RTF names its code pages inside, font by font, and counts binary data in bytes, so it must
  // arrive undecoded.
  rtf: (bytes) => readRtf(asBytes(bytes)),
  html: (bytes) => readHtml(decodeDocument(bytes)),
  md: (bytes) => readMarkdown(decodeDocument(bytes, null)),
  txt: (bytes) => readPlainText(decodeDocument(bytes, null)),
};

/** Some pages and texts come in a container, whatever their name says. */
const PACKED: Partial<Readonly<Record<BookFormat, RegExp>>> = {
  txt: /\.txt$/i,
  html: /\.x?html?$/i,
};

function readPacked(format: BookFormat, isWanted: RegExp, bytes: Uint8Array): BookContent {
  // The first entry with a fitting name is the book; any further ones are ignored.
  const book = READERS[format](readZipEntry(bytes, (entry) => isWanted.test(entry)));
  const about = readOptionalFields(bytes, 'metadata.opf', ['title', 'creator', 'language']);
  return {
    title: about.title || book.title,
    author: about.creator || book.author,
    language: about.language || book.language,
    text: book.text,
  };
}

/**
 * Reads a book file of any known format. A file that cannot be used is refused with a
 * `BookFileFailure`.
 */
export function parseBookFile(name: string, bytes: Uint8Array): ParsedBook {
  const format = formatOf(name);
  if (!format) throw new BookFileFailure(/\.pdf$/i.test(name) ? 'pdf' : 'format');
  const packed = PACKED[format];
  const book = packed && isZip(bytes) ? readPacked(format, packed, bytes) : READERS[format](bytes);

  // The header must be read here, since the text that goes into the chapters has lost it.
  const library = gutenbergHead(book.text);
  const title = bookTitle({ library: library?.title, own: book.title, file: name });
  const chapters = cutIntoChapters(withoutReadings(stripGutenberg(book.text)), title);
  if (chapters.length === 0) throw new BookFileFailure('empty');
  // Note marks go only after cutting, and only from texts with the library's header; elsewhere
  // brackets may belong to the text.
  return {
    title,
    author: nameIn(book.author) || nameIn(library?.author),
    language: book.language || null,
    format,
    chapters: library ? withoutNoteMarks(chapters) : chapters,
  };
}
