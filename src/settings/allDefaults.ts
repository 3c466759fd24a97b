// What everything is at first, until the learner changes it: on or off, open or folded, how large, how
// loud, which tab, which order. For settings also which values they may have.
import { firstNativeLang, firstStudyLang, isUiLangSetting, type UiLangSetting } from '../i18n';
import { isRecord, isText } from '../outsideData/checks';
import type { DesktopPlatform } from '../platform/desktopPlatform';
import { CV_FONTS, type CvFontName } from './choices/lensFonts';
import { type PanelTab, TAB_SETTING_KEYS } from './choices/panelTabs';
import { TAKE_DAYS } from './choices/recordingsKept';
import { HIGHLIGHT_COLORS, type HighlightColor } from './choices/savedWordColors';
import { isValidRepeatCount, isValidSpeed, type RepeatCount } from './choices/speedAndRepeat';
import {
  LARGEST_PICTURE_SUBTITLES,
  LENS_KANA_PX,
  LENS_KANJI_SIZES,
  READING_SIZES,
  ROWS_ABOVE,
  ROWS_BELOW,
  SMALLEST_PICTURE_SUBTITLES,
} from './choices/textSizeRanges';
import { isStudyLang, type StudyLang } from './languagesToStudy';
import { isNativeLang, type NativeLang } from './languagesToTranslateInto';
import {
  type Field,
  field,
  firstValuesOf,
  flag,
  oneOf,
  range,
  type ValuesOf,
  whole,
} from './settingField';
import { isVideoMaskValueValid, type VideoMaskBox } from './videoMaskBox';

/** Where the bar over subtitles of the picture lies, in percent of it. */
export const VIDEO_MASK_DEFAULT: VideoMaskBox = { x: 11, y: 78, width: 78, height: 10 };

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
  const all = Object.keys(TAB_SETTING_KEYS);
  const isWhole = tabs.length === all.length && all.every((tab) => tabs.includes(tab));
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

/** The learner's settings, which go with the account. */
export const SETTINGS = {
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
  nativeLang: field<NativeLang>(firstNativeLang(), isNativeLang),

  /** Subtitle size in `vw`; it stands for the height of the area below the picture, here 18 %. */
  fontVw: range(2.7),
  /** The readings over the words, and the words below them, as parts of the line's size. */
  kanaScale: range(1, 0.5, ROWS_ABOVE.max),
  bottomScale: range(0.8, ROWS_BELOW.min, ROWS_BELOW.max),
  /** Brightness of the study line, the native line and second texts. */
  toneTop: range(1),
  toneBottom: range(0.4),
  toneSecondary: range(0.7),

  furigana: flag(true),
  kanji: flag(true),
  katakanaEnglish: flag(true),
  /** Look up the English of katakana words online. */
  katakanaGoogle: flag(true),
  creatorsEntry: flag(true), // kept for other versions
  thumbCaptionBadges: flag(true), // kept for other versions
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
  shadowKeepDays: oneOf(7, TAKE_DAYS),

  layout: oneOf('overlay', ['below', 'overlay']),
  layoutChosen: flag(false),
  /** Subtitles inside the video: their size and backing. Where they stand is `DEFAULT_FLOAT`'s. */
  insideScale: range(1, SMALLEST_PICTURE_SUBTITLES, LARGEST_PICTURE_SUBTITLES),
  insidePos: range(0.06, 0, 0.9), // kept for other versions
  insideX: range(0, -0.5, 0.5), // kept for other versions
  insideBg: range(0.5, 0, 1),
  insideStyle: oneOf('backed', ['shadow', 'backed']), // kept for other versions
  /** Kept for other versions. */
  insideTheme: oneOf('graphite', ['graphite', 'amber', 'mint', 'ocean', 'sakura', 'paper']),
  sidebar: flag(true),
  /** The side panel while subtitles are inside the video. */
  insideSidebar: flag(false),
  subtitleArea: flag(true),
  tabExplain: flag(true),
  tabBook: flag(true),
  tabSaved: flag(true),
  /** The list of lines is always there, as the second tab. */
  tabOrder: { fallback: ['explain', 'book', 'saved'], read: readTabOrder } as Field<
    readonly PanelTab[]
  >,

  /** The reading style: font, kana size in pixels, kanji size and brightness. */
  cvFont: oneOf<CvFontName>('gothic', Object.keys(CV_FONTS) as CvFontName[]),
  cvKanaPx: whole(18, LENS_KANA_PX.min, LENS_KANA_PX.max),
  cvKanjiScale: range(0.8, LENS_KANJI_SIZES.min, LENS_KANJI_SIZES.max),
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

  /** Kept for other versions: host names where the web-page hover stays hidden, and its place. */
  floatHiddenSites: field<readonly string[]>([], isSiteList),
  floatBall: { fallback: { side: 'right', y: 0.8 }, read: readFloatBall } as Field<FloatBall>,
};

export type Settings = ValuesOf<typeof SETTINGS>;

/** What the user changed: checked, without defaults. */
export type StoredSettings = Partial<Settings>;

export const DEFAULT_SETTINGS: Settings = firstValuesOf(SETTINGS);

/** The panel's tab when a study begins; `cues` is the list of lines, which is always there. */
export const OPEN_AT_FIRST: PanelTab | 'cues' = 'explain';

export const isOverlayLayout = ({ layout }: Pick<Settings, 'layout'>): boolean =>
  layout === 'overlay';

const isKeys = (stored: unknown) => isRecord(stored) && Object.values(stored).every(isText);

/** The look of the application's window and a few habits that go with it. */
export const APPEARANCE = {
  /** How large texts to study are: a place in `READING_SIZES`. */
  level: whole(3, 0, READING_SIZES.length - 1),
  /** Brightness of kanji in percent; 70 is the theme's own colour. */
  kanji: range(70, 0, 100),
  color: oneOf('system', ['system', 'dark']),
  /** A sound when something is saved. */
  chime: flag(true),
  /** Global shortcuts work, on this machine. On a Mac they do from the start. */
  global: flag(false),
  /** The user's own accelerators, by shortcut id. */
  keys: field<Readonly<Record<string, string>>>({}, isKeys),
  tray: flag(true),
  /** The Chinese line: subtitles of the source where it has some, or always a machine's. */
  subZh: oneOf('sub', ['sub', 'mt']),
  zhAfter: flag(false),
  articleZhAfter: flag(false), // kept for other versions
  /** Articles open in the reading style. */
  articleStyle: flag(false),
  /** Kept for other versions: here `PAUSE_BETWEEN_PLAYS` is the pause between two plays of a line. */
  repeatGap: range(0.5, 0),
  progress: oneOf('bar', ['bar', 'ticks']),
  /** Show the lines around the current one. */
  context: flag(false),
  hideMembers: flag(true),
};

export type AppearanceSettings = ValuesOf<typeof APPEARANCE>;

export const defaultAppearance = (platform: DesktopPlatform): AppearanceSettings => ({
  ...firstValuesOf(APPEARANCE),
  global: platform === 'mac',
});

/** The line over the picture, and the one over other applications. */
export const DEFAULT_FLOAT = {
  /** Behind the line and behind its tools: `#` and six hexadecimal digits. */
  bg: { kind: 'solid', color: '#000000', alpha: 1 },
  toolsBg: { kind: 'solid', color: '#000000', alpha: 1 },
  /** Over the picture: its middle, as parts of the stage; `y` counts from the bottom. */
  stagePos: { x: 0.5, y: 0.06 },
  /** Over other applications: a part of the screen's width, the text in pixels and its scale. */
  globalWidth: 0.6,
  globalPx: 26,
  globalScale: 1,
  globalTheme: 'graphite',
} as const;

/** Where subtitles stand when the application starts: as last time, or always in one place. */
export type CinemaDefault = 'last' | Settings['layout'];
export const DEFAULT_START_PLACE: CinemaDefault = 'last';

/** How recordings get their subtitles. Kept among the fields of the reader's setting `desktop`. */
export const TRANSCRIBING = {
  /** "auto" goes by the feed, then by the study language. */
  transcribeLanguage: field('auto', isText),
  /** New episodes of sources in use are prepared by themselves. */
  autoPrep: flag(false),
  /** Nothing starts by itself on battery. */
  powerOnly: flag(true),
  /** Episodes that were heard to the end lose their sound. */
  deleteFinished: flag(true),
  /** The learner brought a model of their own. */
  jaPrecise: flag(false),
};

export type TranscribeSettings = ValuesOf<typeof TRANSCRIBING>;
export const TRANSCRIBE_DEFAULTS: TranscribeSettings = firstValuesOf(TRANSCRIBING);

/** Who translates what has no translation, and whether that is so from the first start on. */
export const TRANSLATOR_AT_FIRST = { provider: 'google', isOn: true } as const;

/** Whether who has an account gets mail about the product, until the learner has decided. */
export const NEWS_BY_MAIL_AT_FIRST = true;

/** Whether saved lines go with the account, until the learner has decided. */
export const LINES_SYNCED_AT_FIRST = false;

/** Whether the sidebar stands beside lists, beside what is studied, and in a narrow window. */
export const SIDEBAR_AT_FIRST = { lists: true, study: false, narrow: false };

/** 0 to 1. */
export const FIRST_VOLUME = 1;

/** The switches of the play queue: go on with the next when one has ended, transcribe ahead. */
export const QUEUE_AT_FIRST = { autoNext: true, prepAhead: true };

/** How much room downloads may take, in gigabytes. */
export const ROOM_FOR_DOWNLOADS_AT_FIRST = 10;

/** Whether new episodes are prepared, or new articles fetched, of what one subscribes to. */
export const PREPARED_WHEN_SUBSCRIBED_AT_FIRST = true;

/** Whether subtitles that are chosen hold for the whole channel, show or folder. */
export const SUBTITLES_FOR_GROUP_AT_FIRST = true;

/** The tabs above home, and whether it shows cards or a list. */
export const HOME_AT_FIRST = { scope: 'rec', kind: 'all', layout: 'grid' } as const;

/** Which items of a subscription are listed, and how. */
export const SUBSCRIPTION_AT_FIRST = { filter: 'all', layout: 'list' } as const;

/** In which order subscriptions stand in the sidebar. */
export const SUBSCRIPTION_ORDER_AT_FIRST = 'manual';

/** The page of what was saved: its tab, and what the tabs list. */
export const SAVED_AT_FIRST = {
  tab: 'lines',
  words: { filter: 'all', order: 'time' },
  clips: 'all',
} as const;

/** Beside what is studied: what was saved from this episode, or from all. */
export const SAVED_IN_PANEL_AT_FIRST = 'episode';

/** Casual expressions of what was played already, or of the whole episode; and of which kind. */
export const CASUAL_SPEECH_AT_FIRST = { scope: 'seen', cat: 'all' } as const;

/** The books' page: free books or the learner's own; and how a book opens that can be heard and read. */
export const BOOKS_AT_FIRST = { tab: 'official', kind: 'all', way: 'listen' } as const;

/** The picture of a line that is shared. */
export const SHARED_CARD_AT_FIRST = { look: 'paper', hasCode: false } as const;

/** Where the text of a card comes from that the learner writes. */
export const WRITTEN_CARD_SOURCE_AT_FIRST = 'proverb';

/** The group with which the settings open. */
export const SETTINGS_GROUP_AT_FIRST = 'general';

/** Which parts are unfolded. */
export const UNFOLDED_AT_FIRST = {
  foldersOfFilmsInSidebar: false,
  playedInQueue: true,
  translationOfExplainedLine: false,
  longNotesOfExplanation: false,
  recentLinesWithExpressions: false,
  /** In the learning panel, by the episode that they are from. */
  savedLinesOfThisEpisode: true,
  savedLinesOfOtherEpisodes: false,
};

/** Whether signing out also deletes what this machine keeps for the account. */
export const ERASED_AT_SIGN_OUT_AT_FIRST = false;

/** Whether keys sound while text from other programs is typed. */
export const LENS_TYPING_SOUND_AT_FIRST = true;
