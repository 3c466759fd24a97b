// What each key does to a line that is typed: whether it is right, and what helps after a wrong one.
// Every operation makes a new record.

import { type KanaSession, stepBackInKana, typeKanaKey } from './japanese/romajiKeys';
import { createKeyMatcher, type KeyMatcher } from './keyMatcher';
import { jamoKeyOf } from './korean/koreanKeys';
import { letterEdges } from './letterTargets';
import { lastKeys } from './typedKeysShown';
import { hasWrongUnit, type TypedSoFar, typedPrefixLength } from './typedSoFar';
import type { TypingTarget } from './typingTarget';

interface DirectSession extends TypedSoFar {
  readonly mode: 'direct';
  readonly matcher: KeyMatcher;
  /** All keys that fitted. */
  readonly typed: readonly string[];
  /** Units typed in the most hopeful reading of the keys. */
  readonly ahead: number;
}

export type TypingSession = KanaSession | DirectSession;

export interface TypedKey {
  readonly session: TypingSession;
  /** False when the key changed nothing. */
  readonly accepted: boolean;
  readonly error: boolean;
  readonly passed: boolean;
}

export function createTypingSession(
  units: readonly string[],
  mode: TypingSession['mode'] = 'kana',
  matcher?: KeyMatcher,
): TypingSession {
  const start = { target: units, input: [], pending: '' };
  if (mode === 'kana') return { ...start, mode, invalid: false };
  const ownMatcher = matcher ?? createKeyMatcher(letterEdges(units), units.length);
  return { ...start, mode, matcher: ownMatcher, typed: [], ahead: 0 };
}

/** Units that were typed right if the last keys mean what they may mean. */
export const aheadLength = (session: TypingSession): number =>
  Math.max(typedPrefixLength(session), session.mode === 'direct' ? session.ahead : 0);

/** The last key writes nothing. */
export const isInvalid = (session: TypingSession): boolean =>
  session.mode === 'kana' && session.invalid;

export const hasTypingError = (session: TypingSession): boolean =>
  isInvalid(session) || hasWrongUnit(session);

export const isTypingPassed = (session: TypingSession): boolean =>
  !hasTypingError(session) &&
  session.pending === '' &&
  session.input.length === session.target.length;

/** The key equals the unit that it fails to type: an invisible mark keeps it wrong. */
const WRONG_WAY = '\u200b';

function matched(session: DirectSession, typed: readonly string[]): DirectSession | null {
  const { status, pos, pending, ahead } = session.matcher(typed);
  if (status === 'dead') return null;
  // A line can be typed though its last letters, which nobody hears, are not.
  if (status === 'done') return { ...session, typed, input: session.target, pending, ahead };
  // The last unit is not typed while its vowel is still open.
  const input = session.target.slice(0, Math.min(pos, session.target.length - 1));
  return { ...session, typed, input, pending, ahead };
}

/** Some keyboards give it after its letter, which counted without it. */
const ACCENT = /^[\u0300-\u036f]$/;

/** Null when the key fits nowhere and does no harm. */
function typeDirectKey(session: DirectSession, key: string): DirectSession | null {
  const fitting = matched(session, [...session.typed, ...jamoKeyOf(key)]);
  if (fitting) return fitting;
  if (key === "'" || key === '-' || ACCENT.test(key)) return null;
  const { target } = session;
  const right = target.slice(0, typedPrefixLength(session));
  const wrong = key === target[right.length] ? key + WRONG_WAY : key;
  return { ...session, input: [...right, wrong] };
}

/** Takes one key. Once something is wrong, only a step back helps. */
export function typeKey(session: TypingSession, key: string): TypedKey {
  let next: TypingSession | null = null;
  if (!isTypingPassed(session) && !hasTypingError(session)) {
    next = session.mode === 'kana' ? typeKanaKey(session, key) : typeDirectKey(session, key);
  }
  const after = next ?? session;
  return {
    session: after,
    accepted: next !== null,
    error: hasTypingError(after),
    passed: isTypingPassed(after),
  };
}

/** Takes the last key back; after a mistake, the whole mistake. */
export function typeBackspace(session: TypingSession): TypingSession {
  if (isTypingPassed(session)) return session;
  if (session.mode === 'kana') return stepBackInKana(session);
  const { typed } = session;
  return matched(session, hasTypingError(session) ? typed : typed.slice(0, -1)) ?? session;
}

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
