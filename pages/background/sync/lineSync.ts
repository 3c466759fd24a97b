import {
  type AccountPrefs,
  accountPrefsItem,
  isLinesSyncOn,
  syncFlagsItem,
} from '../../../src/account/accountState';
import type { SignedInUser } from '../account';
import type { SyncApi } from './syncApi';
import type { SyncEngine } from './syncEngine';

/** The switch that lets saved lines follow the account. */
export interface LineSyncSwitch {
  setLines(on: boolean): Promise<void>;
  /** Another device, or this one, has turned it. */
  prefsChanged(before: AccountPrefs, after: AccountPrefs): Promise<void>;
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

  return {
    async setLines(on) {
      await accountPrefsItem.setValue({ lines: { on, at: now() } });
      if (on) {
        await sync.forget('line');
        await sync.rescan();
        return run();
      }
      // The switch goes first, so that the other devices stop before the lines are gone.
      await run();
      const user = await current();
      if (user) await api.purge(user.token, 'line');
      await sync.forget('line');
    },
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
