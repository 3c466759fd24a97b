/*
 * Turns one batch of storage changes into calls on the sync: it notes that something changed, then
 * asks for a run at a delay that depends on which keys were touched. Changes of the account's
 * preferences go separately to the switch for lines, with their old and new values.
 */
import { type AccountPrefs, accountPrefsItem } from '../../../src/account/accountStatus';
import { PLACE_SENT_EVERY_MS } from '../../../src/core/placeSavedEvery';
import { LINES_KEY } from '../../../src/saved';
import type { KvChange } from '../../../src/storage/kvChange';
import { REPORTS_KEY, recentKey, seenKey } from '../../../src/studyRecords';
import { logged } from '../logged';
import type { LineSyncSwitch } from './savedLinesSwitch';
import type { SyncEngine } from './syncEngine';
import type { SyncRunner } from './whenToSync';

const SENT_SOON = ['settings', 'saved', REPORTS_KEY, LINES_KEY, 'readerSyncTick'];
const isPosition = (key: string) => key.startsWith(seenKey('')) || key.startsWith(recentKey(''));

/**
 * A preference never stored, or just removed, has no value on that side, so the fallback stands in
 * for it.
 */
const prefsOf = (stored: unknown) => (stored ?? accountPrefsItem.fallback) as AccountPrefs;

/** Answers the changes of the local storage area with a sync soon after. */
export function createSyncTriggers(deps: {
  readonly sync: Pick<SyncEngine, 'noteChange'>;
  readonly runner: Pick<SyncRunner, 'request'>;
  readonly lineSync: Pick<LineSyncSwitch, 'prefsChanged'>;
}): (changes: KvChange['changes']) => void {
  const { sync, runner, lineSync } = deps;

  return (changes) => {
    const keys = Object.keys(changes);
    // A change of 'flows' alone is noted but asks for no run; it waits for whichever comes next.
    // Positions stored together with a key of SENT_SOON go out at the shorter, default delay.
    if (keys.some((key) => ['flows', ...SENT_SOON].includes(key) || isPosition(key))) {
      sync.noteChange();
    }
    // One request is enough for everything that was stored together.
    if (keys.some((key) => SENT_SOON.includes(key))) runner.request();
    else if (keys.some(isPosition)) runner.request(PLACE_SENT_EVERY_MS);
    const prefs = changes[accountPrefsItem.key];
    if (prefs) {
      void logged('[Tessaline] 开关变了以后没处理完：', () =>
        lineSync.prefsChanged(prefsOf(prefs.oldValue), prefsOf(prefs.newValue)),
      );
    }
  };
}
