import type { Cue } from '../../../../src/core/cue';
import { toFileTime } from '../../../../src/core/times';
import type { StudyState } from '../../stores/study';

const MOST_MARKS = 96;
const SAVED_COLOR = 'var(--t1)';

export interface TimelineMark {
  /** Its place on the bar, 0 to 1. */
  readonly x: number;
  readonly color: string;
}

interface MarkedLines {
  readonly cues: readonly Pick<Cue, 'begin'>[];
  /** The category of each line's first expression. */
  readonly cats: readonly (string | undefined)[];
  readonly colors: Readonly<Record<string, string>>;
  readonly durationMs: number;
  /** How much later the lines show than they say. */
  readonly offsetMs: number;
  /** Indexes of the saved lines. */
  readonly saved: ReadonlySet<number>;
}

/** Shows where an episode has something: neighbouring lines share a mark. */
export function timelineMarks(lines: MarkedLines): readonly TimelineMark[] {
  const { cues, cats, colors, durationMs, offsetMs, saved } = lines;
  if (!(durationMs > 0) || cues.length === 0) return [];
  const step = Math.max(1, cues.length / MOST_MARKS);
  const count = Math.min(cues.length, MOST_MARKS);
  return Array.from({ length: count }, (_, mark) => {
    const first = Math.floor(mark * step);
    const end = Math.max(Math.floor((mark + 1) * step), first + 1);
    const hasSaved = cues.slice(first, end).some((_, at) => saved.has(first + at));
    const color = hasSaved ? SAVED_COLOR : colors[cats[first] ?? ''];
    const x = Math.min(1, toFileTime(cues[first]?.begin ?? 0, offsetMs) / durationMs);
    return color ? [{ x, color }] : [];
  }).flat();
}

/** The marks of the studied episode. */
export const progressMarksOf = (
  { list, display }: Pick<StudyState, 'list' | 'display'>,
  durationMs: number,
  offsetMs: number,
): readonly TimelineMark[] =>
  timelineMarks({
    cues: list.cues,
    cats: list.analyses.map(({ hits }) => hits[0]?.cat),
    colors: display.colors,
    durationMs,
    offsetMs,
    saved: new Set(list.savedCues),
  });
