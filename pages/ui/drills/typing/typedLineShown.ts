// How a line looks while it is typed in plain sight.
import type { RubyBlock } from '../../../../src/text/words';
import type { PracticeProgress, TargetChar, TargetGroup } from '../../stores/study';
import { hasTypingError, isTypingPassed, type TypedLine } from './rightAndWrongKeys';
import { typedPrefixLength } from './typedSoFar';

/**
 * `pos` counts the units typed right, so it is also the index of the one being typed; after a
 * wrong key it stays there.
 */
export const typedProgress = ({ session, keys, doneKeys }: TypedLine): PracticeProgress => ({
  pos: typedPrefixLength(session),
  error: hasTypingError(session),
  passed: isTypingPassed(session),
  pending: session.pending,
  keys,
  doneKeys,
});

export type CharState = 'skip' | 'done' | 'now' | 'error' | 'pending';

export function charStateOf(
  { typable, unit }: Pick<TargetChar, 'typable' | 'unit'>,
  { pos, error }: Pick<PracticeProgress, 'pos' | 'error'>,
): CharState {
  // Comes first, as such characters have no unit: theirs is -1, which would count as done.
  if (!typable) return 'skip';
  // Characters that share a unit, like the two of てぃ, change together.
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
