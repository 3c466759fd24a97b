/** What a format's reader finds. Empty texts stand for what the file doesn't say. */
export interface BookContent {
  readonly title?: string;
  readonly author?: string;
  readonly language?: string;
  /** Paragraphs between blank lines, headings with their mark. */
  readonly text: string;
}
