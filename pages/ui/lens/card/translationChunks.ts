/*
 * Packs neighbouring sentences into chunks of at most `most` characters, in order. With a limit of
 * 10, sentences of 4, 5 and 3 characters give chunks of 9 and 3.
 */
import { truncate } from '../../../../src/text/truncate';

const SENTENCES = /[^。！？!?]*[。！？!?]+|[^。！？!?]+$/g;
const MOST_CHARACTERS = 380;

/** Whole sentences, as many at once as the translator takes. */
export function translationChunks(text: string, most = MOST_CHARACTERS): readonly string[] {
  const chunks: string[] = [];
  for (const [sentence] of text.matchAll(SENTENCES)) {
    const last = chunks.at(-1);
    if (last !== undefined && last.length + sentence.length <= most) {
      chunks[chunks.length - 1] = last + sentence;
      continue;
    }
    // A sentence longer than the limit is cut into pieces. `truncate` must return a non-empty
    // beginning of `rest`, or the loop would not advance.
    let rest = sentence;
    while (rest) {
      const piece = truncate(rest, most);
      chunks.push(piece);
      rest = rest.slice(piece.length);
    }
  }
  return chunks;
}
