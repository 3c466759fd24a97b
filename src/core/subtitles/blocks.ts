import type { Cue } from '../cue';

/** A subtitle with its timing, as SubRip and WebVTT write it between blank lines. */
export interface TimedBlock {
  /** The line above the timing: a number or an identifier. */
  readonly identifier: string;
  readonly begin: string;
  readonly end: string;
  /** The lines below the timing, joined by "\n". */
  readonly payload: string;
}

/** Stands in every timing, so a text without it holds no subtitles. */
export const ARROW = '-->';
const RETURN = 13;

/** A carriage return that belongs to no line end. */
export const LONE_RETURN = /\r(?![\r\n])/;

/** Visits the blocks that have a timing. Carriage returns count only as part of a line end. */
export function forEachTimedBlock(
  text: string,
  isBlank: (line: string) => boolean,
  visit: (block: TimedBlock) => void,
): void {
  /** Where the line's own characters end. */
  function endOfLine(start: number, next: number): number {
    let end = next < 0 ? text.length : next;
    while (end > start && text.charCodeAt(end - 1) === RETURN) end--;
    return end;
  }
  const lineBefore = (start: number, from: number) => {
    if (start <= from) return '';
    const begin = Math.max(text.lastIndexOf('\n', start - 2) + 1, from);
    return text.slice(begin, endOfLine(begin, start - 1));
  };

  let at = 0;
  for (;;) {
    const arrow = text.indexOf(ARROW, at);
    if (arrow < 0) return;
    const timing = text.lastIndexOf('\n', arrow) + 1;
    const identifier = lineBefore(timing, at);
    let next = text.indexOf('\n', arrow);
    const timingEnd = endOfLine(arrow, next);

    const payloadStart = next < 0 ? text.length : next + 1;
    let payloadEnd = payloadStart;
    at = payloadStart;
    while (at < text.length) {
      next = text.indexOf('\n', at);
      const lineEnd = endOfLine(at, next);
      const start = at;
      at = next < 0 ? text.length : next + 1;
      if (lineEnd === start || isBlank(text.slice(start, lineEnd))) break;
      payloadEnd = lineEnd;
    }
    const payload = text.slice(payloadStart, payloadEnd);
    const after = text.slice(arrow + ARROW.length, timingEnd);
    const second = after.indexOf(ARROW);
    visit({
      identifier,
      begin: text.slice(timing, arrow),
      end: second < 0 ? after : after.slice(0, second),
      payload: payload.includes('\r') ? payload.replaceAll('\r', '') : payload,
    });
  }
}

/** Puts cues in the order of their begin; those that begin together stay as they were. */
export function inOrder(cues: Cue[]): Cue[] {
  const isSorted = cues.every(
    (cue, index) => index === 0 || (cues[index - 1] as Cue).begin <= cue.begin,
  );
  if (isSorted) return cues;
  return cues.toSorted((a, b) => a.begin - b.begin).map((cue, index) => ({ ...cue, index }));
}
