import type { LineAnnotations } from '../../../src/text/annotation';

export interface Quotes {
  /** By item key. Null for the moment until they are known: cards with them are built differently. */
  readonly quotes: Readonly<Record<string, string>> | null;
  readonly book: LineAnnotations | null;
}

/** For the next list of the same episodes. */
export interface LastQuotes {
  current: (Quotes & { readonly episodes: string }) | null;
}
