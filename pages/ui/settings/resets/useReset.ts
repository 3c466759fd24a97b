/*
 * Compares the current values of five stores with their defaults and offers to write back those
 * that differ. The comparison is made anew at each render, so `canReset` follows the stores, and
 * `reset` writes what the latest render found. The look and the floating window are set at once;
 * the other three are saved and waited for.
 */
import { useState } from 'react';
import { desktopPlatform } from '../../../../src/platform/desktopPlatform';
import { useObservable } from '../../kit';
import { cinemaDefault } from '../../stores/subtitlePlace';
import type { SettingsGroupId } from '../settingsGroups';
import { useSettingsTools } from '../settingsTools';
import { useStorageItem } from '../useStorageItem';
import { defaultsToRestore } from './whatResetsRestore';

/** The way back to the defaults of these groups, where there is one. */
export function useReset(groups: readonly SettingsGroupId[]) {
  const tools = useSettingsTools();
  const settings = useObservable(tools.settings);
  const look = useObservable(tools.appearance);
  const float = useObservable(tools.floatSettings);
  const transcribing = useObservable(tools.transcribing);
  const cinema = useStorageItem(cinemaDefault);
  const [hasFailed, setHasFailed] = useState(false);

  // Falsy while `settings` or `transcribing` is missing, and null when nothing differs, so
  // `canReset` is false in both cases.
  const restored =
    settings &&
    transcribing &&
    defaultsToRestore(groups, { settings, look, float, transcribing, cinema }, desktopPlatform());

  async function reset() {
    // Without them nobody knows what there is to restore.
    setHasFailed(!settings || !transcribing);
    // Nothing to restore ends here too, but only missing values were marked as a failure above.
    if (!restored) return;
    if (restored.look) tools.appearance.set(restored.look);
    if (restored.float) tools.floatSettings.set(restored.float);
    try {
      // Stores without a difference leave undefined here, which `Promise.all` passes through. One
      // rejection is enough for `hasFailed`, while the other saves still run on.
      await Promise.all([
        restored.settings && tools.settings.saveNow(restored.settings),
        restored.transcribing && tools.transcribing.saveNow(restored.transcribing),
        restored.cinema && cinemaDefault.setValue(restored.cinema),
      ]);
    } catch (error) {
      console.error('[Tessaline] 没恢复成默认：', error);
      setHasFailed(true);
    }
  }
  return { canReset: Boolean(restored), hasFailed, reset };
}
