import { GLOBAL_KEYS } from '../../../../src/keys/whatGlobalKeysDo';
import type { DesktopPlatform } from '../../../../src/platform/desktopPlatform';
import {
  type AppearanceSettings,
  type CinemaDefault,
  DEFAULT_SETTINGS,
  DEFAULT_START_PLACE,
  defaultAppearance,
  type Settings,
  TRANSCRIBE_DEFAULTS,
  type TranscribeSettings,
} from '../../../../src/settings/allDefaults';
import { type FloatSettings, parseFloatSettings } from '../../stores/appearance';
import type { SettingsGroupId } from '../settingsGroups';

/** Everything that the settings page can change, as it is now. */
export interface ResetSnapshot {
  readonly settings: Settings;
  readonly look: AppearanceSettings;
  readonly float: FloatSettings;
  readonly transcribing: TranscribeSettings;
  /** Where subtitles stand at the start. */
  readonly cinema: CinemaDefault;
}

/** What a reset writes. */
export type Restored = { readonly [Store in keyof ResetSnapshot]?: Partial<ResetSnapshot[Store]> };

type Keys = {
  readonly [Store in Exclude<
    keyof ResetSnapshot,
    'cinema'
  >]?: readonly (keyof ResetSnapshot[Store])[];
} & { readonly cinema?: true };

/** Languages, the account and what was collected are no matter of defaults. */
const RESETS: Readonly<Record<SettingsGroupId, Keys>> = {
  general: { settings: ['enabled', 'tabExplain', 'tabBook', 'tabSaved', 'tabOrder'] },
  read: {
    settings: ['showSecondary', 'maskSecondary', 'zhOnPause', 'cvVoice'],
    look: ['level', 'kanji', 'articleStyle', 'zhAfter'],
  },
  subtitles: {
    settings: [
      ...(['showPrimary', 'kanji', 'furigana', 'katakanaEnglish', 'katakanaGoogle'] as const),
      ...(['colloquial', 'karaoke', 'karaokeMode', 'kanaScale', 'bottomScale', 'toneTop'] as const),
      ...(['toneBottom', 'toneSecondary', 'fontVw', 'insideScale', 'insideBg'] as const),
      'videoMask',
    ],
    float: ['bg', 'toolsBg', 'globalWidth'],
    cinema: true,
  },
  play: {
    settings: ['repeat', 'repeatCount', 'autoPause', 'speed'],
    look: ['repeatGap', 'progress', 'context'],
  },
  save: {
    settings: [
      ...(['cvHighlight', 'cvFont', 'cvKanaPx', 'cvKanjiScale', 'cvKanjiTone'] as const),
      ...(['cvTranslate', 'cvTranslateLayout'] as const),
    ],
    look: ['chime', 'global', 'keys', 'tray'],
  },
  transcribe: { transcribing: ['jaPrecise', 'transcribeLanguage', 'autoPrep', 'powerOnly'] },
  video: { look: ['subZh', 'hideMembers'] },
  about: {},
};

/** What is said before all groups are reset: change it with them. */
export const RESET_ALL_TEXTS = [
  '每一页的设置都回到默认值，改过的快捷键也一样。',
  '语言、账号、收藏、订阅、本机数据和 API Key 不动。',
];

export const ALL_GROUPS = Object.keys(RESETS) as readonly SettingsGroupId[];

/** Only macOS has what these are for; elsewhere they belong to the learner's other machines. */
const MAC_ONLY: readonly string[] = [...(RESETS.save.settings ?? []), 'jaPrecise'];

/** A shortcut that was chosen anew, but is the usual one, is no change. */
const usualKeys = (keys: AppearanceSettings['keys']) =>
  Object.entries(keys).every(([id, key]) =>
    GLOBAL_KEYS.some((usual) => usual.id === id && usual.keys === key),
  );

const isSame = (value: unknown, usual: unknown) => JSON.stringify(value) === JSON.stringify(usual);

/** What these groups have to write to be as they were at first; null where nothing differs. */
export function defaultsToRestore(
  groups: readonly SettingsGroupId[],
  now: ResetSnapshot,
  platform: DesktopPlatform,
): Restored | null {
  const defaults = {
    settings: DEFAULT_SETTINGS,
    look: defaultAppearance(platform),
    float: parseFloatSettings({}),
    transcribing: TRANSCRIBE_DEFAULTS,
  };

  function differing<Store extends keyof typeof defaults>(store: Store) {
    const value: Readonly<Record<string, unknown>> = { ...now[store] };
    const usual: Readonly<Record<string, unknown>> = { ...defaults[store] };
    const names = groups.flatMap((group): readonly PropertyKey[] => RESETS[group][store] ?? []);
    const changed = names
      .map(String)
      .filter((name) => platform === 'mac' || !MAC_ONLY.includes(name))
      .filter((name) =>
        store === 'look' && name === 'keys'
          ? !usualKeys(now.look.keys)
          : !isSame(value[name], usual[name]),
      );
    if (changed.length === 0) return {};
    return { [store]: Object.fromEntries(changed.map((name) => [name, usual[name]])) };
  }

  const isPlaced =
    groups.some((group) => RESETS[group].cinema) && now.cinema !== DEFAULT_START_PLACE;
  const restored: Restored = {
    ...differing('settings'),
    ...differing('look'),
    ...differing('float'),
    ...differing('transcribing'),
    ...(isPlaced && { cinema: DEFAULT_START_PLACE }),
  };
  return Object.keys(restored).length > 0 ? restored : null;
}
