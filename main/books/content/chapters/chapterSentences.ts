import { toSentences } from '../../../../src/reader/text';
import { joinDangling } from './joinWrappedLines';

/** A chapter as it is read: one sentence a line. */
export const chapterSentences = (paras: readonly string[]): readonly string[] =>
  joinDangling(toSentences(paras.join('\n')));
