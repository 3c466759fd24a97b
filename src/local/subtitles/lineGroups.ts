import type { Cue, RubySpan } from '../../core/cue';
import { detectScript, type ScriptClass } from '../../core/subtitles';

export interface ScriptLine {
  readonly text: string;
  readonly lang: ScriptClass;
  readonly ruby: readonly RubySpan[];
}

/** What is shown at one time, from one cue or from several. */
export interface LineGroup {
  readonly begin: number;
  readonly end: number;
  readonly lines: readonly ScriptLine[];
}

function linesOf({ text, ruby }: Cue): ScriptLine[] {
  let lineStart = 0;
  let nextRuby = 0;
  return text.split('\n').flatMap((untrimmed) => {
    const line = untrimmed.trim();
    const first = lineStart + untrimmed.indexOf(line);
    const end = first + line.length;
    lineStart += untrimmed.length + 1;
    if (line === '') return [];
    const its: RubySpan[] = [];
    for (; (ruby[nextRuby]?.start ?? lineStart) < lineStart; nextRuby++) {
      const span = ruby[nextRuby] as RubySpan;
      if (span.start < first || span.end > end) continue;
      its.push({ ...span, start: span.start - first, end: span.end - first });
    }
    return [{ text: line, lang: detectScript(line), ruby: its }];
  });
}

/** Files in two languages often have a cue for each of them, at nearly the same time. */
export function groupCuesByTime(cues: readonly Cue[], toleranceMs = 50): readonly LineGroup[] {
  const groups: { begin: number; end: number; lines: ScriptLine[] }[] = [];
  // The newest group by its end, in steps of the tolerance: only neighbours can be near enough.
  const newest = new Map<number, number>();
  const stepOf = (end: number) => Math.floor(end / Math.max(1, toleranceMs));
  for (const cue of cues.toSorted((a, b) => a.begin - b.begin)) {
    const lines = linesOf(cue);
    if (lines.length === 0) continue;
    const step = stepOf(cue.end);
    const near = [step - 1, step, step + 1]
      .map((each) => newest.get(each) ?? -1)
      .filter((at) => {
        const group = groups[at];
        return (
          group !== undefined &&
          cue.begin - group.begin <= toleranceMs &&
          Math.abs(cue.end - group.end) <= toleranceMs
        );
      });
    const group = groups[Math.max(-1, ...near)];
    if (group) {
      for (const line of lines) group.lines.push(line);
    } else {
      newest.set(step, groups.length);
      groups.push({ begin: cue.begin, end: cue.end, lines });
    }
  }
  return groups;
}
