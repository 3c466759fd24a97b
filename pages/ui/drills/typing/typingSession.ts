// The learner's progress on one line. Every operation makes a new record.

import { romajiForUnit } from './japanese/romajiKeys';
import { createKeyMatcher, type KeyMatcher } from './keyMatcher';
import { jamoKeyOf } from './letterKeys';
import { letterEdges } from './letterTargets';

interface Progress {
  /** The units to type. */
  readonly target: readonly string[];
  /** What was typed so far, unit by unit. At most the last one is wrong. */
  readonly input: readonly string[];
  /** Keys that have not made a unit yet. */
  readonly pending: string;
}

interface KanaSession extends Progress {
  readonly mode: 'kana';
  /** The pending letters can never become kana. */
  readonly invalid: boolean;
  /** The last key, an `n`, became ん at once, because the line goes on with ん. */
  readonly autoN?: boolean;
  /**
   * Many type ん as `nn`. After an automatic ん this is how things stand if the second `n` was
   * habit, until the pending letters tell.
   */
  readonly spareN?: KanaSession;
  /** How things stood before the wrong key. */
  readonly undo?: KanaSession;
}

interface DirectSession extends Progress {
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

/** Units that were typed right. */
export function typedPrefixLength({ input, target }: Progress): number {
  const wrong = input.findIndex((unit, index) => unit !== target[index]);
  return wrong < 0 ? input.length : wrong;
}

/** Units that were typed right if the last keys mean what they may mean. */
export const aheadLength = (session: TypingSession): number =>
  Math.max(typedPrefixLength(session), session.mode === 'direct' ? session.ahead : 0);

/** The last key writes nothing. */
export const isInvalid = (session: TypingSession): boolean =>
  session.mode === 'kana' && session.invalid;

export const hasTypingError = (session: TypingSession): boolean =>
  isInvalid(session) || typedPrefixLength(session) < session.input.length;

export const isTypingPassed = (session: TypingSession): boolean =>
  !hasTypingError(session) &&
  session.pending === '' &&
  session.input.length === session.target.length;

function typeRomaji({ mode, target, input, pending }: KanaSession, key: string): KanaSession {
  const { out, rest, invalid, isEarlyN } = romajiForUnit(pending, key, target[input.length]);
  const after = { mode, target, input: out ? [...input, out] : input, pending: rest, invalid };
  return isEarlyN ? { ...after, autoN: true } : after;
}

function typeKanaKey(before: KanaSession, key: string): KanaSession {
  const after = typeRomaji(before, key);
  const other = before.spareN && typeKanaKey(before.spareN, key);
  const spareN = other && !hasTypingError(other) ? other : undefined;
  if (hasTypingError(after)) return spareN ?? { ...after, undo: before };
  if (before.autoN && key === 'n') {
    const { autoN, ...withoutMark } = before;
    return { ...after, spareN: withoutMark };
  }
  return spareN && after.input === before.input ? { ...after, spareN } : after;
}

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

function stepBackInKana({ mode, target, input, pending, undo }: KanaSession): KanaSession {
  if (undo && undo.input.length === input.length) return undo;
  const start = { mode, target, pending: '', invalid: false };
  if (undo) return { ...start, input: undo.input };
  if (pending) return { ...start, input, pending: pending.slice(0, -1) };
  return { ...start, input: input.slice(0, -1) };
}

/** Takes the last key back; after a mistake, the whole mistake. */
export function typeBackspace(session: TypingSession): TypingSession {
  if (isTypingPassed(session)) return session;
  if (session.mode === 'kana') return stepBackInKana(session);
  const { typed } = session;
  return matched(session, hasTypingError(session) ? typed : typed.slice(0, -1)) ?? session;
}
