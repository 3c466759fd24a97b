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

const FRAME = /<!doctype[^>]*>|<\/?(?:html|head|body)\b[^>]*>/gi;
const TITLE = /<title\b[^>]*>.*?<\/title>/is;

/** Pages may leave out the tags around their parts, and small ones do. The parser wants them. */
function withFrame(html: string): string {
  if (/<html[\s>]/i.test(html) && /<body[\s>]/i.test(html)) return html;
  const title = html.match(TITLE)?.[0] ?? '';
  const body = html.replace(TITLE, '').replace(FRAME, '');
  return `<!doctype html><html><head>${title}</head><body>${body}</body></html>`;
}

/** A page with its address, so that what it refers to can be found; null for an empty one. */
export function parsePage(html: string, address: string): PageDocument | null {
  const { document } = parseHTML(withFrame(html)) as unknown as { readonly document: PageDocument };
  if (!document.documentElement) return null;
  const base = document.querySelector('base')?.getAttribute('href') ?? '';
  Object.defineProperties(document, {
    baseURI: { value: URL.parse(base, address)?.href ?? address },
    documentURI: { value: address },
  });
  return document;
}
