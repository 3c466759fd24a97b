// The keys that stand over a line while it is typed in plain sight.
import type { PracticeProgress } from '../../stores/study';

const MOST_KEYS = 8;

export const lastKeys = (keys: string): string => keys.slice(-MOST_KEYS);

/** The keys of a finished unit are still seen for so long. */
export const TYPED_KEYS_STAY_MS = 600;

/** The keys of a unit, written over it. */
export interface KeyLabel {
  readonly unit: number;
  readonly text: string;
  readonly tone: 'ok' | 'bad' | 'plain';
}

/** The keys of a unit that was finished just now. */
export const doneLabelOf = ({ pos, doneKeys }: PracticeProgress): KeyLabel | null =>
  doneKeys ? { unit: pos - 1, text: doneKeys, tone: 'ok' } : null;

/** `done` stays for a moment, unless there are newer keys. */
export function keyLabelOf(
  { pos, error, passed, pending, keys }: PracticeProgress,
  done: KeyLabel | null,
): KeyLabel | null {
  if (passed) return null;
  const text = keys || pending;
  if (text) return { unit: pos, text, tone: error ? 'bad' : 'plain' };
  return error ? null : done;
}
