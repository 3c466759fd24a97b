import type { Settings } from '../../../src/settings/settings';
import type { SettingsStore } from '../../../src/settings/settingsStore';
import { createObservable, type Observable } from '../../../src/state/observable';

/** The settings as this page last heard them; null until the first read. */
export function createSettingsView({
  loadSettings,
  watchSettings,
}: Pick<SettingsStore, 'loadSettings' | 'watchSettings'>): Observable<Settings | null> {
  const settings = createObservable<Settings | null>(null);
  watchSettings(settings.set);
  loadSettings().then(
    (loaded) => settings.set(settings.get() ?? loaded), // a change may have come first
    (error) => console.error('[Tessaline] 没读到设置：', error),
  );
  return settings;
}
