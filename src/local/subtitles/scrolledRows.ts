import type { Cue } from '../../core/cue';

/** A row that comes back later than this is said again. */
const GAP_MS = 100;
/** Of the cues that follow at once, how many repeat a row if they scroll. */
const SCROLLED_SHARE = 0.9;

interface Row {
  readonly at: number;
  readonly text: string;
}

const rowsOf = ({ text }: Cue): readonly Row[] =>
  Array.from(text.matchAll(/\S.*/g), ({ 0: row, index }) => ({ at: index, text: row.trimEnd() }));

/** How many rows at the end of one cue stand again at the beginning of the next. */
function countRepeated(before: readonly Row[], rows: readonly Row[]): number {
  const isRepeated = (count: number) =>
    before.slice(-count).every(({ text }, index) => text === rows[index]?.text);
  return rows.findLastIndex((_, index) => index < before.length && isRepeated(index + 1)) + 1;
}

function cutBefore(cue: Cue, at: number): Cue {
  const text = cue.text.slice(at).trimEnd();
  return {
    ...cue,
    text,
    ruby: cue.ruby
      .filter(({ start }) => start >= at)
      .map((span) => ({ ...span, start: span.start - at, end: span.end - at })),
    ...(cue.times && { times: cue.times.slice(at, at + text.length) }),
  };
}

/**
 * Automatic captions scroll: each row stands once more above the next one, and alone for a moment in
 * between. As lines to study, they are wanted once.
 */
export function withoutScrolledRows(cues: readonly Cue[]): readonly Cue[] {
  const rows = cues.map(rowsOf);
  const isNext = cues.map(
    ({ begin }, index) => begin - (cues[index - 1]?.end ?? -Infinity) <= GAP_MS,
  );
  const repeated = rows.map((its, index) =>
    isNext[index] ? countRepeated(rows[index - 1] ?? [], its) : 0,
  );
  const hasNewRow = (count: number, index: number) => count < (rows[index]?.length ?? 0);
  const again = repeated.flatMap((count, index) => (count > 0 ? [hasNewRow(count, index)] : []));
  // People, too, say a thing twice, and songs do it often.
  const least = Math.max(cues.length / 2, isNext.filter(Boolean).length * SCROLLED_SHARE);
  if (again.length < least || !again.includes(true)) return cues;

  const lines: Cue[] = [];
  for (const [index, cue] of cues.entries()) {
    const firstNew = rows[index]?.[repeated[index] ?? 0];
    const last = lines.at(-1);
    if (firstNew) lines.push({ ...cutBefore(cue, firstNew.at), index: lines.length });
    else if (last) lines[lines.length - 1] = { ...last, end: Math.max(last.end, cue.end) };
  }
  return lines;
}
