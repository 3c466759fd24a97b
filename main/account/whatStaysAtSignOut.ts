/**
 * Where a key lives, and how long. `device` keys belong to the machine. `keep` and `expire` keys
 * belong to a person; the latter are deleted some time after that person has signed out.
 */
export type KeyClass = 'device' | 'keep' | 'expire';

/**
 * The area matters only for the entries of MAIN_AREA; the other lists go by the key alone.
 */
export type ClassOf = (area: string, key: string) => KeyClass;

/**
 * Compared by exact name and before the keep and expire lists, so a name entered here counts as
 * the machine's even if a later list has it too.
 */
const DEVICE_KEYS = new Set([
  ...['accountStatus', 'installId', 'dictationInstallId', 'runVersion', 'updatedNotes'],
  ...['uiLangSettled', 'rulesStatus', 'translateCachePrunedAt', 'translateStatus'],
  ...['translateUsage', 'kataGoogle', 'explainCache', 'expandHint', 'videoLayout', 'scopeOwner'],
  ...['scopeSwitch', 'scopeSweptAt', 'savedSegment', 'rulesActive', 'rulesBadRev', 'updateReady'],
  ...['updateTried', 'updateCheck', 'updateSeen', 'updateNotice', 'playerReopen'],
  ...['playerReopenHidden', 'uiLangLegacy', 'float', 'explainNoticeDay', 'insideHint'],
  ...['reviewPrompt', 'oauthPending', 'linesHintShown', 'readerSizes', 'readerDrawerOpen'],
  ...['scopeIdbOwner', 'scopeIdbRename', 'scopeIdbForget', 'desktopOnboarded', 'welcomePick'],
  ...['lastStudyLang'],
  ...['recoveringSince', 'accountDeletion'],
]);
/**
 * Tested with startsWith, so it covers the bare key and every longer key that begins with it.
 */
const DEVICE_PREFIX = 'telemetry';

const KEEP_KEYS = new Set(['saved', 'lines', 'kivReports']);

const EXPIRE_KEYS = new Set([
  ...['settings', 'settingsChangedAt', 'guestSettings', 'newerSettings'],
  ...['flows', 'flowsAt', 'flowSession', 'accountPrefs', 'syncFlags', 'syncStatus'],
]);
const EXPIRE_PREFIXES = ['kivSeen:', 'kivRecent:'];

/**
 * These names are classed here only in the area 'main'. In 'local', 'vault:kiv-sync' matches no
 * list and ends as 'keep'.
 */
const MAIN_AREA: Partial<Record<string, KeyClass>> = {
  'vault:kiv-account': 'device',
  'vault:kiv-translate': 'device',
  'vault:kiv-sync': 'expire',
};

const sharedClassOf: ClassOf = (area, key) => {
  // Object.hasOwn keeps a key such as 'constructor' from finding what plain objects inherit, which
  // would then be returned as a class.
  const inMain = area === 'main' && Object.hasOwn(MAIN_AREA, key) ? MAIN_AREA[key] : undefined;
  if (inMain) return inMain;
  if (DEVICE_KEYS.has(key) || key.startsWith(DEVICE_PREFIX)) return 'device';
  if (KEEP_KEYS.has(key)) return 'keep';
  const expires = EXPIRE_KEYS.has(key) || EXPIRE_PREFIXES.some((prefix) => key.startsWith(prefix));
  // A key that no list knows is kept, so a new key survives sign-out until someone enters it in a
  // list.
  return expires ? 'expire' : 'keep';
};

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
 * The desktop names are asked first. 'itemEpisodes' is 'expire' through them, while the shared
 * rules alone would answer 'keep'.
 */
export const classOf: ClassOf = (area, key) => DESKTOP_KEYS.get(key) ?? sharedClassOf(area, key);
