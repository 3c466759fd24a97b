import type { SpeechSegment } from './speechSegments';

/** When a line is shown, in milliseconds. */
export interface LineTimes {
  readonly start: number;
  /** When its last character begins. */
  readonly lastStart: number;
  readonly end: number;
}

/** How far a line's start may move. */
const SNAP_MS = 300;
/** How far a line's end may move: later, and earlier. */
const END_LATER_MS = 100;
const END_EARLIER_MS = 1500;

function snappedStart(start: number, speech: readonly SpeechSegment[]): number {
  let nearest = Number.POSITIVE_INFINITY;
  for (const [begins] of speech) {
    if (Math.abs(begins - start) < Math.abs(nearest - start)) nearest = begins;
  }
  return Math.abs(nearest - start) <= SNAP_MS ? nearest : start;
}

function snappedEnd({ lastStart, end }: LineTimes, speech: readonly SpeechSegment[]): number {
  const last = speech.findLast(([, ends]) => ends > lastStart && ends <= end + END_LATER_MS);
  return last && end - last[1] <= END_EARLIER_MS ? last[1] : end;
}

/** Lets lines begin and end where somebody begins and stops to speak. */
export function snapLines(
  lines: readonly LineTimes[],
  speech: readonly SpeechSegment[],
): { readonly start: number; readonly end: number }[] {
  const starts = lines.map(({ start }) => snappedStart(start, speech));
  return lines.map((line, index) => {
    const start = starts[index] ?? line.start;
    const end = Math.min(snappedEnd(line, speech), starts[index + 1] ?? Number.POSITIVE_INFINITY);
    return { start, end: end > start ? end : line.end };
  });
}
