import { useMemo, useState } from 'react';
import type { Cue } from '../../../../src/core/cue';
import type { StudyListState } from '../../stores/study';

interface Heard {
  readonly episode: string;
  /** Every line that was the current one, in that order. */
  readonly lines: ReadonlySet<number>;
}

/** Tells episodes apart by their lines. */
const episodeMark = (cues: readonly Cue[]): string =>
  [cues.length, cues[0]?.begin, cues[0]?.text, cues.at(-1)?.end].join(' ');

/** Whether a line was heard: it was the current one, or stands before the first of them. */
export function useHeardLines({ cues, active }: StudyListState): (index: number) => boolean {
  const episode = useMemo(() => episodeMark(cues), [cues]);
  const [heard, setHeard] = useState<Heard>({ episode, lines: new Set() });
  let now = heard.episode === episode ? heard : { episode, lines: new Set<number>() };
  if (active >= 0 && !now.lines.has(active)) {
    now = { ...now, lines: new Set(now.lines).add(active) };
  }
  if (now !== heard) setHeard(now);
  const [first = 0] = now.lines;
  return (index) => index < first || now.lines.has(index);
}
