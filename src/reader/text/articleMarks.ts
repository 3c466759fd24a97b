// Stored articles hold one sentence a line. Lines that begin with a sign of their own mark where a
// picture or a paragraph stands.
import type { ArticleImage } from '../records';
import { keepLines } from './leftOutOfArticles';

const MARK = '\uE000';
const IMAGE = `${MARK}img `;
const PARAGRAPH = `${MARK}p`;
/** The first line of articles whose pictures were kept. Older ones are extracted again. */
export const IMAGES_KEPT = `${MARK}v2`;

export const isMark = (line: string): boolean => line.startsWith(MARK);
export const isImageLine = (line: string): boolean => line.startsWith(IMAGE);

export const imageLine = (address: string, caption = ''): string =>
  `${IMAGE}${address.replace(/\s/g, '%20')} ${caption.replace(/\s+/g, ' ').trim()}`.trimEnd();

/** What an image line says. */
export function parts(line: string): { readonly src: string; readonly alt: string } {
  const text = line.slice(IMAGE.length);
  const end = text.indexOf(' ');
  return end < 0
    ? { src: text, alt: '' }
    : { src: text.slice(0, end), alt: text.slice(end).trim() };
}

/** A picture's address as its page writes it, made whole; null for anything but the web. */
export function webImage(address: string | null | undefined, page: string): string | null {
  const url = address?.trim() ? URL.parse(address.trim(), page) : null;
  return url?.protocol === 'http:' || url?.protocol === 'https:' ? url.href : null;
}

/** Drops junk lines and repeated pictures; what stays keeps its place. */
export function tidyWithImages(lines: readonly string[], title = ''): string[] {
  const keep = keepLines(
    lines.filter((line) => !isMark(line)),
    title,
  );
  const seen = new Set<string>();
  let sentence = 0;
  return lines.filter((line) => {
    if (!isMark(line)) return keep[sentence++];
    if (!isImageLine(line)) return line === PARAGRAPH;
    const { src } = parts(line);
    const isNew = !seen.has(src);
    seen.add(src);
    return isNew;
  });
}

/** A stored article as the reader shows it. */
export function splitArticle(text: string): {
  readonly lines: readonly string[];
  readonly images: readonly ArticleImage[];
} {
  const lines: string[] = [];
  const images: ArticleImage[] = [];
  for (const line of text.split('\n')) {
    if (isImageLine(line)) {
      const { src, alt } = parts(line);
      if (src) images.push({ at: lines.length, src, alt });
    } else if (line !== '' && !isMark(line)) lines.push(line);
  }
  return { lines, images };
}
