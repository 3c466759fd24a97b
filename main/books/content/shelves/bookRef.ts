import { isRecord, isWholeWithin } from '../../../../src/outsideData/checks';
import type { BookRef } from '../../../../src/reader/records';
import { SITES } from './libraryAddresses';

/** The beginning of a hash of the book's file: it also names a file here, so nothing else passes. */
export const isLocalBookId = (value: unknown): value is string =>
  typeof value === 'string' && /^[\da-f]{16}$/.test(value);

const AOZORA_PAGE = new RegExp(
  `^${SITES.aozora.replaceAll('.', '\\.')}/cards/\\d+/(?:card\\d+|files/[\\w.]+)\\.html$`,
);

export function readBookRef(value: unknown): BookRef | null {
  if (!isRecord(value)) return null;
  const { local, gutenberg, aozora } = value;
  if (isLocalBookId(local)) return { local };
  if (isWholeWithin(gutenberg, 1, Number.MAX_SAFE_INTEGER)) return { gutenberg };
  if (typeof aozora === 'string' && AOZORA_PAGE.test(aozora)) return { aozora };
  return null;
}
