// Key presses and moves of the mouse that the host plays into a page.

import type { Protocol } from 'devtools-protocol';
import type { KeyboardInputEvent, MouseInputEvent } from 'electron';

/** The framework's names, with the browser's name, code and number of each key. */
const NAMED_KEYS: Readonly<Record<string, readonly [key: string, code: string, number: number]>> = {
  space: [' ', 'Space', 32],
  left: ['ArrowLeft', 'ArrowLeft', 37],
  up: ['ArrowUp', 'ArrowUp', 38],
  right: ['ArrowRight', 'ArrowRight', 39],
  down: ['ArrowDown', 'ArrowDown', 40],
  enter: ['Enter', 'Enter', 13],
  return: ['Enter', 'Enter', 13],
  escape: ['Escape', 'Escape', 27],
  esc: ['Escape', 'Escape', 27],
  backspace: ['Backspace', 'Backspace', 8],
  delete: ['Delete', 'Delete', 46],
  tab: ['Tab', 'Tab', 9],
};

function describeKey(name: string): readonly [key: string, code: string, number: number] {
  const named = NAMED_KEYS[name.toLowerCase()];
  if (named) return named;
  const upper = name.toUpperCase();
  if (/^[A-Z]$/.test(upper)) return [name, `Key${upper}`, upper.charCodeAt(0)];
  if (/^\d$/.test(name)) return [name, `Digit${name}`, name.charCodeAt(0)];
  return [name, '', 0];
}

const MODIFIER_BITS: Readonly<Record<string, number>> = {
  alt: 1,
  control: 2,
  ctrl: 2,
  meta: 4,
  command: 4,
  cmd: 4,
  shift: 8,
};

export function toKeyEvent({
  type,
  keyCode,
  modifiers = [],
}: KeyboardInputEvent): Protocol.Input.DispatchKeyEventRequest {
  const [key, code, windowsVirtualKeyCode] = describeKey(keyCode);
  const names = modifiers.map((modifier) => modifier.toLowerCase());
  const shared = {
    modifiers: names.reduce((bits, name) => bits | (MODIFIER_BITS[name] ?? 0), 0),
    autoRepeat: names.includes('isautorepeat'),
  };
  // Only the character event writes, and whatever it is given: names of keys, too.
  if (type === 'char') return { ...shared, type: 'char', text: keyCode };
  const kind = type === 'keyUp' ? 'keyUp' : 'rawKeyDown';
  return { ...shared, type: kind, key, code, windowsVirtualKeyCode };
}

/** The host presses no buttons. The browser knows no leaving, only a place outside. */
export const toMouseEvent = ({
  type,
  x,
  y,
}: MouseInputEvent): Protocol.Input.DispatchMouseEventRequest => ({
  type: 'mouseMoved',
  ...(type === 'mouseLeave' ? { x: -1, y: -1 } : { x, y }),
});
