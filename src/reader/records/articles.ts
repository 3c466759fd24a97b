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
  /** The site does not allow its page to be fetched, is out of order, or has the page no more. */
  readonly why?: 'blocked' | 'unreachable' | 'gone' | undefined;
  /** Its language, as it seems, where its source doesn't name one. */
  readonly lang?: string;
}
