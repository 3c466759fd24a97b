/*
 * Turns timed tokens into cues that carry a time for every UTF-16 unit of their text. Words with
 * times take the same path once they are packed into tokens of bytes. The body is cut into
 * stretches, each becomes a line, and all lines are then timed together. That last step has to go
 * through them in order, since no cue may begin before the previous one has ended.
 */
import type { Cue } from '../../../src/core/cue';
import { writesSpaces } from './languagesWithoutSpaces';
import { LINES_APPEAR_EARLY_MS } from './linesAppearEarly';
import { type BodyCharacter, bodyOf } from './recognisedText';
import { snapLines } from './snapLines';
import type { SpeechSegment } from './speechSegments';
import type { Stretch } from './splitLongLines';
import { charactersOf, type TimedToken } from './timedText';
import { type LineEndOptions, linesOf } from './whereLinesEnd';
import { type SegmentWords, segmenterOf } from './wordBoundaries';

export interface CueOptions extends LineEndOptions {
  /** Lines are shown this much before their first character. */
  readonly leadMs?: number;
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
  const lines = linesOf(body, speech, segment, options).map((stretch) =>
    lineOf(body.characters, stretch),
  );
  return timedCues(lines, speech, options.leadMs ?? LINES_APPEAR_EARLY_MS);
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
  // A character repeats its start for every UTF-16 unit of itself and its marks, so one index
  // serves text and times: one unit with one mark at 500 ms gives [500, 500].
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
    // Cues must not overlap, and the shortest length counts from the moved begin. After a previous
    // end of 1000, a line snapped to 900 and 1100 lasts from 1000 to 1200.
    const begin = Math.round(Math.max(start, previousEnd));
    const end = Math.round(Math.max(wanted, begin + MIN_LINE_MS));
    previousEnd = end;
    let time = begin;
    const times = starts.map((ms) => {
      // Times never run backwards or leave the cue. They carry no lead: with a begin of 700,
      // starts of 1000 and 990 both become 1000.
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
    // A space is added only where neither neighbour brings white space of its own. It takes no
    // time, as it starts and ends where the next word starts.
    if (space && before !== '' && !/\s$/u.test(before) && !/^\s/u.test(text)) {
      tokens.push({ bytes: encoder.encode(' '), start, end: start });
    }
    tokens.push({ bytes: encoder.encode(text), start, end: Math.max(start, Math.round(to)) });
    before = text;
  }
  return toCues(tokens, speech, language, segment, options);
}
