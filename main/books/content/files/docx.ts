/*
 * Turns the main document of a zip container into book text in one pass over its markup. Each
 * opened paragraph goes on a stack, text is added to the innermost one, and closing it takes it
 * off and hands it to the book. Its style decides whether it becomes a heading, a plain paragraph
 * or nothing. Title, author and language come from a second entry, which may be missing.
 */
import { decodeDocument } from '../../../../src/textEncoding';
import { HEADING_MAX } from '../chapters/headings';
import { readFields, readMarkup } from '../markup';
import { LEFT_OUT } from '../whatIsLeftOut';
import type { BookContent } from './bookContent';
import { createBookText, LINE_BREAK } from './bookText';
import { readZip, readZipEntry } from './zip';

/** Named in the language of the program that wrote the document, often without its accents. */
const HEADING_STYLE =
  /^(?:heading|标题|見出し|title|titre|t[ií]?tulo|titolo|[üu]?berschrift|kop\d|rubrik|\d$)/i;
/** The table of contents repeats every heading. */
const CONTENTS_STYLE = /^(?:toc|目录|目次|(?:tm|verzeichnis|tdc|sommario|inhopg)\d)/i;

/** The entry's fields; a document can do without it. */
export function readOptionalFields<Name extends string>(
  bytes: Uint8Array,
  entry: string,
  names: readonly Name[],
): Partial<Readonly<Record<Name, string>>> {
  // A damaged zip entry or unreadable markup costs only these fields, not the whole book.
  try {
    const found = readZip(bytes, (name) => name === entry).get(entry);
    return found ? readFields(decodeDocument(found), names) : {};
  } catch {
    return {};
  }
}

export function readDocx(bytes: Uint8Array): BookContent {
  const xml = decodeDocument(readZipEntry(bytes, (name) => name === 'word/document.xml'));
  const book = createBookText();
  /** Text boxes hold paragraphs inside a paragraph. */
  const paragraphs: { text: string; style: string }[] = [];
  // True only inside w:t, so that white space between other tags doesn't get into the paragraph.
  let isText = false;

  readMarkup(
    xml,
    {
      open(name, attributes) {
        const paragraph = paragraphs.at(-1);
        if (LEFT_OUT.docx.has(name)) return false;
        // A paragraph in a text box closes before the one around it, so its text comes first in
        // the book.
        if (name === 'w:p') paragraphs.push({ text: '', style: '' });
        else if (name === 'w:t') isText = true;
        else if (!paragraph) return true;
        else if (name === 'w:pStyle') paragraph.style ||= attributes['w:val'] ?? '';
        else if (name === 'w:br' || name === 'w:cr') paragraph.text += LINE_BREAK;
        else if (name === 'w:tab' || name === 'w:tc') paragraph.text += ' ';
        else if (name === 'w:noBreakHyphen') paragraph.text += '-';
        return true;
      },
      close(name) {
        if (name === 'w:t') isText = false;
        if (name !== 'w:p') return;
        // Taken off the stack before the style is tested: a paragraph left there would collect the
        // text that follows.
        const { text = '', style = '' } = paragraphs.pop() ?? {};
        if (CONTENTS_STYLE.test(style)) return;
        // A heading style on more than 100 characters is taken for styled body text and stays a
        // paragraph.
        const isHeading = HEADING_STYLE.test(style) && text.trim().length <= HEADING_MAX;
        book.add(text, isHeading ? 'heading' : 'paragraph');
      },
      text(text) {
        const paragraph = paragraphs.at(-1);
        if (isText && paragraph) paragraph.text += text;
      },
    },
    { isXml: true },
  );
  const core = readOptionalFields(bytes, 'docProps/core.xml', ['title', 'creator', 'language']);
  return { title: core.title, author: core.creator, language: core.language, text: book.whole() };
}
