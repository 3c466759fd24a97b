import type { SpeechSegment, TimedWord } from '../../lines';

/** What the program tells of one segment; times in seconds from its start. */
export interface SegmentResult {
  readonly tokens: readonly string[];
  readonly timestamps: readonly number[];
  /** Some models don't tell it. */
  readonly durations?: readonly number[];
}

/** A recognised piece of text, in milliseconds of the recording. */
export interface TimedPiece {
  readonly text: string;
  readonly start: number;
  readonly end: number;
}

/** Where only starts are told, a character sounds no longer than this: else there were no pauses. */
export const CHARACTER_MS = 120;

export function segmentPieces(
  { tokens, timestamps, durations }: SegmentResult,
  [from, to]: SpeechSegment,
  characterMs = CHARACTER_MS,
): TimedPiece[] {
  const starts = tokens.map((_, index) =>
    Math.min(to, from + Math.round((timestamps[index] ?? 0) * 1000)),
  );
  return tokens.map((text, index) => {
    const start = starts[index] ?? from;
    const duration = durations?.[index] ?? 0;
    const end =
      duration > 0
        ? start + Math.round(duration * 1000)
        : Math.min(starts[index + 1] ?? to, start + characterMs);
    return { text, start, end: Math.min(to, Math.max(start, end)) };
  });
}

const BYTE = /^<0x([0-9A-F]{2})>$/i;

/** Characters that a model doesn't know come byte by byte. */
function withWholeCharacters(pieces: readonly TimedPiece[]): TimedPiece[] {
  const whole: TimedPiece[] = [];
  let decoder = new TextDecoder();
  let start: number | undefined;
  for (const piece of pieces) {
    const byte = BYTE.exec(piece.text)?.[1];
    if (!byte) {
      whole.push(piece);
      decoder = new TextDecoder();
      start = undefined;
      continue;
    }
    start ??= piece.start;
    const text = decoder.decode(Uint8Array.of(Number.parseInt(byte, 16)), { stream: true });
    if (text === '') continue;
    if (text !== '\uFFFD') whole.push({ text, start, end: piece.end });
    start = undefined;
  }
  return whole;
}

const UNSPACED = ['ja', 'zh', 'yue'];
const MARKER = /^<\|.*\|>$/;
const WORD_START = /^[\s▁]+/u;
const ONLY_MARKS = /^[\p{P}\p{S}]+$/u;
/** They belong to what follows: ¿ ¡ ( « $ # */
const OPENING_MARKS = /^[\p{Ps}\p{Pi}\p{Sc}¿¡#]+$/u;
const SPACE_AFTER = /[,.!?;:…。、，！？；：]$/u;
/** Up to the character behind the mark: 2,000 3.5 10:30 U.S */
const INSIDE_WORD = /(?:\d[.,:]\d|(?:^|\.)[A-Za-z]\.[A-Za-z])$/;
const LATIN_LETTER = /^[A-Za-z]$/;
const ENDS_LATIN = /[A-Za-z]$/;

interface GrowingWord extends TimedWord {
  text: string;
  end: number;
}

/** Joins pieces into words; in a language without spaces each character is one. */
export function piecesToWords(pieces: readonly TimedPiece[], language: string): TimedWord[] {
  const isSpaced = !UNSPACED.includes(language);
  const words: GrowingWord[] = [];
  /** A space stood before what comes next. */
  let isAfterSpace = false;

  const begin = (piece: TimedPiece, space: boolean) =>
    words.push({ ...piece, ...(space && words.length > 0 && { space }) });
  const extend = (word: GrowingWord, { text, end }: TimedPiece) => {
    word.text += text;
    word.end = Math.max(word.end, end);
  };

  const whole = withWholeCharacters(pieces);
  for (const [index, piece] of whole.entries()) {
    if (MARKER.test(piece.text)) continue;
    const text = piece.text.replace(WORD_START, '');
    const startsWord = isAfterSpace || text !== piece.text;
    const last = words.at(-1);
    if (text === '') {
      isAfterSpace = true;
      continue;
    }
    const opensWord = isSpaced && startsWord && OPENING_MARKS.test(text);
    if (ONLY_MARKS.test(text) && !opensWord) {
      if (!last) continue;
      extend(last, { ...piece, text });
      const next = whole[index + 1]?.text.charAt(0) ?? '';
      isAfterSpace = isSpaced && SPACE_AFTER.test(text) && !INSIDE_WORD.test(`${last.text}${next}`);
      continue;
    }
    if (isSpaced) {
      if (!last || startsWord) begin({ ...piece, text }, true);
      else extend(last, { ...piece, text });
    } else {
      for (const [at, character] of charactersOf({ ...piece, text }).entries()) {
        const isLatin = LATIN_LETTER.test(character.text);
        const isBoundary = at === 0 && startsWord;
        const before = words.at(-1);
        if (isLatin && !isBoundary && before && ENDS_LATIN.test(before.text)) {
          extend(before, character);
        } else begin(character, isLatin && isBoundary);
      }
    }
    isAfterSpace = false;
  }
  return words;
}

function charactersOf({ text, start, end }: TimedPiece): TimedPiece[] {
  const characters = [...text];
  const share = (end - start) / characters.length;
  return characters.map((character, index) => ({
    text: character,
    start: Math.round(start + share * index),
    end: Math.round(start + share * (index + 1)),
  }));
}
