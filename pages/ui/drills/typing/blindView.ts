/*
 * Turns the state of a typing session into what is displayed to someone who hears a line without
 * seeing it: the text typed so far, where it goes wrong and the keys still pending.
 */
import type { BlindView } from '../../stores/study';
import { aheadLength, hasTypingError, type TypingSession } from './rightAndWrongKeys';
import { typedPrefixLength } from './typedSoFar';

/** The line as someone sees it who types it from hearing alone. */
export function blindTypingView(
  session: TypingSession,
  peek: string | null,
  replays: number,
  gaps: ReadonlySet<number> = new Set(),
  isSpaceTyped = false,
): BlindView {
  const { mode, target, input } = session;
  const error = hasTypingError(session);
  // A direct session without error or pending keys is shown in the units of the target and not in
  // the raw input, so all that is shown counts as right.
  const isSettled = mode === 'direct' && !error && session.pending === '';
  const shown = isSettled ? target.slice(0, aheadLength(session)) : input;
  const right = isSettled ? shown.length : typedPrefixLength(session);
  const textOf = (units: readonly string[]) =>
    units.map((unit, index) => (index > 0 && gaps.has(index) ? ` ${unit}` : unit)).join('');

  const isPending = session.pending !== '';
  // textOf puts a space only before units it is given, so a gap right behind the last one is added
  // here.
  const isAfterGap = isPending && shown.length > 0 && gaps.has(shown.length);
  const typed = textOf(shown) + (isAfterGap || (isSpaceTyped && !isPending) ? ' ' : '');
  return {
    kind: 'blind',
    typed,
    wrongAt: right === shown.length ? typed.length : textOf(shown.slice(0, right)).length,
    pending: isPending && isSpaceTyped && !isAfterGap ? `${session.pending} ` : session.pending,
    error,
    peek,
    replays,
  };
}
