// Which files can be read as books.
import type { BookFormat } from './records';

/** By the ending of the file's name. */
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

/** What the button names that brings books of one's own, and all that it says beside the pointer. */
export const FORMATS_NAMED = 'EPUB · MOBI · AZW3 · FB2 · DOCX · TXT …';
export const ALL_FORMATS_NAMED =
  'EPUB、MOBI、AZW、AZW3、PRC、PDB、FB2、DOCX、ODT、RTF、TXT、HTML、Markdown';

/** What the import dialog offers. A zip container must hold an FB2 book. */
export const BOOK_EXTENSIONS: readonly string[] = [
  ...['epub', 'mobi', 'azw3', 'azw', 'prc', 'pdb', 'fb2', 'fbz', 'zip', 'docx', 'odt', 'rtf'],
  ...['txt', 'txtz', 'html', 'htm', 'xhtml', 'htmlz', 'md', 'markdown'],
];

export function formatOf(fileName: string): BookFormat | null {
  if (/\.fb2\.zip$/i.test(fileName)) return 'fb2';
  const extension = fileName.match(/\.([a-z\d]+)$/i)?.[1]?.toLowerCase() ?? '';
  return (Object.hasOwn(FORMATS, extension) && FORMATS[extension]) || null;
}

/** The file's name without folders and extension. */
export function baseName(fileName: string): string {
  const name = fileName.replace(/^.*[/\\]/s, '');
  return name.replace(/(?:\.fb2)?\.[a-z\d]+$/i, '').trim() || fileName;
}
