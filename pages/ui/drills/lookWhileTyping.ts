// How a line looks while it is typed in plain sight, whoever draws it.
import type { RubyBlock } from '../../../src/text/words';
import type { PracticeProgress, TargetChar, TargetGroup } from '../stores/study';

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

export type CharState = 'skip' | 'done' | 'now' | 'error' | 'pending';

export function charStateOf(
  { typable, unit }: Pick<TargetChar, 'typable' | 'unit'>,
  { pos, error }: Pick<PracticeProgress, 'pos' | 'error'>,
): CharState {
  if (!typable) return 'skip';
  if (unit !== pos) return unit < pos ? 'done' : 'pending';
  return error ? 'error' : 'now';
}

/** The line's groups as blocks, for whoever breaks it into rows. */
export const blocksOfGroups = (
  groups: readonly TargetGroup[],
): readonly Pick<RubyBlock, 'kind' | 'top' | 'bottom'>[] =>
  groups.map(({ kind, chars, hint }) => ({
    kind,
    top: chars.map(({ ch }) => ch).join(''),
    bottom: hint,
  }));
