// The keys inside the application. The menu, the buttons' tips, the list of all keys and whatever
// hears a key read it here.
import { PLAYER_KEYS, STUDY_KEYS } from './keysWhileStudying';
import { latinKeyOf } from './latinKeyOf';
import { MENU_KEYS } from './menuKeys';
import { formatShortcut } from './shortcuts';

export const APP_KEYS = { ...STUDY_KEYS, ...PLAYER_KEYS, ...MENU_KEYS };

export type StudyAction = keyof typeof STUDY_KEYS;

/** The keys of a command as this system's users know them: "Ctrl+L", "⌘L". */
export const keysOf = (command: keyof typeof APP_KEYS): string => formatShortcut(APP_KEYS[command]);

/** A single key, as `latinKeyOf` names it when it is pressed. */
export const pressOf = (key: string): string => (key === 'Space' ? ' ' : key.toLowerCase());

const STUDY_ACTIONS = new Map(
  Object.entries(STUDY_KEYS).map(([action, key]) => [pressOf(key), action as StudyAction]),
);

/** What a pressed key does while something is studied. */
export const studyActionOf = (pressed: Parameters<typeof latinKeyOf>[0]): StudyAction | undefined =>
  STUDY_ACTIONS.get(latinKeyOf(pressed));
