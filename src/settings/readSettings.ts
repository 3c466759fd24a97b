// What is left of a stored record of settings, whichever version wrote it.
import { isRecord } from '../outsideData/checks';
import {
  DEFAULT_SETTINGS,
  SETTINGS,
  type Settings,
  type StoredSettings,
  TRANSCRIBING,
  type TranscribeSettings,
} from './allDefaults';
import { TAB_KEYS } from './choices/panelTabs';

/** Older builds wrote their defaults into the record, where they would look like choices. */
const LEGACY_DEFAULTS: Readonly<Record<string, readonly unknown[]>> = {
  enabled: [true],
  showPrimary: [true],
  showSecondary: [true],
  furigana: [true],
  kanji: [true],
  katakanaEnglish: [true],
  karaoke: [true],
  colloquial: [true],
  hideNative: [true],
  sidebar: [true],
  tabExplain: [true],
  tabBook: [true],
  tabSaved: [true],
  structure: [false],
  autoPause: [false],
  fontVw: [2.7],
  kanaScale: [1],
  toneTop: [1],
  toneBottom: [0.65, 0],
  toneSecondary: [0.65, 0.7],
  layout: ['below'],
  tabOrder: [['explain', 'cues', 'words', 'book', 'saved']],
  secondaryLang: ['zh-Hans'],
};

function isLegacyDefault(key: string, value: unknown): boolean {
  const defaults = Object.hasOwn(LEGACY_DEFAULTS, key) ? LEGACY_DEFAULTS[key] : undefined;
  const text = JSON.stringify(value);
  return defaults?.some((old) => JSON.stringify(old) === text) ?? false;
}

/** The stored record without the defaults of older builds, which wrote no version. */
export function normalizeStored(stored: unknown): Record<string, unknown> {
  if (!isRecord(stored)) return {};
  if (stored.v) return stored;
  return Object.fromEntries(
    Object.entries(stored).filter(([key, value]) => !isLegacyDefault(key, value)),
  );
}

/** Older records name the second subtitle track in place of the native language. */
function migrateSecondaryLang(record: Record<string, unknown>): Record<string, unknown> {
  if (!('secondaryLang' in record)) return record;
  const { secondaryLang, ...rest } = record;
  if (rest.nativeLang !== undefined) return rest;
  const kept = secondaryLang === 'zh-Hant' || secondaryLang === 'en' ? secondaryLang : 'zh-Hans';
  return {
    ...rest,
    nativeLang: kept,
    ...(secondaryLang === 'off' && rest.showSecondary === undefined && { showSecondary: false }),
  };
}

/** Reads a record of any origin field by field: a bad value costs only itself. */
export function sanitizeSettings(record: unknown): StoredSettings {
  const input = migrateSecondaryLang(isRecord(record) ? record : {});
  const settings: Record<string, unknown> = {};
  for (const [key, { read }] of Object.entries(SETTINGS)) {
    const value = Object.hasOwn(input, key) ? read(input[key]) : undefined;
    if (value !== undefined) settings[key] = value;
  }
  if (input.repeatCount === 1) {
    settings.repeatCount = 2;
    if (input.repeat === true) settings.repeat = false;
  }
  // Only a layout that the user chose keeps subtitles below the picture.
  if (settings.layout === 'below' && settings.layoutChosen !== true) delete settings.layout;
  const withSomeTab = TAB_KEYS.some((key) => settings[key] ?? DEFAULT_SETTINGS[key]);
  if (!withSomeTab) for (const key of TAB_KEYS) delete settings[key];
  return settings;
}

/**
 * The whole record. People who came from the old build (`isLegacyUser`) keep its Chinese interface
 * and translations until they choose.
 */
export function withDefaults(stored: StoredSettings, isLegacyUser: boolean): Settings {
  const settings = structuredClone({ ...DEFAULT_SETTINGS, ...stored });
  if (!isLegacyUser) return settings;
  return {
    ...settings,
    uiLang: settings.uiLang === 'auto' ? 'zh-Hans' : settings.uiLang,
    nativeLang: stored.nativeLang ?? 'zh-Hans',
  };
}

/** A bad value costs only itself. */
export const readTranscribeSettings = (
  desktop: Readonly<Record<string, unknown>> | null,
): TranscribeSettings =>
  Object.fromEntries(
    Object.entries(TRANSCRIBING).map(([name, { fallback, read }]) => [
      name,
      read(desktop?.[name]) ?? fallback,
    ]),
  ) as unknown as TranscribeSettings;
