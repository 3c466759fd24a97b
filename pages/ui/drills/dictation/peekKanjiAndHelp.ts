// What dictation gives away of a line: a peek, the kanji afterwards, and help for who is stuck.
import {
  aheadLength,
  type TypingSession,
  type TypingTarget,
  typedPrefixLength,
  typingHintOf,
} from '../typing';

/** What a look at the line gives away: the next sound, or how it is typed. */
export function peekedText(target: TypingTarget, session: TypingSession): string | undefined {
  const next = target.units[typedPrefixLength(session)];
  if (next === undefined || target.mode !== 'direct') return next;
  return typingHintOf(target, aheadLength(session)) ?? next;
}

/** It can be read for so long. */
export const PEEK_STAYS_MS = 1500;

/** Kanji come a moment after the line, so that the reading is seen for itself. */
export const KANJI_SHOWN_AFTER_MS = 1500;

/** Nothing was typed for so long. */
export const HELP_OFFERED_AFTER_MS = 12_000;
