import type { Settings } from '../../../src/settings/allDefaults';
import type { SettingsStore } from '../../../src/settings/settingsStore';
import { createObservable, type Observable } from '../../../src/state/observable';

const RETRY_MS = 5000;

/** The settings as this page last heard them; null until the first read. */
export function createLoadedSettings({
  loadSettings,
  watchSettings,
}: Pick<SettingsStore, 'loadSettings' | 'watchSettings'>): Observable<Settings | null> {
  const settings = createObservable<Settings | null>(null);
  watchSettings(settings.set);
  function read() {
    loadSettings().then(
      (loaded) => settings.set(settings.get() ?? loaded), // a change may have come first
      (error) => {
        console.error('[Tessaline] 没读到设置：', error);
        setTimeout(read, RETRY_MS);
      },
    );
  }
  read();
  return settings;
}
