export interface SpeechChunk {
  readonly text: string;
  /** Where it begins in the whole text. */
  readonly offset: number;
}

const SENTENCES = /[^。！？!?\n]*[。！？!?\n]|[^。！？!?\n]+$/g;
const SOFT_BREAK = /[、，,\s]/;
const HIGH_SURROGATE = /[\ud800-\udbff]/;

function cutBefore(text: string, limit: number): number {
  for (let cut = limit; cut > 0; cut--) {
    if (SOFT_BREAK.test(text.charAt(cut - 1))) return cut;
  }
  // Not in the middle of a character.
  return limit > 1 && HIGH_SURROGATE.test(text.charAt(limit - 1)) ? limit - 1 : limit;
}

/** Cuts a text into pieces that a voice reads to their end, between sentences where it can. */
export function splitForSpeech(text: string, limit = 200): readonly SpeechChunk[] {
  const pieces: SpeechChunk[] = [];
  for (const { 0: sentence, index } of text.matchAll(SENTENCES)) {
    let rest: SpeechChunk = { text: sentence, offset: index };
    while (rest.text.length > limit) {
      const cut = cutBefore(rest.text, limit);
      pieces.push({ text: rest.text.slice(0, cut), offset: rest.offset });
      rest = { text: rest.text.slice(cut), offset: rest.offset + cut };
    }
    pieces.push(rest);
  }

  const chunks: SpeechChunk[] = [];
  for (const piece of pieces) {
    const last = chunks.at(-1);
    if (last && last.text.length + piece.text.length <= limit) {
      chunks[chunks.length - 1] = { text: last.text + piece.text, offset: last.offset };
    } else chunks.push(piece);
  }
  return chunks
    .map((chunk) => {
      const begin = chunk.text.length - chunk.text.trimStart().length;
      return { text: chunk.text.trim(), offset: chunk.offset + begin };
    })
    .filter((chunk) => chunk.text !== '');
}
