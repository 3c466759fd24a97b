import type { WebContents } from 'electron';
import { latinKeyOf } from '../../src/keys/latinKeyOf';

/** Keys whose names differ between what a view reports and what a page is sent. */
const KEY_NAMES: Readonly<Record<string, string>> = {
  ' ': 'Space',
  ArrowLeft: 'Left',
  ArrowRight: 'Right',
  ArrowUp: 'Up',
  ArrowDown: 'Down',
};

/** Plain keys that are pressed in a page go to the one that `receiver` names, if any. */
export function forwardKeys(page: WebContents, receiver: () => WebContents | null): void {
  page.on('before-input-event', (event, input) => {
    const { type, key, shift, isAutoRepeat } = input;
    const isPlain = !input.meta && !input.control && !input.alt;
    page.setIgnoreMenuShortcuts(isPlain);
    if (!isPlain || type !== 'keyDown' || key === 'Tab') return;
    const to = receiver();
    if (!to) return;
    event.preventDefault();
    to.focus();
    // No other letters have a key of their own here.
    const keyCode = KEY_NAMES[key] ?? (key > '~' ? latinKeyOf(input) : key);
    const text = key === 'Enter' ? '\r' : key;
    const modifiers = [
      ...(shift ? (['shift'] as const) : []),
      ...(isAutoRepeat ? (['isautorepeat'] as const) : []),
    ];
    to.sendInputEvent({ type: 'keyDown', keyCode, modifiers });
    // The name of a key would be written out.
    if (text.length === 1) to.sendInputEvent({ type: 'char', keyCode: text, modifiers });
    to.sendInputEvent({ type: 'keyUp', keyCode, modifiers });
  });
}
