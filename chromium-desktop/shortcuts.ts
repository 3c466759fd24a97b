// Key combinations of the menu and of global shortcuts. The system cannot watch them for us, so
// the pages do: they work while one of the application's windows has the keyboard.
import { playedPlatform } from './options';

/** Gets the window whose page has seen the keys. */
type Run = (window: unknown) => void;

const NAMED_KEYS: Readonly<Record<string, string>> = {
  space: ' ',
  plus: '+',
  return: 'enter',
  esc: 'escape',
  up: 'arrowup',
  down: 'arrowdown',
  left: 'arrowleft',
  right: 'arrowright',
};
const KEY =
  /^(?:.|f\d{1,2}|tab|enter|escape|backspace|delete|insert|home|end|pageup|pagedown|arrow\w+)$/;

const COMMAND = playedPlatform === 'darwin' ? 'meta' : 'control';
const MODIFIERS: Readonly<Record<string, string>> = {
  cmdorctrl: COMMAND,
  commandorcontrol: COMMAND,
  cmd: 'meta',
  command: 'meta',
  meta: 'meta',
  super: 'meta',
  ctrl: 'control',
  control: 'control',
  alt: 'alt',
  option: 'alt',
  shift: 'shift',
};
const ORDER = ['control', 'alt', 'shift', 'meta'];

/** Turns "Shift+CmdOrCtrl+A" into the one form that pages report, "control+shift+a". */
export function parseAccelerator(accelerator: string): string {
  const parts = accelerator.toLowerCase().split('+');
  const last = parts.pop() ?? '';
  const key = NAMED_KEYS[last] ?? last;
  const modifiers = parts.map((part) => MODIFIERS[part]);
  if (!KEY.test(key) || modifiers.includes(undefined)) {
    throw new TypeError(`Not an accelerator: ${accelerator}`);
  }
  return [...ORDER.filter((modifier) => modifiers.includes(modifier)), key].join('+');
}

const shortcuts = { menu: new Map<string, Run>(), global: new Map<string, Run>() };
const listeners: (() => void)[] = [];

export const onShortcutsChange = (listener: () => void): void => void listeners.push(listener);

export function setShortcuts(source: keyof typeof shortcuts, keys: ReadonlyMap<string, Run>): void {
  shortcuts[source] = new Map(keys);
  for (const listener of listeners) listener();
}

export const watchedKeys = (): readonly string[] => [
  ...shortcuts.menu.keys(),
  ...shortcuts.global.keys(),
];

export function pressShortcut(keys: string, window: unknown, isMenuIgnored: boolean): void {
  const run = shortcuts.global.get(keys) ?? (isMenuIgnored ? undefined : shortcuts.menu.get(keys));
  run?.(window);
}
