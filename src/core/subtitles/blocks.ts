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

/** A carriage return that belongs to no line end. */
export const LONE_RETURN = /\r(?![\r\n])/;

const isLineEnd = (unit: number) => unit === 10 || unit === 13;

const nextLine = (text: string, at: number) => text.indexOf('\n', at) + 1 || text.length;

/** The text from `start` to `end` without the line end that may close it. */
function sliceLines(text: string, start: number, end: number): string {
  let last = end;
  while (last > start && isLineEnd(text.charCodeAt(last - 1))) last--;
  return text.slice(start, last);
}

/** Most rows begin with a letter, and need no closer look. */
const isLetter = (unit: number) => (unit > 0x20 && unit < 0x7f) || (unit > 0x3000 && unit < 0xfeff);

const isBlankRow = (text: string, start: number, end: number, isBlank: BlockRules['isBlank']) =>
  !isLetter(text.charCodeAt(start)) && isBlank(sliceLines(text, start, end));

/** Where the lines below a timing begin. Some programs leave the first row empty. */
function payloadStartOf(text: string, arrow: number, isBlank: (line: string) => boolean): number {
  const first = nextLine(text, arrow);
  const second = nextLine(text, first);
  if (!isBlankRow(text, first, second, isBlank)) return first;
  const isNextTimed = text.slice(second, nextLine(text, nextLine(text, second))).includes(ARROW);
  return isNextTimed ? first : second;
}

/** What stands before the arrow of a timing, and hardly ever of a text. */
const TIME = /^\s*[\d:]+:\d\d(?:[.,]\d+)?\s*$/;
const COUNTER = /^\s*\d+\s*$/;

/** Where the row of a counter begins that ends at `end`; else `end`. */
function counterStartOf(text: string, end: number): number {
  const start = text.lastIndexOf('\n', end - 2) + 1;
  return COUNTER.test(text.slice(start, end)) ? start : end;
}

interface BlockRules {
  readonly isBlank: (line: string) => boolean;
  /** Whether what stands below a blank row, up to the next counter, still belongs to the subtitle. */
  readonly runsOn: boolean;
}

/** A counter or an unfinished timing: the head of a subtitle that says nothing more. */
const HEAD = /^[\d:,.\s-]*$/;

/** The text between two subtitles, without the counter that is the last row of it where `isCounted`. */
function textIn(between: string, isCounted: boolean, isBlank: BlockRules['isBlank']): string {
  const rows = between.split('\n').slice(0, isCounted ? -2 : undefined);
  return rows
    .slice(0, rows.findLastIndex((row) => !HEAD.test(row)) + 1)
    .filter((row) => !isBlank(row))
    .join('\n');
}

/** Visits the blocks that have a timing. Lines end with "\n", whatever returns stand before it. */
export function forEachTimedBlock(
  text: string,
  { isBlank, runsOn }: BlockRules,
  visit: (block: TimedBlock) => void,
): void {
  let at = 0;
  let arrow = text.indexOf(ARROW);
  let timingStart = text.lastIndexOf('\n', arrow) + 1;
  while (arrow >= 0) {
    const above = Math.max(at, text.lastIndexOf('\n', timingStart - 2) + 1);
    const identifier = timingStart > at ? sliceLines(text, above, timingStart) : '';

    const payloadStart = payloadStartOf(text, arrow, isBlank);
    let payloadEnd = payloadStart;
    let nextArrow = text.indexOf(ARROW, payloadStart);
    at = payloadStart;
    while (at < text.length) {
      const lineStart = at;
      at = nextLine(text, at);
      if (isBlankRow(text, lineStart, at, isBlank)) break;
      if (nextArrow >= 0 && nextArrow < at) {
        // Files that were written by hand lack an empty row here and there.
        if (TIME.test(text.slice(lineStart, nextArrow))) {
          payloadEnd = Math.max(payloadStart, counterStartOf(text, lineStart));
          at = payloadEnd;
          break;
        }
        nextArrow = text.indexOf(ARROW, at);
      }
      payloadEnd = at;
    }

    const timingEnd = nextLine(text, arrow);
    const [end = ''] = sliceLines(text, arrow + ARROW.length, timingEnd).split(ARROW, 1);
    const begin = text.slice(timingStart, arrow);
    arrow = nextArrow;
    timingStart = arrow < 0 ? Number.POSITIVE_INFINITY : text.lastIndexOf('\n', arrow) + 1;

    let payload = sliceLines(text, payloadStart, payloadEnd);
    // Mostly there is nothing but the counter.
    if (runsOn && nextLine(text, at) < timingStart) {
      const more = textIn(text.slice(at, timingStart), arrow >= 0, isBlank);
      payload = payload && more ? `${payload}\n${more}` : payload || more;
    }
    if (payload.includes('\r')) payload = payload.replaceAll('\r', '');
    visit({ identifier, begin, end, payload });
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
