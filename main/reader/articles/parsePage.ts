import { Parser } from 'htmlparser2';
import { parseHTML } from 'linkedom';

/** The little that we use of a page's elements: the host has no browser's types. */
export interface PageElement {
  readonly ownerDocument: PageDocument;
  readonly innerHTML: string;
  textContent: string | null;
  getAttribute(name: string): string | null;
  querySelectorAll(selector: string): Iterable<PageElement>;
  closest(selector: string): PageElement | null;
  replaceWith(element: PageElement): void;
  remove(): void;
}

export interface PageDocument {
  readonly documentElement: PageElement | null;
  createElement(name: string): PageElement;
  querySelector(selector: string): PageElement | null;
  querySelectorAll(selector: string): Iterable<PageElement>;
}

const FRAME = /<!doctype[^<>]*>|<\/?(?:html|head|body)\b[^<>]*>/gi;

function titleIn(html: string): string {
  const start = html.search(/<title\b/i);
  // Only this one is followed to its end: a page may have thousands without any.
  return (start >= 0 && html.slice(start).match(/^<title\b[^<>]*>.*?<\/title>/is)?.[0]) || '';
}

/** Pages may leave out the tags around their parts, and small ones do. The parser wants them. */
function withFrame(html: string): string {
  if (/<html[\s>]/i.test(html) && /<body[\s>]/i.test(html)) return html;
  const title = titleIn(html);
  const body = html.replace(title, '').replace(FRAME, '');
  return `<!doctype html><html><head>${title}</head><body>${body}</body></html>`;
}

/** Deeper than any article. The search for one takes time for each level, at every element. */
const DEEPEST = 1000;
const PART = 65_536;

function isTooDeep(html: string): boolean {
  let depth = 0;
  let deepest = 0;
  const parser = new Parser({
    onopentag() {
      depth++;
      deepest = Math.max(deepest, depth);
    },
    onclosetag: () => void depth--,
  });
  for (let at = 0; at < html.length && deepest <= DEEPEST; at += PART) {
    parser.write(html.slice(at, at + PART));
  }
  return deepest > DEEPEST;
}

/** A page with its address, so that what it refers to can be found; null when there is nothing to read. */
export function parsePage(html: string, address: string): PageDocument | null {
  if (isTooDeep(html)) return null;
  const { document } = parseHTML(withFrame(html)) as unknown as { readonly document: PageDocument };
  if (!document.documentElement) return null;
  const base = document.querySelector('base')?.getAttribute('href') ?? '';
  Object.defineProperties(document, {
    baseURI: { value: URL.parse(base, address)?.href ?? address },
    documentURI: { value: address },
  });
  return document;
}
