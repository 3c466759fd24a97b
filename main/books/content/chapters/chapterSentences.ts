import { toSentences } from '../../../../src/reader/text';
import { joinDangling } from './joinLines';

/** A chapter as it is read: one sentence a line. */
export const chapterSentences = (paras: readonly string[]): readonly string[] =>
  joinDangling(toSentences(paras.join('\n')));
