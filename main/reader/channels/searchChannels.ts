import { reader as channels } from '../../../src/bridge/channels/reader';
import { isText, isTextList, isWholeWithin } from '../../../src/outsideData/checks';
import type { Answer } from '../../bridge/hostChannels';
import type { Library } from '../../readerStore';

const LAST_CURSOR = 99_999_999;

const isCursor = (value: unknown): value is number => isWholeWithin(value, 0, LAST_CURSOR);

export function answerSearch(answer: Answer, library: Library): void {
  answer(channels.search, [isText], library.search);
  answer(channels.searchTitles, [isText], library.searchTitles);
  answer(channels.searchBodyPage, [isText, isCursor], library.searchBodyPage);
  answer(channels.quotes, [isTextList], library.quotes);
  answer(channels.transcriptLines, [isText], library.lines);
  answer(channels.lineSample, [], library.lineSample);
}
