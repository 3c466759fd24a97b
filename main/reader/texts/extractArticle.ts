import { Readability } from '@mozilla/readability';
import { htmlToText, imageLine, isImageLine, webImage } from '../../../src/reader/text';
import { type PageDocument, type PageElement, parsePage } from './page';

export interface Article {
  readonly title: string;
  /** One paragraph a line; pictures are mark lines. */
  readonly text: string;
}

/** Pages with less, without blanks, have no article. */
const MIN_CHARS = 200;
/** Smaller pictures are icons, avatars and emoji. */
const MIN_IMAGE_PX = 100;

const foldBlanks = (text: string | null | undefined) => (text ?? '').replace(/\s+/g, ' ').trim();

/** A page with one heading says there what it is called; its title often adds the site's name. */
function headingOf(document: PageDocument): string {
  const [heading, other] = document.querySelectorAll('h1');
  return heading && !other ? foldBlanks(heading.textContent) : '';
}

const isSmall = (image: PageElement) =>
  ['width', 'height'].some((side) => {
    const pixels = Number(image.getAttribute(side) ?? '');
    return pixels > 0 && pixels < MIN_IMAGE_PX;
  });

/** Writes a mark in the place of each picture worth keeping. */
function keepImages(content: PageElement, page: string): void {
  for (const image of [...content.querySelectorAll('img')]) {
    const written = ['data-src', 'data-original', 'src']
      .map((name) => image.getAttribute(name))
      .find((address) => address);
    const address = isSmall(image) ? null : webImage(written, page);
    if (address) {
      const mark = image.ownerDocument.createElement('p');
      mark.textContent = imageLine(address, image.getAttribute('alt') ?? '');
      image.replaceWith(mark);
    } else image.remove();
  }
}

/** The article of a page without what stands around it; null when there is none. */
export function extractArticle(html: string, address: string): Article | null {
  const document = parsePage(html, address);
  if (!document) return null;
  const heading = headingOf(document);
  const article = new Readability<PageElement>(document as unknown as Document, {
    serializer: (content) => content as unknown as PageElement,
  }).parse();
  if (!article?.content) return null;
  keepImages(article.content, address);
  const lines = htmlToText(article.content.innerHTML).split('\n');
  const chars = lines
    .filter((line) => !isImageLine(line))
    .join('')
    .replace(/\s/g, '');
  if (chars.length < MIN_CHARS) return null;
  return { title: heading || foldBlanks(article.title), text: lines.join('\n') };
}
