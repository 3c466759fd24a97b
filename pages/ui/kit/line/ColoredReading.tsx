import { useMemo } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { dottedLine } from './expressionMarks';
import { readingRuns } from './lineInKana';

interface ColoredReadingProps {
  readonly line: CueAnalysis;
  /** The colour of each category of casual expressions. */
  readonly colors: Readonly<Record<string, string>>;
}

/** A line as it is read, its casual expressions underlined in the colours of their categories. */
export function ColoredReading({ line, colors }: ColoredReadingProps) {
  const runs = useMemo(() => readingRuns(line), [line]);
  return runs.map(({ text, cat = '' }, index) =>
    colors[cat] ? (
      // biome-ignore lint/suspicious/noArrayIndexKey: parts of one text keep their places
      <span key={index} style={dottedLine('rows', colors[cat])}>
        {text}
      </span>
    ) : (
      text
    ),
  );
}
