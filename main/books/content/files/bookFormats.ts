/*
 * Picks a book's format by its file name alone, without a look at the bytes, and derives a
 * fallback title from the same name.
 */
import type { BookFormat } from '../../../../src/reader/records';

const FORMATS: Readonly<Record<string, BookFormat>> = {
  epub: 'epub',
  mobi: 'mobi',
  azw: 'mobi',
  azw3: 'mobi',
  prc: 'mobi',
  pdb: 'mobi',
  fb2: 'fb2',
  fbz: 'fb2',
  docx: 'docx',
  odt: 'odt',
  rtf: 'rtf',
  txt: 'txt',
  txtz: 'txt',
  html: 'html',
  htm: 'html',
  xhtml: 'html',
  htmlz: 'html',
  md: 'md',
  markdown: 'md',
};

/** What the import dialog offers. A zip container must hold an FB2 book. */
export const BOOK_EXTENSIONS: readonly string[] = [
  ...['epub', 'mobi', 'azw3', 'azw', 'prc', 'pdb', 'fb2', 'fbz', 'zip', 'docx', 'odt', 'rtf'],
  ...['txt', 'txtz', 'html', 'htm', 'xhtml', 'htmlz', 'md', 'markdown'],
];

export function formatOf(fileName: string): BookFormat | null {
  // Must come before the table, which has no entry for a bare "zip".
  if (/\.fb2\.zip$/i.test(fileName)) return 'fb2';
  const extension = fileName.match(/\.([a-z\d]+)$/i)?.[1]?.toLowerCase() ?? '';
  // Without hasOwn, an extension such as "constructor" would find a member of Object.prototype.
  return (Object.hasOwn(FORMATS, extension) && FORMATS[extension]) || null;
}

/** The file's name without folders and extension. */
export function baseName(fileName: string): string {
  const name = fileName.replace(/^.*[/\\]/s, '');
  // "a.fb2.zip" becomes "a"; a name that is nothing but an extension is kept whole.
  return name.replace(/(?:\.fb2)?\.[a-z\d]+$/i, '').trim() || fileName;
}
