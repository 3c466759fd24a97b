// The user's settings: what each key means, its default and what a stored value must look like.
import { isUiLangSetting, resolveUiLang, type UiLangSetting } from '../i18n';
import { isRecord } from '../outsideData/checks';
import { firstStudyLang } from './firstStudyLang';
import { TAKE_DAYS } from './keptRecordings';
import { isStudyLang, type StudyLang } from './languagesToStudy';
import { isNativeLang, type NativeLang } from './languagesToTranslateInto';
import { CV_FONTS, type CvFontName } from './lensFonts';
import { LENS_TEXT_PX } from './lensTextSize';
import { PANEL_TABS, type PanelTab, TAB_KEYS } from './panelTabOrder';
import { LARGEST_PICTURE_SUBTITLES, SMALLEST_PICTURE_SUBTITLES } from './pictureSubtitleSize';
import { HIGHLIGHT_COLORS, type HighlightColor } from './savedWordColors';
import { isValidRepeatCount, isValidSpeed, type RepeatCount } from './speedAndRepeat';
import { INSIDE_THEMES, type InsideThemeId } from './subtitleColors';
import { isVideoMaskValueValid, VIDEO_MASK_DEFAULT, type VideoMaskBox } from './videoMaskBox';

interface Field<T> {
  readonly fallback: T;
  /** The value to keep of a stored one; undefined when it is no good. */
  readonly read: (stored: unknown) => T | undefined;
}

function field<T>(fallback: T, isValid: (stored: unknown) => boolean): Field<T> {
  return { fallback, read: (stored) => (isValid(stored) ? (stored as T) : undefined) };
}

const flag = (fallback: boolean) => field(fallback, (stored) => typeof stored === 'boolean');

const range = (
  fallback: number,
  least = Number.NEGATIVE_INFINITY,
  most = Number.POSITIVE_INFINITY,
) =>
  field<number>(
    fallback,
    (stored) => Number.isFinite(stored) && Number(stored) >= least && Number(stored) <= most,
  );

const oneOf = <const T>(fallback: NoInfer<T>, choices: readonly T[]) =>
  field<T>(fallback, (stored) => choices.includes(stored as T));

const maskField = (name: keyof VideoMaskBox) =>
  field(VIDEO_MASK_DEFAULT[name], (stored) => isVideoMaskValueValid(name, stored));

const isTextUpTo = (most: number) => (value: unknown) =>
  typeof value === 'string' && value.length <= most;

const KARAOKE_MODES = ['green', 'focus', 'word'] as const;
type KaraokeMode = (typeof KARAOKE_MODES)[number];

function readKaraokeMode(stored: unknown): KaraokeMode | undefined {
  const mode = stored === 'group' ? 'focus' : stored; // the older name
  return KARAOKE_MODES.find((known) => known === mode);
}

function readTabOrder(stored: unknown): readonly PanelTab[] | undefined {
  if (!Array.isArray(stored)) return undefined;
  const tabs = stored.filter((tab) => tab !== 'cues' && tab !== 'words'); // tabs of older builds
  const isWhole =
    tabs.length === PANEL_TABS.length && PANEL_TABS.every((tab) => tabs.includes(tab));
  return isWhole ? tabs : undefined;
}

export interface FloatBall {
  readonly side: 'left' | 'right';
  /** Part of the page's height, 0 to 1. */
  readonly y: number;
}

function readFloatBall(stored: unknown): FloatBall | undefined {
  if (!isRecord(stored)) return undefined;
  const { side, y } = stored;
  const isInside = typeof y === 'number' && y >= 0 && y <= 1;
  return isInside && (side === 'left' || side === 'right') ? { side, y } : undefined;
}

const isSiteList = (stored: unknown) =>
  Array.isArray(stored) &&
  stored.length <= 200 &&
  stored.every((site) => site !== '' && isTextUpTo(253)(site));

// Before a choice is made, the system's languages decide.
const defaultNativeLang: NativeLang = resolveUiLang('auto');

const FIELDS = {
  /** Subtitles on. */
  enabled: flag(true),
  uiLang: field<UiLangSetting>('auto', isUiLangSetting),
  studyLang: field<StudyLang>(firstStudyLang(), isStudyLang),
  /** The line in the study language. */
  showPrimary: flag(true),
  /** The line in the native language. */
  showSecondary: flag(true),
  /** Hide the native line until asked. */
  maskSecondary: flag(false),
  /** The native line only after the study line. */
  zhAfter: flag(false),
  zhOnPause: flag(false),
  nativeLang: field<NativeLang>(defaultNativeLang, isNativeLang),

  /** Subtitle size in `vw`; it stands for the height of the area below the picture, here 18 %. */
  fontVw: range(2.7),
  /** The readings over the words, and the words below them, as parts of the line's size. */
  kanaScale: range(1, 0.5, 1.2),
  bottomScale: range(0.8, 0.5, 1.2),
  /** Brightness of the study line, the native line and second texts. */
  toneTop: range(1),
  toneBottom: range(0.4),
  toneSecondary: range(0.7),

  furigana: flag(true),
  kanji: flag(true),
  katakanaEnglish: flag(true),
  /** Look up the English of katakana words online. */
  katakanaGoogle: flag(true),
  creatorsEntry: flag(true),
  thumbCaptionBadges: flag(true),
  karaoke: flag(true),
  karaokeMode: { fallback: 'focus', read: readKaraokeMode } as Field<KaraokeMode>,
  phraseColor: field(
    'auto',
    (stored) => typeof stored === 'string' && /^(auto|#[0-9a-fA-F]{6})$/.test(stored),
  ),
  colloquial: flag(true),
  structure: flag(false),
  /** The word-by-word gloss. */
  literal: flag(false),
  practiceSound: flag(true),
  /** Hide the site's own subtitles. */
  hideNative: flag(true),

  videoMask: flag(false),
  videoMaskWidth: maskField('width'),
  videoMaskHeight: maskField('height'),
  videoMaskX: maskField('x'),
  videoMaskY: maskField('y'),

  /** Pause after each line. */
  autoPause: flag(false),
  repeat: flag(false),
  repeatCount: field<RepeatCount>(3, isValidRepeatCount),
  speed: field<number>(1, isValidSpeed),
  /** Days that shadowing takes stay on this machine. */
  shadowKeepDays: oneOf(TAKE_DAYS[0], TAKE_DAYS),

  layout: oneOf('overlay', ['below', 'overlay']),
  layoutChosen: flag(false),
  /** Subtitles inside the video: size, distance from the bottom, shift, backing and look. */
  insideScale: range(1, SMALLEST_PICTURE_SUBTITLES, LARGEST_PICTURE_SUBTITLES),
  insidePos: range(0.06, 0, 0.9),
  insideX: range(0, -0.5, 0.5),
  insideBg: range(0.5, 0, 1),
  insideStyle: oneOf('backed', ['shadow', 'backed']),
  insideTheme: oneOf<InsideThemeId>(
    'graphite',
    INSIDE_THEMES.map(({ id }) => id),
  ),
  sidebar: flag(true),
  /** The side panel while subtitles are inside the video. */
  insideSidebar: flag(false),
  subtitleArea: flag(true),
  tabExplain: flag(true),
  tabBook: flag(true),
  tabSaved: flag(true),
  tabOrder: { fallback: PANEL_TABS, read: readTabOrder } as Field<readonly PanelTab[]>,

  /** The reading style: font, kana size in pixels, kanji size and brightness. */
  cvFont: oneOf<CvFontName>('gothic', Object.keys(CV_FONTS) as CvFontName[]),
  cvKanaPx: field<number>(
    18,
    (stored) =>
      Number.isInteger(stored) &&
      Number(stored) >= LENS_TEXT_PX.min &&
      Number(stored) <= LENS_TEXT_PX.max,
  ),
  cvKanjiScale: range(0.8, 0.5, 1),
  cvKanjiTone: range(0.5, 0, 1),
  cvTranslate: flag(true),
  cvTranslateLayout: oneOf('block', ['block', 'sentence']),
  /** The mark under saved words. */
  cvHighlight: oneOf<HighlightColor | 'off'>('yellow', [
    'off',
    ...(Object.keys(HIGHLIGHT_COLORS) as HighlightColor[]),
  ]),
  /** The voice that reads aloud; empty for the system's choice. */
  cvVoice: field('', isTextUpTo(200)),

  /** Host names where the web-page hover stays hidden. */
  floatHiddenSites: field<readonly string[]>([], isSiteList),
  floatBall: { fallback: { side: 'right', y: 0.8 }, read: readFloatBall } as Field<FloatBall>,
};

export type Settings = {
  readonly [Key in keyof typeof FIELDS]: (typeof FIELDS)[Key] extends Field<infer T> ? T : never;
};

/** What the user changed: checked, without defaults. */
export type StoredSettings = Partial<Settings>;

export const DEFAULT_SETTINGS = Object.fromEntries(
  Object.entries(FIELDS).map(([key, { fallback }]) => [key, fallback]),
) as unknown as Settings;

export const isOverlayLayout = ({ layout }: Pick<Settings, 'layout'>): boolean =>
  layout === 'overlay';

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
  for (const [key, { read }] of Object.entries(FIELDS)) {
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
