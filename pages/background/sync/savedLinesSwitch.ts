import {
  type AccountPrefs,
  accountPrefsItem,
  isLinesSyncOn,
  syncFlagsItem,
} from '../../../src/account/accountStatus';
import type { SignedInUser } from '../account';
import type { SyncApi } from './syncApi';
import type { SyncEngine } from './syncEngine';

/** The switch that lets saved lines follow the account. */
export interface LineSyncSwitch {
  setLines(on: boolean): Promise<void>;
  /** Another device, or this one, has turned it. */
  prefsChanged(before: AccountPrefs, after: AccountPrefs): Promise<void>;
  /**
   * Deletes the account's lines where that is still due after the switch was turned off. For after a
   * run: with the lines the account forgets which ones were deleted.
   */
  clearLeftovers(): Promise<void>;
  /** Learns for which platforms the server takes lines. */
  refreshFlags(): Promise<void>;
}

export function createLineSyncSwitch(deps: {
  readonly sync: Pick<SyncEngine, 'forget' | 'rescan'>;
  readonly run: () => Promise<void>;
  readonly current: () => Promise<SignedInUser | null>;
  readonly api: Pick<SyncApi, 'flags' | 'purge'>;
  readonly now: () => number;
}): LineSyncSwitch {
  const { sync, run, current, api, now } = deps;

  async function clearLeftovers() {
    const { lines } = await accountPrefsItem.getValue();
    const user = lines?.hasLeftovers ? await current() : null;
    if (!user) return;
    await api.purge(user.token, 'line');
    const { lines: latest } = await accountPrefsItem.getValue();
    // It may have been turned on again meanwhile.
    if (latest?.hasLeftovers) {
      await accountPrefsItem.setValue({ lines: { on: false, at: latest.at } });
    }
  }

  return {
    async setLines(on) {
      if (on) {
        await accountPrefsItem.setValue({ lines: { on, at: now() } });
        await sync.forget('line');
        await sync.rescan();
        return run();
      }
      await accountPrefsItem.setValue({ lines: { on, at: now(), hasLeftovers: true } });
      // The switch goes first, so that the other devices stop before the lines are gone.
      await run();
      await sync.forget('line');
    },
    clearLeftovers,
    async prefsChanged(before, after) {
      const isOn = isLinesSyncOn(after);
      if (isLinesSyncOn(before) === isOn) return;
      await sync.forget('line');
      if (isOn) await sync.rescan();
    },
    async refreshFlags() {
      try {
        const user = await current();
        if (user) await syncFlagsItem.setValue(await api.flags(user.token));
      } catch {
        // The flags stay as they were.
      }
    },
  };
}
