import { useMemo } from 'react';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import styles from './ColoredReading.module.css';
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
      <span key={index} className={styles.marked} style={{ textDecorationColor: colors[cat] }}>
        {text}
      </span>
    ) : (
      text
    ),
  );
}
