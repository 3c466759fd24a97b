import { createSerialQueue } from '../state/serialQueue';
import { areaOf, storageItem } from '../storage/storageItem';
import { DEFAULT_SETTINGS, type Settings, type StoredSettings } from './allDefaults';
import { normalizeStored, sanitizeSettings, withDefaults } from './readSettings';
import { SWITCHED_ON_WITH_JAPANESE } from './switchedOnWithJapanese';

const RECORD_VERSION = 2;

export interface SettingsStore {
  loadSettings(): Promise<Settings>;
  /**
   * Changes some settings for the learner and answers all. Changes made at the same time, in either
   * page, stay.
   */
  saveSettings(patch: StoredSettings): Promise<Settings>;
  /**
   * Stores a whole record in place of the present one, unless `isCurrent` refuses what that has
   * become. Answers whether it did.
   */
  replaceSettings(
    record: unknown,
    isCurrent?: (stored: StoredSettings) => boolean,
  ): Promise<boolean>;
  /** What the user changed, without defaults. */
  readStoredSettings(): Promise<StoredSettings>;
  /** Lets the system's languages choose the interface again; the native language stays. */
  resetUiLang(): Promise<void>;
  /** Hears every change, whichever page made it. Returns its undo. */
  watchSettings(listener: (settings: Settings) => void): () => void;
  /** The defaults as they read for this user. */
  currentDefaults(): Settings;
}

/** What the user changed, of the stored record. */
export const readChosenSettings = (stored: unknown): StoredSettings =>
  sanitizeSettings(normalizeStored(stored));

export function createSettingsStore(): SettingsStore {
  const record = storageItem<unknown>('local:settings', { fallback: {} });
  const legacyFlag = storageItem<unknown>('local:uiLangLegacy', { fallback: false });
  const queue = createSerialQueue('settings');
  let lastFlag: boolean | undefined;
  let hasReadFalse = false;

  function keepFlag(value: unknown): boolean {
    lastFlag = value === true;
    if (!lastFlag) hasReadFalse = true;
    return lastFlag;
  }

  async function readFlag(): Promise<boolean> {
    try {
      return keepFlag(await legacyFlag.getValue());
    } catch (error) {
      console.warn('[Tessaline] 没读到老用户标记，先按读到过的算：', error);
      return lastFlag ?? false;
    }
  }

  const recordOf = (settings: StoredSettings) => ({ ...settings, v: RECORD_VERSION });

  async function loadSettings() {
    const [stored, isLegacyUser] = await Promise.all([record.getValue(), readFlag()]);
    return withDefaults(readChosenSettings(stored), isLegacyUser);
  }

  const saveSettings = (patch: StoredSettings) =>
    queue(async () => {
      if (Object.keys(patch).length === 0) return loadSettings();
      const stored = normalizeStored(await record.getValue());
      const { studyLang = DEFAULT_SETTINGS.studyLang } = sanitizeSettings(stored);
      const choosesJapanese = patch.studyLang === 'ja' && studyLang !== 'ja';
      const settings = sanitizeSettings({
        ...stored,
        ...patch,
        ...(choosesJapanese && SWITCHED_ON_WITH_JAPANESE),
        ...(patch.layout && { layoutChosen: true }),
      });
      // Of two machines' choices the later one counts.
      const settingsChangedAt = Date.now();
      await areaOf('local').set({ [record.key]: recordOf(settings), settingsChangedAt });
      return withDefaults(settings, await readFlag());
    });

  function watchSettings(listener: (settings: Settings) => void) {
    let isWatching = true;
    let knownFlag = hasReadFalse ? false : (lastFlag ?? false);

    async function followFlag(flag: boolean) {
      if (!isWatching || flag === knownFlag) return;
      knownFlag = flag;
      try {
        const stored = await record.getValue();
        if (isWatching) listener(withDefaults(readChosenSettings(stored), lastFlag ?? false));
      } catch (error) {
        console.warn('[Tessaline] 没读到设置，语言先不切：', error);
      }
    }

    const firstRead = readFlag();
    void firstRead.then(followFlag);
    const stopRecord = record.watch(async (stored) => {
      if (lastFlag === undefined) await firstRead;
      if (isWatching) listener(withDefaults(readChosenSettings(stored), lastFlag ?? false));
    });
    const stopFlag = legacyFlag.watch((value) => void followFlag(keepFlag(value)));
    return () => {
      isWatching = false;
      stopRecord();
      stopFlag();
    };
  }

  return {
    loadSettings,
    saveSettings,
    replaceSettings: (whole, isCurrent = () => true) =>
      queue(async () => {
        if (!isCurrent(readChosenSettings(await record.getValue()))) return false;
        await record.setValue(recordOf(sanitizeSettings(whole)));
        return true;
      }),
    readStoredSettings: async () => readChosenSettings(await record.getValue()),
    async resetUiLang() {
      const { nativeLang } = await loadSettings();
      await saveSettings({ uiLang: 'auto', nativeLang });
      await legacyFlag.setValue(false);
    },
    watchSettings,
    currentDefaults: () => withDefaults({}, lastFlag ?? false),
  };
}

/** The page's one store. */
export const {
  loadSettings,
  saveSettings,
  replaceSettings,
  readStoredSettings,
  resetUiLang,
  watchSettings,
  currentDefaults,
} = createSettingsStore();
