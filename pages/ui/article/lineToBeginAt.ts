// At which line an article or a chapter opens: the one that was asked for, or else where the learner stopped.

import { findSavedSentence } from '../../../src/core/findSavedLine';
import type { StoredItem } from '../../../src/reader/records';
import type { Spot } from '../frame';
import { isBegun } from '../items';
import type { ShelfEntry } from '../stores/begunBooks';
import { timeLines } from './aloud/timedLines';

/** Only lines that were saved have a time too. */
export const isSavedLine = ({ ms }: Spot): boolean => ms !== undefined;

/** The line of a spot; undefined where it names none. */
export function lineOfSpot(
  lines: readonly string[],
  { line = -1, ms, text }: Spot,
): number | undefined {
  if (ms === undefined) return line < 0 ? undefined : line;
  const cues = timeLines(lines);
  const found = findSavedSentence(cues, { index: line, begin: ms, text });
  if (found >= 0) return found;
  if (line >= 0) return line;
  const next = cues.findIndex(({ begin }) => begin >= ms);
  return next < 0 ? lines.length - 1 : next;
}

/** -1 where a summary doesn't hold the line: it may be one of the whole text. */
export function lineOfSummary(lines: readonly string[], { line, ms, text }: Spot): number {
  if (ms === undefined) return line === undefined ? 0 : -1;
  return findSavedSentence(timeLines(lines), { index: line ?? -1, begin: ms, text });
}

/** Who has finished an article begins it anew. */
export const lineLeftIn = (article: Pick<StoredItem, 'positionSec' | 'finishedAt'>): number =>
  isBegun(article) ? Math.round(article.positionSec) - 1 : 0;

/** Of a book, only the chapter that was read last is gone on with. */
export const lineLeftInChapter = (
  book: Pick<ShelfEntry, 'chapter' | 'line'>,
  chapter: number,
): number => (book.chapter === chapter ? book.line : 0);
