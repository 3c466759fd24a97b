import type { RubyBlock } from '../../../../src/text/words';
import type { PracticeProgress, TargetChar, TargetGroup } from '../../stores/study';
import { lastKeys } from './typedKeysShown';
import { typedPrefixLength } from './typedSoFar';
import {
  createTypingSession,
  hasTypingError,
  isTypingPassed,
  type TypedKey,
  type TypingSession,
  typeBackspace,
  typeKey,
} from './typingSession';
import type { TypingTarget } from './typingTarget';

/** A line while it is typed in plain sight, with the keys that are written over it. */
export interface TypedLine {
  readonly session: TypingSession;
  /** The keys of the unit being typed, and of the one before. */
  readonly keys: string;
  readonly doneKeys: string;
}

export const startTypedLine = ({ units, mode, matcher }: TypingTarget): TypedLine => ({
  session: createTypingSession(units, mode, matcher),
  keys: '',
  doneKeys: '',
});

export function takeKeyBack(line: TypedLine): TypedLine {
  const session = typeBackspace(line.session);
  return { session, keys: lastKeys(session.pending), doneKeys: '' };
}

export function typeIntoLine(
  line: TypedLine,
  key: string,
): Omit<TypedKey, 'session'> & { readonly line: TypedLine } {
  const { session, ...result } = typeKey(line.session, key);
  // After a mistake the wrong keys stay until they are taken back.
  const keys = hasTypingError(line.session) ? line.keys : lastKeys(line.keys + key.toLowerCase());
  if (typedPrefixLength(session) <= typedPrefixLength(line.session)) {
    return { ...result, line: { session, keys, doneKeys: line.doneKeys } };
  }
  const open = session.mode === 'direct' ? session.pending.length : 0;
  const doneKeys = keys.slice(0, keys.length - open);
  return { ...result, line: { session, keys: lastKeys(session.pending), doneKeys } };
}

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
