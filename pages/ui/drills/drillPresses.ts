import { latinKeyOf } from '../../../src/keys/latinKeyOf';
import { isEditableTarget } from '../kit';
import { hasTypingError, type TypingSession, typedPrefixLength } from './typing';

/** A key press, or a button that stands for one. */
export type DrillKey = Pick<KeyboardEvent, 'key'> & Partial<KeyboardEvent>;

/** Keys that would otherwise move the film or the page away from someone who types. */
const MOVING_KEYS = new Set([
  'Enter',
  'ArrowUp',
  'ArrowDown',
  'ArrowLeft',
  'ArrowRight',
  'Home',
  'End',
  'PageUp',
  'PageDown',
  'Delete',
]);

/** Whether the press is for the drill at all. */
export function isForDrill(event: DrillKey): boolean {
  const target = event.composedPath?.()[0] ?? event.target ?? null;
  // Some layouts have letters behind AltGr, which also counts as Ctrl and Alt.
  const isLetter = event.getModifierState?.('AltGraph') === true && event.key.length === 1;
  const isShortcut = Boolean(event.ctrlKey || event.metaKey || event.altKey) && !isLetter;
  return !isShortcut && !isEditableTarget(target);
}

const buttonOf = ({ target }: DrillKey) =>
  (target as Partial<Element> | null | undefined)?.closest?.('button');

export const pressesButton = (event: DrillKey): boolean =>
  event.key === 'Enter' && buttonOf(event) != null;

/** Whoever types on is through with a button, and may end the line with Enter. */
export const leaveButton = (event: DrillKey): void => buttonOf(event)?.blur();

/**
 * Where Tab is a key of the drill, Shift+Tab leads from the line to the buttons around it. There Tab
 * and Enter do what they do elsewhere, until the learner types on.
 */
export function createWayOut(): (event: DrillKey) => boolean {
  let isOut = false;
  return (event) => {
    const isTab = event.key === 'Tab';
    if (isTab && event.shiftKey) isOut = true;
    else if (buttonOf(event) == null) isOut = false;
    return isOut && (isTab || event.key === 'Enter');
  };
}

/** A key that does nothing in a drill, and must not reach the player either. */
export const isIdleKey = (key: string): boolean => [...key].length === 1 || MOVING_KEYS.has(key);

/** One Arabic key gives two letters. */
const DIRECT_KEY = /^(?:[\p{L}\p{M}\p{N}'-]|\p{Script=Arabic}{2})$/u;
const KANA_KEY = /^[a-z'-]$/;

/** The key as it is typed into a line, or null when it types nothing. */
export function typedKeyOf(event: DrillKey, mode: TypingSession['mode']): string | null {
  if (mode === 'direct') return DIRECT_KEY.test(event.key) ? event.key : null;
  const key = latinKeyOf(event);
  return KANA_KEY.test(key) ? key : null;
}

/** What was typed in place of the right unit. */
export function wrongEntryOf(session: TypingSession): string {
  const entry = hasTypingError(session) ? session.input[typedPrefixLength(session)] : undefined;
  return (entry ?? '').replace('\u200b', '');
}
