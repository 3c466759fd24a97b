export const bookFileReasons = [
  'format',
  'pdf',
  'drm',
  'empty',
  'broken',
  'large',
  'read',
] as const;

/** Why a file cannot be taken as a book. */
export type BookFileReason = (typeof bookFileReasons)[number];

export class BookFileFailure extends Error {
  override readonly name = 'BookFileFailure';

  constructor(readonly reason: BookFileReason) {
    super(reason);
  }
}
