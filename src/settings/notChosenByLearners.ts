import { isRecord } from '../outsideData/checks';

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
