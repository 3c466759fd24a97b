import { createContext, useContext } from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import type { Settings, TranscribeSettings } from '../../../src/settings/allDefaults';
import type { Observable } from '../../../src/state/observable';
import type { AccountStore } from '../account';
import { useObservable } from '../kit';
import type { AppearanceStore, DesktopRecord, FloatSettings } from '../stores/appearance';
import type { PatchedValue } from './patchedValue';

/** What the groups of the settings read and change. */
export interface SettingsTools {
  readonly bridge: Bridge;
  /** The settings record. Changes show at once; one that can't be stored is told and taken back. */
  readonly settings: PatchedValue<Settings>;
  readonly transcribing: PatchedValue<TranscribeSettings>;
  /** The look of pages, and habits that go with it. */
  readonly appearance: AppearanceStore;
  readonly floatSettings: DesktopRecord<FloatSettings>;
  readonly account: AccountStore;
  readonly isSignedIn: Observable<boolean>;
  /** Lists the keys that work inside the application. */
  showShortcuts(): void;
}

export const SettingsToolsContext = createContext<SettingsTools | null>(null);

export function useSettingsTools(): SettingsTools {
  const tools = useContext(SettingsToolsContext);
  if (!tools) throw new Error('Settings stand outside of the settings page');
  return tools;
}

/** The settings record inside a group: the page shows a group once it was read. */
export function useSettings(): Settings {
  const settings = useObservable(useSettingsTools().settings);
  if (!settings) throw new Error('The settings were not read yet');
  return settings;
}

/** One setting alone: what shows it is drawn anew when it changes, and only then. */
export function useSetting<Key extends keyof Settings>(key: Key): Settings[Key] {
  const value = useObservable(useSettingsTools().settings, (settings) => settings?.[key]);
  if (value === undefined) throw new Error('The settings were not read yet');
  return value;
}
