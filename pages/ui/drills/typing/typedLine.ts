import type { PracticeProgress } from '../../stores/study';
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
