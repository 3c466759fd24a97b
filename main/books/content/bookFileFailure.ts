import type { BookFileReason } from '../../../src/reader/records';

/** A file cannot be taken as a book. */
export class BookFileFailure extends Error {
  override readonly name = 'BookFileFailure';

  constructor(readonly reason: BookFileReason) {
    super(reason);
  }
}
