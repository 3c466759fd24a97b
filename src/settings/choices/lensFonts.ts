// The 澄汐体 reading style: kana large above, kanji small below.

export interface CvFont {
  /** A CSS font family list. */
  readonly stack: string;
  readonly kanaWeight: number;
  readonly kanjiWeight: number;
}

export const CV_FONTS = {
  mincho: {
    stack: '"Hiragino Mincho ProN", "Yu Mincho", "YuMincho", "Noto Serif JP", serif',
    kanaWeight: 600,
    kanjiWeight: 400,
  },
  gothic: {
    stack: '"Hiragino Sans", "Hiragino Kaku Gothic ProN", "Yu Gothic UI", "Meiryo", sans-serif',
    kanaWeight: 500,
    kanjiWeight: 500,
  },
} as const satisfies Record<string, CvFont>;

export type CvFontName = keyof typeof CV_FONTS;
