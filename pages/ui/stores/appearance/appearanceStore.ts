import type { ExtrasConfig } from '../../../../src/keys/whatGlobalKeysDo';
import type { DesktopPlatform } from '../../../../src/platform/desktopPlatform';
import {
  APPEARANCE,
  type AppearanceSettings,
  defaultAppearance,
} from '../../../../src/settings/allDefaults';
import { createNewest } from '../../../../src/state/newest';
import { createObservable, type Observable } from '../../../../src/state/observable';
import {
  createDesktopRecord,
  type DesktopRecord,
  type Fields,
  type SettingAccess,
} from './desktopRecord';
import { createSettingsNotSynced } from './settingsNotSynced';

export interface AppearanceStore extends DesktopRecord<AppearanceSettings> {
  /** Ids of the global shortcuts that another program holds. */
  readonly takenKeys: Observable<readonly string[]>;
  /** Lets the global shortcuts go, so that the page hears their keys. Returns its undo. */
  freeKeys(): () => void;
}

/** Bad values cost only themselves. Fields of other versions and systems travel along. */
function parseAppearance(fields: Fields, platform: DesktopPlatform): AppearanceSettings {
  const isFit = ([name, value]: readonly [string, unknown]) =>
    !Object.hasOwn(APPEARANCE, name) ||
    APPEARANCE[name as keyof AppearanceSettings].read(value) !== undefined;
  return {
    ...defaultAppearance(platform),
    ...Object.fromEntries(Object.entries(fields).filter(isFit)),
  };
}

interface AppearanceDeps {
  readonly reader: SettingAccess;
  readonly platform: DesktopPlatform;
  /** Tells the host about shortcuts and tray; it answers the shortcuts it could not take. */
  readonly setExtras?: (config: ExtrasConfig) => Promise<readonly string[]>;
}

export function createAppearanceStore({
  reader,
  platform,
  setExtras,
}: AppearanceDeps): AppearanceStore {
  const notSynced = createSettingsNotSynced(platform);

  function fromStored(stored: Fields) {
    // Each of these was given a new default once, for everybody.
    const resets = {
      ...(!stored.zhAfterReset && { zhAfter: APPEARANCE.zhAfter.fallback, zhAfterReset: true }),
      ...(!stored.hideMembersReset && {
        hideMembers: APPEARANCE.hideMembers.fallback,
        hideMembersReset: true,
      }),
    };
    const { fields, isNew } = notSynced.read(stored);
    return {
      fields: { ...fields, ...resets },
      isOutdated: isNew || Object.keys(resets).length > 0,
    };
  }

  const toStored = (chosen: Fields) =>
    notSynced.write({ ...chosen, zhAfterReset: true, hideMembersReset: true });

  const record = createDesktopRecord({
    reader,
    name: 'appearance',
    parse: (fields) => parseAppearance(fields, platform),
    fromStored,
    toStored,
    onLoaded() {
      // The host lets go of all shortcuts for a moment to take them again.
      if (JSON.stringify(extras()) !== lastTold) void configureExtras();
    },
  });

  const takenKeys = createObservable<readonly string[]>([]);
  const requests = createNewest();
  let lastTold = '';
  let areKeysFree = false;
  function extras(): ExtrasConfig {
    const { global, keys, tray } = record.get();
    return { global: global && !areKeysFree, keys, tray };
  }
  async function configureExtras() {
    if (!setExtras) return;
    const isNewest = requests.begin();
    const config = extras();
    lastTold = JSON.stringify(config);
    try {
      const taken = await setExtras(config);
      if (isNewest() && !areKeysFree) takenKeys.set(taken);
    } catch (error) {
      lastTold = '';
      console.warn('[Tessaline] 全局快捷键没设上：', error);
    }
  }

  return {
    ...record,
    takenKeys,
    freeKeys() {
      areKeysFree = true;
      void configureExtras();
      return () => {
        areKeysFree = false;
        void configureExtras();
      };
    },
    set(change) {
      record.set(change);
      if ('global' in change || 'keys' in change || 'tray' in change) void configureExtras();
    },
  };
}
