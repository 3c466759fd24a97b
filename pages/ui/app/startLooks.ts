/*
 * Creates the two stores for looks and copies the reading values onto the root element as style
 * properties. Both stores are loaded at the start and again when the reader reports a change, and
 * flushed when the page goes away.
 */
import type { Bridge } from '../../../src/bridge/channels';
import { desktopPlatform } from '../../../src/platform/desktopPlatform';
import {
  type AppearanceStore,
  createAppearanceStore,
  createFloatSettingsStore,
  type DesktopRecord,
  type FloatSettings,
  readingVariables,
  type SettingAccess,
} from '../stores/appearance';

export interface Looks {
  readonly appearance: AppearanceStore;
  readonly floatSettings: DesktopRecord<FloatSettings>;
}

/** Reads how the learner likes pages and floating subtitles, and shows it from the root on. */
export function startLooks(
  {
    reader,
    setExtras,
  }: Pick<Bridge, 'setExtras'> & {
    readonly reader: SettingAccess & Pick<Bridge['reader'], 'onChanged'>;
  },
  root: HTMLElement,
): Looks {
  const appearance = createAppearanceStore({ reader, platform: desktopPlatform(), setExtras });
  const floatSettings = createFloatSettingsStore(reader);

  // Subscribed before the first load, so what that load changes can reach the root too.
  appearance.subscribe(() => {
    for (const [name, value] of Object.entries(readingVariables(appearance.get()))) {
      root.style.setProperty(name, value);
    }
  });
  for (const store of [appearance, floatSettings]) {
    // A failed load is only logged, so the page starts all the same.
    store.load().catch((error) => console.warn('[Tessaline] 外观读不到：', error));
    addEventListener('pagehide', store.flush);
    addEventListener('beforeunload', store.flush);
  }
  // Another machine may have sent new ones.
  reader.onChanged(() => {
    // Unlike the first load, this one fails silently.
    for (const store of [appearance, floatSettings]) store.load().catch(() => undefined);
  });
  return { appearance, floatSettings };
}
