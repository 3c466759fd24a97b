import { Readability } from '@mozilla/readability';
import { endsSentence, htmlToText, imageLine, tidyText, webImage } from '../../../src/reader/text';
import { type PageDocument, type PageElement, parsePage } from './parsePage';
import { SHORTEST_ARTICLE } from './shortestArticle';
import { SMALLEST_IMAGE_PX } from './smallestImage';
import { isLongText } from './wholeArticle';

export interface Article {
  readonly title: string;
  /** One paragraph a line; pictures are mark lines. */
  readonly text: string;
}

const foldBlanks = (text: string | null | undefined) => (text ?? '').replace(/\s+/g, ' ').trim();

/** A page with one heading says there what it is called; its title often adds the site's name. */
function headingOf(document: PageDocument): string {
  const [heading, other] = document.querySelectorAll('h1');
  return heading && !other ? foldBlanks(heading.textContent) : '';
}

const isSmall = (image: PageElement) =>
  ['width', 'height'].some((side) => {
    const pixels = Number(image.getAttribute(side) ?? '');
    return pixels > 0 && pixels < SMALLEST_IMAGE_PX;
  });

interface Picture {
  /** Null where it isn't worth keeping. */
  readonly address: string | null;
  readonly alt: string;
}

/** Takes the pictures out of an article, and writes the number of each in its place. */
function takePictures(content: PageElement, page: string): Picture[] {
  return [...content.querySelectorAll('img')].map((image, number) => {
    const written = ['data-src', 'data-original', 'src']
      .map((name) => image.getAttribute(name))
      .find((address) => address);
    const place = image.ownerDocument.createElement('span');
    place.textContent = `\uE000${number}\uE001`;
    image.replaceWith(place);
    const address = isSmall(image) ? null : webImage(written, page);
    return { address, alt: image.getAttribute('alt') ?? '' };
  });
}

/** A picture has a line of its own, but between the words of a sentence its text is read with them. */
function placePictures(line: string, pictures: readonly Picture[]): string[] {
  const [first = '', ...pieces] = line.split(/\uE000(\d+)\uE001/);
  const lines: string[] = [];
  let text = first;
  for (let at = 0; at < pieces.length; at += 2) {
    const picture = pictures[Number(pieces[at])];
    const isInSentence =
      text.trim() !== '' &&
      !endsSentence(text) &&
      pieces.slice(at + 1).some((piece, next) => next % 2 === 0 && piece.trim() !== '');
    if (isInSentence) text += picture?.alt ?? '';
    else if (picture?.address) {
      lines.push(text, imageLine(picture.address, picture.alt));
      text = '';
    }
    text += pieces[at + 1] ?? '';
  }
  return [...lines, text];
}

/** Reads a page once; where it finds less than `leastChars`, also in what seems to be no text. */
function readArticle(html: string, address: string, leastChars: number): Article | null {
  const document = parsePage(html, address);
  if (!document) return null;
  const heading = headingOf(document);
  const article = new Readability<PageElement>(document as unknown as Document, {
    serializer: (content) => content as unknown as PageElement,
    charThreshold: leastChars,
  }).parse();
  if (!article?.content) return null;
  const pictures = takePictures(article.content, address);
  const lines = htmlToText(article.content.innerHTML).split('\n');
  const text = tidyText(lines.flatMap((line) => placePictures(line, pictures)).join('\n'));
  return { title: heading || foldBlanks(article.title), text };
}

/** The article of a page without what stands around it; null when there is none. */
export function extractArticle(html: string, address: string): Article | null {
  const article = readArticle(html, address, 1);
  if (!article || isLongText(article.text)) return article;
  // A thorough search takes the author's name for the first sentence, so short news do without.
  const other = readArticle(html, address, SHORTEST_ARTICLE);
  return other && isLongText(other.text) ? other : article;
}

/** How sites tell search engines that an article is for members. */
const FOR_MEMBERS = /"isAccessibleForFree"\s*:\s*"?false/i;
/** Here every page of a site can have a form to sign in. */
const AROUND = 'header, nav, aside, footer, dialog, [role=dialog], [hidden], [aria-hidden=true]';

export function asksToSignIn(html: string, address: string): boolean {
  if (FOR_MEMBERS.test(html)) return true;
  const fields = parsePage(html, address)?.querySelectorAll('input[type=password]') ?? [];
  return [...fields].some((field) => !field.closest(AROUND));
}
