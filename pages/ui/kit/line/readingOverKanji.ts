import type { RubyBlock } from '../../../../src/text/words';

export interface LineInLists {
  readonly upper: string;
  /** The written form or the English under its reading; null where one row is enough. */
  readonly lower: string | null;
  /** A rule stands under the upper row. */
  readonly isRuled: boolean;
}

/** What stands over and under each other of a word, after what the learner wants to see. */
export function rowsOfBlock(
  { kind, top, bottom }: Pick<RubyBlock, 'kind' | 'top' | 'bottom'>,
  { furigana, kanji }: { readonly furigana: boolean; readonly kanji: boolean },
): LineInLists {
  const hasTwo = kanji && bottom !== null && (kind === 'katakana-en' || furigana);
  if (hasTwo) return { upper: top, lower: bottom, isRuled: true };
  return { upper: kanji ? (bottom ?? top) : top, lower: null, isRuled: !kanji && bottom !== null };
}
