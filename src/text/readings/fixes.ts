import type { FindCandidates, Token } from '../token';

/** Looks at a line's tokens and answers the very same list when it finds nothing to change. */
export type Fix = (tokens: readonly Token[], findCandidates: FindCandidates) => readonly Token[];

interface ReadingFix {
  readonly id: string;
  /** For whoever maintains the list; never shown. */
  readonly name: string;
  readonly fix: Fix;
}

export const READING_FIXES: readonly ReadingFix[] = [];

export const applyReadingFixes: Fix = (tokens, findCandidates) =>
  READING_FIXES.reduce((fixed, { fix }) => fix(fixed, findCandidates), tokens);
