export interface ArticleImage {
  /** The picture stands before this line. */
  readonly at: number;
  readonly src: string;
  readonly alt: string;
}

export interface ArticleReply {
  /** One sentence a line. */
  readonly text: string;
  readonly images: readonly ArticleImage[];
  /** False for a mere summary. */
  readonly full: boolean;
  /**
   * The site does not allow its page to be fetched, is out of order, has the page no more, or asks
   * its readers to sign in. Absent where nobody knows.
   */
  readonly why?: 'blocked' | 'unreachable' | 'gone' | 'members';
  /** The site may allow it in some minutes. */
  readonly isForNow?: boolean;
  /** Its language, as it seems, where its source doesn't name one. */
  readonly lang?: string;
}
