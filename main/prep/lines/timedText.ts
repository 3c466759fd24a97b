/** A piece of text as UTF-8, which may end in the middle of a character. Times in milliseconds. */
export interface TimedToken {
  readonly bytes: Uint8Array;
  readonly start: number;
  readonly end: number;
}

/** One code point. */
export interface TimedCharacter {
  readonly text: string;
  readonly start: number;
  readonly end: number;
}

const REPLACEMENT = '\uFFFD';

/** The characters of all tokens, sharing out the time of each token. */
export function charactersOf(tokens: readonly TimedToken[]): TimedCharacter[] {
  const decoder = new TextDecoder('utf-8', { ignoreBOM: true });
  const characters: TimedCharacter[] = [];
  // Where a character begins whose last bytes are still to come.
  let pending: number | undefined;
  for (const { bytes, start, end } of tokens) {
    const texts = [...decoder.decode(bytes, { stream: true })].filter(
      (text) => text !== REPLACEMENT,
    );
    if (texts.length === 0) {
      pending ??= start;
      continue;
    }
    const share = (end - start) / texts.length;
    texts.forEach((text, index) => {
      const from = index === 0 ? (pending ?? start) : start + share * index;
      characters.push({ text, start: from, end: start + share * (index + 1) });
    });
    pending = undefined;
  }
  return characters;
}
