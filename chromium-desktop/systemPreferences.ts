// What macOS lets a program do. Elsewhere nobody asks, and everything is allowed.
import type { SystemPreferences } from 'electron';
import { record } from './records';

type MediaType = Parameters<SystemPreferences['getMediaAccessStatus']>[0];
type MediaStatus = ReturnType<SystemPreferences['getMediaAccessStatus']>;

export interface Permissions extends Readonly<Record<MediaType, MediaStatus>> {
  readonly accessibility: boolean;
  /** What the user says when the system asks about something that is not determined yet. */
  readonly willAllow: boolean;
}

let permissions: Permissions = {
  accessibility: false,
  screen: 'granted',
  microphone: 'granted',
  camera: 'granted',
  willAllow: true,
};

/** Plays the user in the system's settings. */
export function setPermissions(changes: Partial<Permissions>): void {
  permissions = { ...permissions, ...changes };
}

/** The system asks once, and remembers the answer. */
export function askFor(type: MediaType): boolean {
  if (permissions[type] === 'not-determined') {
    setPermissions({ [type]: permissions.willAllow ? 'granted' : 'denied' });
  }
  return permissions[type] === 'granted';
}

export const systemPreferences = {
  getMediaAccessStatus: (type: MediaType): MediaStatus => permissions[type],
  async askForMediaAccess(type: 'microphone' | 'camera'): Promise<boolean> {
    record('systemPreferences.askForMediaAccess', type);
    return askFor(type);
  },
  isTrustedAccessibilityClient(prompt: boolean): boolean {
    record('systemPreferences.isTrustedAccessibilityClient', prompt);
    return permissions.accessibility;
  },
};
