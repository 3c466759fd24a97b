/*
 * Classes stored keys for sign-out, with the desktop's own keys looked up before the shared rules.
 */
import { type ClassOf, classOf, type KeyClass } from './keptAtSignOut';

/** The keys that only the desktop application stores. */
const DESKTOP_KEYS = new Map<string, KeyClass>([
  ['desktopUiLang', 'device'],
  ['desktopUiLangSettled', 'device'],
  ['desktopMtDefaulted', 'device'],
  ['wasEmpty', 'device'],
  ['readerSyncTick', 'device'],
  ['installLocationSkipped', 'device'],
  ['itemEpisodes', 'expire'],
  ['playQueue', 'keep'],
  ['mediaLibraryRoots', 'keep'],
  ['fileRoots', 'keep'],
]);

/**
 * Listed keys ignore the area: playQueue is 'keep' wherever it lies.
 */
export const desktopClassOf: ClassOf = (area, key) => DESKTOP_KEYS.get(key) ?? classOf(area, key);
