import { pauseAfter, silentPlaces } from './pauses';
import { isCjk, type SpeechBody } from './recognisedText';
import type { SpeechSegment } from './speechSegments';
import {
  LONGEST_LINE,
  LONGEST_SPACED_LINE,
  type SplitMarks,
  type Stretch,
  splitLong,
} from './splitLongLines';
import { type SegmentWords, wordBoundaries } from './wordBoundaries';

/** A pause that ends a line, also without a full stop, where a recogniser tells of pauses. */
export const PAUSE_ENDS_LINE_MS = 600;
/** The same for recognisers that leave wide gaps within words. */
export const LONG_PAUSE_ENDS_LINE_MS = 800;

export interface LineEndOptions {
  /** A pause this long ends a line, also without a full stop. */
  readonly pauseMs?: number;
  /** Most characters in a line, white space and marks not counted. */
  readonly maxChars?: number;
}

/** A line ends with its sentence, and where the options or its length want it. */
export function linesOf(
  { characters, cuts, commas, breaks }: SpeechBody,
  speech: readonly SpeechSegment[],
  segment: SegmentWords,
  { pauseMs, maxChars }: LineEndOptions,
): Stretch[] {
  if (characters.length === 0) return [];
  const cjk = characters.filter(({ text }) => isCjk(text)).length;
  const silences = silentPlaces(characters, speech);
  const words = wordBoundaries(characters, segment);
  const marks: SplitMarks = {
    max: maxChars ?? (cjk * 2 > characters.length ? LONGEST_LINE : LONGEST_SPACED_LINE),
    commas: commas.union(breaks),
    silences,
    words,
    pauseAfter: (place) => pauseAfter(characters, place),
  };
  const isLongPause = (place: number) =>
    pauseMs !== undefined && marks.pauseAfter(place) >= pauseMs;
  const stops = cuts
    .union(breaks.intersection(silences))
    .union(new Set([...words].filter(isLongPause)))
    .add(characters.length - 1);

  const stretches: Stretch[] = [];
  let first = 0;
  for (const stop of [...stops].sort((a, b) => a - b)) {
    stretches.push(...splitLong([first, stop], marks));
    first = stop + 1;
  }
  return stretches;
}
