import { baseName } from '../../../../src/reader/bookFormats';

const LONGEST_NAME = 300;

/** Converters write "Unknown" where they know nothing. */
export const nameIn = (value = ''): string =>
  /^unknown$/i.test(value) ? '' : value.slice(0, LONGEST_NAME);

/** What an imported book is called: what a library wrote on it, what it says itself, or its file. */
export const bookTitle = (known: {
  readonly library: string | undefined;
  readonly own: string | undefined;
  readonly file: string;
}): string => nameIn(known.library) || nameIn(known.own) || baseName(known.file);
