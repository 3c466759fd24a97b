import type { RubyBlock } from '../../../../src/text/words';
import type { SentenceDisplay } from '../../stores/study';

export interface WordRows {
  readonly upper: string;
  /** The written form or the English under its reading; null where one row is enough. */
  readonly lower: string | null;
  /** A rule stands under the upper row. */
  readonly isRuled: boolean;
}

/** How a word is written, after what the learner wants to see. */
export function rowsOfBlock(
  { kind, top, bottom }: Pick<RubyBlock, 'kind' | 'top' | 'bottom'>,
  { furigana, kanji }: Pick<SentenceDisplay, 'furigana' | 'kanji'>,
): WordRows {
  const hasTwo = kanji && bottom !== null && (kind === 'katakana-en' || furigana);
  if (hasTwo) return { upper: top, lower: bottom, isRuled: true };
  return { upper: kanji ? (bottom ?? top) : top, lower: null, isRuled: !kanji && bottom !== null };
}

/** Where the reading hides the expression, all of the word is marked. */
export function splitAtMark(text: string, expression: string) {
  const at = expression ? text.lastIndexOf(expression) : -1;
  if (at < 0) return { before: '', marked: text, after: '' };
  const end = at + expression.length;
  return { before: text.slice(0, at), marked: text.slice(at, end), after: text.slice(end) };
}
