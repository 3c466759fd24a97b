// The tagger is large: this file is loaded when the first English line needs it.
import tagger from 'compromise/two';

export type Tags = ReadonlySet<string>;
export const NO_TAGS: Tags = new Set();

/** A tagged word with its place in the text. */
export interface Term {
  readonly start: number;
  readonly end: number;
  readonly tags: Tags;
}
export type Sentence = readonly Term[];

export function readSentences(text: string): readonly Sentence[] {
  let read = '';
  const sentences = tagger(text).document.map((terms) =>
    terms.map(({ pre, text: word, post, tags = NO_TAGS }) => {
      const start = read.length + pre.length;
      read += pre + word + post;
      return { start, end: start + word.length, tags };
    }),
  );
  if (read !== text) throw new Error('The tagger changed the text');
  return sentences;
}
