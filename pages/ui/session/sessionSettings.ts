import { friendlyError, isStaleContextError } from '../../../src/background/friendlyError';
import type { Settings, StoredSettings } from '../../../src/settings/allDefaults';
import { loadSettings, saveSettings, watchSettings } from '../../../src/settings/settingsStore';
import { layoutOverride } from '../stores/subtitlePlace';

/** The settings as they are in force for the study. */
export interface SessionSettings {
  get(): Settings;
  /** Hears every change, with the settings before it. Returns its undo. */
  watch(listener: (before: Settings) => void): () => void;
  /** Tries some out until the next change. */
  preview(change: StoredSettings): void;
  save(change: StoredSettings): Promise<void>;
  close(): void;
}

/** Where subtitles stand is decided for the whole page, over what is stored. */
const withPlace = (settings: Settings): Settings => ({
  ...settings,
  layout: layoutOverride.get() ?? settings.layout,
});

export async function openSessionSettings(flash: (text: string) => void): Promise<SessionSettings> {
  let stored = await loadSettings();
  let inForce = withPlace(stored);
  const listeners = new Set<(before: Settings) => void>();

  function use(settings: Settings) {
    const before = inForce;
    inForce = withPlace(settings);
    for (const listener of listeners) listener(before);
  }

  const watches = [
    watchSettings((settings) => {
      stored = settings;
      use(settings);
    }),
    layoutOverride.subscribe(() => use({ ...inForce, layout: stored.layout })),
  ];

  return {
    get: () => inForce,
    watch(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    preview: (change) => use({ ...inForce, ...change }),
    async save(change) {
      try {
        await saveSettings(change);
      } catch (error) {
        console.warn('[Tessaline] 设置没写进存储：', error);
        use(stored);
        flash(isStaleContextError(error) ? friendlyError(error) : '设置没写进存储');
      }
    },
    close() {
      for (const stop of watches) stop();
    },
  };
}
