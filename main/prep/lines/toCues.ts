import type { Cue } from '../../../src/core/cue';
import { LINES_APPEAR_EARLY_MS } from './linesAppearEarly';
import { pauseAfter, silentPlaces } from './pauses';
import { snapLines } from './snapLines';
import { writesSpaces } from './spacing';
import { type BodyCharacter, bodyOf, isCjk, type SpeechBody } from './speechBody';
import type { SpeechSegment } from './speechSegments';
import {
  LONGEST_LINE,
  LONGEST_SPACED_LINE,
  type SplitMarks,
  type Stretch,
  splitLong,
} from './splitLongLines';
import { charactersOf, type TimedToken } from './timedText';
import { type SegmentWords, segmenterOf, wordBoundaries } from './wordBoundaries';

export interface CueOptions {
  /** Lines are shown this much before their first character. */
  readonly leadMs?: number;
  /** A pause this long ends a line, also without a full stop. */
  readonly pauseMs?: number;
  /** Most characters in a line, white space and marks not counted. */
  readonly maxChars?: number;
}

const MIN_LINE_MS = 200;

/** Turns recognised text into lines that a learner can study. */
export function toCues(
  tokens: readonly TimedToken[],
  speech: readonly SpeechSegment[],
  language = 'ja',
  segment: SegmentWords = segmenterOf(language),
  options: CueOptions = {},
): Cue[] {
  const body = bodyOf(charactersOf(tokens));
  const lines = stretchesOf(body, speech, segment, options).map((stretch) =>
    lineOf(body.characters, stretch),
  );
  return timedCues(lines, speech, options.leadMs ?? LINES_APPEAR_EARLY_MS);
}

function stretchesOf(
  { characters, cuts, commas, breaks }: SpeechBody,
  speech: readonly SpeechSegment[],
  segment: SegmentWords,
  { pauseMs, maxChars }: CueOptions,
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

interface Line {
  readonly text: string;
  /** One for each UTF-16 unit of the text. */
  readonly starts: readonly number[];
  readonly start: number;
  readonly lastStart: number;
  readonly end: number;
}

function lineOf(characters: readonly BodyCharacter[], [first, last]: Stretch): Line {
  const inside = characters.slice(first, last + 1);
  const whole = inside.map(({ text, marks }) => text + marks).join('');
  const starts = inside.flatMap(({ text, marks, start }) =>
    Array<number>(text.length + marks.length).fill(start),
  );
  // Only white space behind the last character can be there: a line begins with a character.
  const text = whole.trimEnd();
  return {
    text,
    starts: starts.slice(0, text.length),
    start: inside[0]?.start ?? 0,
    lastStart: inside.at(-1)?.start ?? 0,
    end: inside.at(-1)?.end ?? 0,
  };
}

function timedCues(lines: readonly Line[], speech: readonly SpeechSegment[], leadMs: number) {
  const early = (ms: number) => Math.max(0, ms - leadMs);
  const snapped = snapLines(
    lines.map(({ start, lastStart, end }) => ({
      start: early(start),
      lastStart: early(lastStart),
      end: early(end),
    })),
    speech,
  );
  let previousEnd = 0;
  return lines.map(({ text, starts }, index): Cue => {
    const { start = 0, end: wanted = 0 } = snapped[index] ?? {};
    const begin = Math.round(Math.max(start, previousEnd));
    const end = Math.round(Math.max(wanted, begin + MIN_LINE_MS));
    previousEnd = end;
    let time = begin;
    const times = starts.map((ms) => {
      time = Math.min(end, Math.max(time, Math.round(ms)));
      return time;
    });
    return { index, begin, end, text, ruby: [], times };
  });
}

/** A recognised word, in milliseconds. */
export interface TimedWord {
  readonly text: string;
  readonly start: number;
  readonly end: number;
  /** Whether a space stood before it, where the recogniser tells. */
  readonly space?: boolean;
}

export function wordsToCues(
  words: readonly TimedWord[],
  speech: readonly SpeechSegment[],
  language: string,
  segment?: SegmentWords,
  options?: CueOptions,
): Cue[] {
  const encoder = new TextEncoder();
  const tokens: TimedToken[] = [];
  let before = '';
  for (const { text, start: from, end: to, space = writesSpaces(language) } of words) {
    if (text.trim() === '') continue;
    const start = Math.round(from);
    if (space && before !== '' && !/\s$/u.test(before) && !/^\s/u.test(text)) {
      tokens.push({ bytes: encoder.encode(' '), start, end: start });
    }
    tokens.push({ bytes: encoder.encode(text), start, end: Math.max(start, Math.round(to)) });
    before = text;
  }
  return toCues(tokens, speech, language, segment, options);
}
