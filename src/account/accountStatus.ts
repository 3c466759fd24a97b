// What the background page publishes about the account and its sync, as the pages read it.
import { LINES_SYNCED_AT_FIRST } from '../settings/allDefaults';
import { storageItem } from '../storage/storageItem';

export interface AccountStatus {
  readonly state: string;
}

export const accountStatusItem = storageItem<AccountStatus | null>('local:accountStatus', {
  fallback: null,
});

export const syncStatusItem = storageItem<{
  readonly state: string;
  /** Where a failed run has stopped, and why. */
  readonly code?: string;
} | null>('local:syncStatus', { fallback: null });

export interface AccountPrefs {
  /** Whether saved lines follow the account; null until the user has decided. */
  readonly lines: {
    readonly on: boolean;
    /** When it was decided, in milliseconds. */
    readonly at?: number;
    /** Turned off, but the account still has the lines from before. */
    readonly hasLeftovers?: true;
  } | null;
}

export const accountPrefsItem = storageItem<AccountPrefs>('local:accountPrefs', {
  fallback: { lines: null },
});

/** Where the server allows lines to be synced. */
export interface SyncFlags {
  readonly line_youtube: boolean;
  readonly line_netflix: boolean;
}

export const syncFlagsItem = storageItem<SyncFlags>('local:syncFlags', {
  fallback: { line_youtube: true, line_netflix: true },
});

/** The settings of the person without an account, kept while somebody is signed in. */
export const guestSettingsItem = storageItem<unknown>('local:guestSettings', { fallback: null });

/**
 * Settings of a newer version, which this one can't use. They go back to the account with the
 * others, so that a visit of this version costs nothing.
 */
export const newerSettingsItem = storageItem<unknown>('local:newerSettings', { fallback: {} });

/** The switch of the web-page hover. */
export const floatItem = storageItem<{ readonly on: boolean }>('local:float', {
  fallback: { on: false },
});

export const isSignedIn = (status: AccountStatus | null | undefined): boolean =>
  status?.state === 'signed-in';

export const isLinesSyncOn = (prefs: AccountPrefs | null | undefined): boolean =>
  (prefs?.lines?.on ?? LINES_SYNCED_AT_FIRST) === true;

export function lineSyncAllowed(flags: SyncFlags | null | undefined, platform: string): boolean {
  if (platform === 'youtube') return flags?.line_youtube === true;
  return platform === 'netflix' && flags?.line_netflix === true;
}

/** Whether somebody has studied here. `items` is everything in the area `local`. */
export const hasLocalStudyData = (items: Readonly<Record<string, unknown>>): boolean =>
  (Array.isArray(items.saved) && items.saved.length > 0) ||
  Object.keys(items).some((key) => key.startsWith('kivSeen:'));
