/*
 * Cuts the text at its hits into plain strings and underlined spans, which join up to the whole
 * line again.
 */
import type { LineAnnotations } from '../../../../src/text/annotation';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { dottedLine } from '../../kit';

interface ColoredLineProps {
  readonly analysis: Pick<CueAnalysis, 'text' | 'hits'>;
  readonly colors: LineAnnotations['colors'];
}

/** A line with its casual speech underlined in the colours of its kinds. */
export function ColoredLine({ analysis: { text, hits }, colors }: ColoredLineProps) {
  const parts = [];
  let at = 0;
  for (const { start, end, cat } of hits.toSorted((a, b) => a.start - b.start)) {
    // A hit that begins inside the one just drawn is dropped whole, or its text would stand twice:
    // after 0–4, one at 2–6 is skipped.
    if (start < at) continue;
    parts.push(
      text.slice(at, start),
      <span key={start} style={dottedLine('text', colors[cat])}>
        {text.slice(start, end)}
      </span>,
    );
    at = end;
  }
  return [...parts, text.slice(at)];
}
