import { parseHTML } from 'linkedom';

/** The little that we use of a page's elements: the host has no browser's types. */
export interface PageElement {
  readonly ownerDocument: PageDocument;
  readonly innerHTML: string;
  textContent: string | null;
  getAttribute(name: string): string | null;
  querySelectorAll(selector: string): Iterable<PageElement>;
  replaceWith(element: PageElement): void;
  remove(): void;
}

export interface PageDocument {
  readonly documentElement: PageElement | null;
  createElement(name: string): PageElement;
  querySelector(selector: string): PageElement | null;
  querySelectorAll(selector: string): Iterable<PageElement>;
}

/** A page with its address, so that what it refers to can be found; null for an empty one. */
export function parsePage(html: string, address: string): PageDocument | null {
  const { document } = parseHTML(html) as unknown as { readonly document: PageDocument };
  if (!document.documentElement) return null;
  const base = document.querySelector('base')?.getAttribute('href') ?? '';
  Object.defineProperties(document, {
    baseURI: { value: URL.parse(base, address)?.href ?? address },
    documentURI: { value: address },
  });
  return document;
}
