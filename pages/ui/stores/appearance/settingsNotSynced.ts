// Of what the settings page offers, three things stay on this machine: who translates, which lies in
// `pages/background/translation/translateVault.ts` with its key; where subtitles stand at the start,
// `cinemaDefault`; and on Windows the switch below. All else goes with the account.
import type { DesktopPlatform } from '../../../../src/platform/desktopPlatform';
import type { Fields } from './desktopRecord';

/** The switch of the global shortcuts: Windows has one of its own, all other systems share one. */
export function createSettingsNotSynced(platform: DesktopPlatform) {
  const isWindows = platform === 'win';
  /** What the learner's other machines have. */
  let elsewhere: Fields = {};

  return {
    /** Puts this machine's own values in place of the shared ones. `isNew` has them stored. */
    read(stored: Fields): { readonly fields: Fields; readonly isNew: boolean } {
      const { global, globalWin, globalKeysReset } = stored;
      elsewhere = typeof global === 'boolean' ? { global } : {};
      const isKnown = typeof globalWin === 'boolean';
      const isNew = isWindows && !isKnown && typeof global === 'boolean';
      if (!isWindows || !(isKnown || isNew)) return { fields: stored, isNew };
      const own = isKnown ? globalWin : Boolean(globalKeysReset) && global === true;
      return { fields: { ...stored, global: own }, isNew };
    },
    /** Leaves the shared values as the other machines have them. */
    write(chosen: Fields): Fields {
      if (!isWindows || !('global' in chosen)) return chosen;
      const { global, ...shared } = chosen;
      return { ...shared, globalWin: global, globalKeysReset: true, ...elsewhere };
    },
  };
}
