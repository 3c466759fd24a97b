import { useEffect, useState } from 'react';
import { doneLabelOf, type KeyLabel, keyLabelOf, TYPED_KEYS_STAY_MS } from '../../drills';
import type { PracticeProgress, TargetGroup } from '../../stores/study';
import { PracticeUnits } from './PracticeUnits';

/** The keys of a finished unit stay for a moment. */
function useKeyLabel(typed: PracticeProgress): KeyLabel | null {
  const [faded, setFaded] = useState<PracticeProgress | null>(null);
  useEffect(() => {
    if (!typed.doneKeys) return;
    const timer = setTimeout(() => setFaded(typed), TYPED_KEYS_STAY_MS);
    return () => clearTimeout(timer);
  }, [typed]);
  return keyLabelOf(typed, faded === typed ? null : doneLabelOf(typed));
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
