/*
 * Turns stored accelerators into text for people, and key presses into accelerators. For display,
 * each part of the accelerator is looked up as a modifier of the platform; the modifiers are
 * gathered in a set and written in the platform's order, and the other keys follow. For reading,
 * the physical key and the held modifiers of an event are joined with "+". Only two ways of naming
 * exist, mac and win.
 */
import { localize } from '../i18n';
import { type DesktopPlatform, namingPlatform } from '../platform/desktopPlatform';

type Modifier = 'command' | 'control' | 'option' | 'shift' | 'windows';

/**
 * Looked up in lower case. The same word can mean different keys: "super" is command on a Mac and
 * the Windows key elsewhere, while "cmdorctrl" becomes control there.
 */
const MODIFIERS: Readonly<Record<string, Readonly<Record<DesktopPlatform, Modifier>>>> = {
  mod: { mac: 'command', win: 'control' },
  cmdorctrl: { mac: 'command', win: 'control' },
  commandorcontrol: { mac: 'command', win: 'control' },
  command: { mac: 'command', win: 'windows' },
  cmd: { mac: 'command', win: 'windows' },
  super: { mac: 'command', win: 'windows' },
  ctrl: { mac: 'control', win: 'control' },
  control: { mac: 'control', win: 'control' },
  alt: { mac: 'option', win: 'option' },
  option: { mac: 'option', win: 'option' },
  shift: { mac: 'shift', win: 'shift' },
};

/** How each system writes its modifiers, in its own order. */
const SIGNS: Readonly<Record<DesktopPlatform, Partial<Record<Modifier, string>>>> = {
  mac: { control: '⌃', option: '⌥', shift: '⇧', command: '⌘' },
  win: { windows: 'Win', control: 'Ctrl', option: 'Alt', shift: 'Shift' },
};

const KEY_NAMES: Readonly<Record<string, string>> = {
  space: '空格',
  enter: '回车',
  return: '回车',
};

/**
 * Asks for own properties only, so that a part such as "constructor" doesn't find what every
 * object inherits.
 */
const own = <T>(table: Readonly<Record<string, T>>, key: string): T | undefined =>
  Object.hasOwn(table, key) ? table[key] : undefined;

/** The keys of an accelerator such as "CmdOrCtrl+Shift+K", as this system's users know them. */
export function shortcutKeyParts(accelerator: string, platform = namingPlatform()): string[] {
  // A set, since two spellings may name one modifier: "Super+Ctrl+ctrl+1" holds control once.
  const held = new Set<Modifier>();
  const keys: string[] = [];
  for (const part of accelerator.split('+')) {
    const name = part.toLowerCase();
    const modifier = own(MODIFIERS, name)?.[platform];
    if (modifier) held.add(modifier);
    else if (part) keys.push(localize(own(KEY_NAMES, name) ?? part));
  }
  // The order comes from SIGNS, not from the accelerator, so "Super+Ctrl+1" is ⌃⌘1 on a Mac.
  const signs = Object.entries(SIGNS[platform]).filter(([name]) => held.has(name as Modifier));
  return [...signs.map(([, sign]) => sign), ...keys];
}

export const formatShortcut = (accelerator: string, platform = namingPlatform()): string =>
  shortcutKeyParts(accelerator, platform).join(platform === 'mac' ? '' : '+');

/** What a shortcut needs of a key event. */
export interface PressedKey {
  readonly code: string;
  readonly ctrlKey: boolean;
  readonly altKey: boolean;
  readonly shiftKey: boolean;
  readonly metaKey: boolean;
}

/** The accelerator that was pressed; null without a modifier or for a key that can't have one. */
export function acceleratorFromEvent(
  event: PressedKey,
  platform = namingPlatform(),
): string | null {
  // Reads the key's place, not its character, which Shift or Option would change. "KeyK" gives K
  // and "Digit1" gives 1; "ShiftLeft" gives nothing, so a modifier pressed alone ends as null.
  const key = event.code === 'Space' ? 'Space' : event.code.match(/^(?:Key|Digit)(.)$/)?.[1];
  const modifiers = [
    event.ctrlKey && 'Control',
    event.altKey && 'Alt',
    event.shiftKey && 'Shift',
    event.metaKey && (platform === 'mac' ? 'Command' : 'Super'),
  ].filter((modifier) => modifier !== false);
  return key && modifiers.length > 0 ? [...modifiers, key].join('+') : null;
}
