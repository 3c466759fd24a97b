/** One display word of a line: a verb with its auxiliaries, a noun with its する. */
export interface Word {
  readonly surface: string;
  /** Hiragana. */
  readonly reading: string;
  /** Base form of the first token; of a joined name or compound, its whole surface. */
  readonly lemma: string;
  readonly pos: string;
  readonly posDetail: string;
  /** UTF-16 offsets in the line; `end` is exclusive. */
  readonly start: number;
  readonly end: number;
  /** The word's tokens in the line's token list; `tokenEnd` is exclusive. */
  readonly tokenStart: number;
  readonly tokenEnd: number;
}

/** One display block of a line, with the text shown above and below it. */
export interface RubyBlock {
  readonly kind: 'punct' | 'kanji' | 'kana' | 'katakana' | 'katakana-en' | 'word';
  /** The main row: the reading of kanji, else the surface. */
  readonly top: string;
  /** The kanji under their reading, or the English under a katakana word. */
  readonly bottom: string | null;
  readonly start: number;
  readonly end: number;
  /** Index of the block's word in the line; a number with its counter names the counter. */
  readonly word: number;
}

/** What the block stands for in the line. Joined, the texts give the line. */
export const blockText = ({ kind, top, bottom }: RubyBlock): string =>
  kind === 'katakana-en' ? top : (bottom ?? top);
