/*
 * Words the buttons that begin, continue or prepare an item, or lead to all items of a source.
 * Listening and watching go by the time left, reading by whether the item was begun. Each function
 * only turns the data it is given into a label and changes nothing.
 */
import type { ItemPreparation, ReaderItem, SourceKind } from '../../../src/reader/records';
import { isBegun, minutesLeft, readLinesLabel, remainingSeconds } from './howFarHeardOrRead';
import { isDownloadStep, prepNeedsStart } from './howFarPrepared';

type Reached = Pick<ReaderItem, 'positionSec' | 'durationSec' | 'finishedAt'>;

export function listenButtonLabel(item: Reached): string {
  // Null, not 0, picks the label for starting; with 0 seconds left it still says to go on.
  const left = remainingSeconds(item);
  return left === null ? '开始听' : `接着听 · ${minutesLeft(left)}`;
}

export function watchButtonLabel(item: Reached): string {
  const left = remainingSeconds(item);
  return left === null ? '开始看' : `接着看 · ${minutesLeft(left)}`;
}

export const readButtonLabel = (item: Reached): string =>
  isBegun(item) ? `接着读 · ${readLinesLabel(item)}` : '开始读';

/** How a preparation that stopped goes on. */
export function prepActionLabel(item: ItemPreparation): string {
  if (item.prepError === 'stopped') {
    return item.prepStep === 'download' && !isDownloadStep(item) ? '接着下载' : '接着转写';
  }
  return prepNeedsStart(item) ? '转写' : '重试';
}

/** Leads to all items of a source. The count is left out while it is unknown. */
export function showAllLabel(kind: SourceKind, count?: number): string {
  if (kind === 'youtube') return '全部视频';
  const isSite = kind === 'site';
  // A count of 0 is treated like an unknown one and gives the label without a number.
  if (count) return isSite ? `全部 ${count} 篇` : `全部 ${count} 集`;
  return isSite ? '全部文章' : '全部单集';
}
