import { useEffect, useState } from 'react';
import { UNIT_BUBBLE_MS } from '../../kit';
import type { PracticeProgress, TargetGroup } from '../../stores/study';
import { type KeyLabel, PracticeUnits } from './PracticeUnits';

/** The keys of a finished unit stay for a moment. */
function useKeyLabel(typed: PracticeProgress): KeyLabel | null {
  const [faded, setFaded] = useState<PracticeProgress | null>(null);
  useEffect(() => {
    if (!typed.doneKeys) return;
    const timer = setTimeout(() => setFaded(typed), UNIT_BUBBLE_MS);
    return () => clearTimeout(timer);
  }, [typed]);
  const { pos, error, passed, doneKeys } = typed;
  const keys = typed.keys || typed.pending;
  if (passed) return null;
  if (keys) return { unit: pos, text: keys, tone: error ? 'bad' : 'plain' };
  if (error || !doneKeys || faded === typed) return null;
  return { unit: pos - 1, text: doneKeys, tone: 'ok' };
}

interface TypedUnitsProps {
  readonly groups: readonly TargetGroup[];
  readonly typed: PracticeProgress;
  /** The language of the line; the one in force by default. */
  readonly lang?: string;
}

/** A line that is typed in plain sight, with the last keys over it. */
export function TypedUnits({ groups, typed, ...rest }: TypedUnitsProps) {
  const { pos, error, passed } = typed;
  return (
    <PracticeUnits
      groups={groups}
      pos={pos}
      error={error}
      passed={passed}
      label={useKeyLabel(typed)}
      {...rest}
    />
  );
}
