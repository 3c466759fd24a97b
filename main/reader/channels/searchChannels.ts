/*
 * Connects searching, quotes and transcript lines straight to the store's jobs, adding no more
 * than a check of the arguments. The jobs are handed over bare, so they have to work without
 * `this`.
 */
import { reader as channels } from '../../../src/bridge/channels/reader';
import { isText, isTextList, isWholeWithin } from '../../../src/outsideData/checks';
import type { Answer } from '../../bridge/hostChannels';
import type { StoreJobs } from '../../readerStore';

const LAST_CURSOR = 99_999_999;

const isCursor = (value: unknown): value is number => isWholeWithin(value, 0, LAST_CURSOR);

export function answerSearch(answer: Answer, store: StoreJobs): void {
  answer(channels.search, [isText], store.search);
  answer(channels.searchTitles, [isText], store.searchTitles);
  answer(channels.searchBodyPage, [isText, isCursor], store.searchBodyPage);
  answer(channels.quotes, [isTextList], store.quotes);
  answer(channels.transcriptLines, [isText], store.lines);
  answer(channels.lineSample, [], store.lineSample);
}
