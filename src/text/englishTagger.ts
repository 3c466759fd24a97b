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

/** The tagger takes “ for a part of the word, and "said…nothing" for one. */
const withPlainMarks = (text: string) =>
  text
    .replace(/[“”„]/g, '"')
    .replace(/[‘’]/g, "'")
    .replace(/…|\.{2,}(?=\p{L})/gu, (mark) => ' '.repeat(mark.length));

export function readSentences(text: string): readonly Sentence[] {
  const plain = withPlainMarks(text);
  let read = '';
  const sentences = tagger(plain).document.map((terms) =>
    terms.map(({ pre, text: word, post, tags = NO_TAGS }) => {
      const start = read.length + pre.length;
      read += pre + word + post;
      return { start, end: start + word.length, tags };
    }),
  );
  if (read !== plain) throw new Error('The tagger changed the text');
  return sentences;
}
