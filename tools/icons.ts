// Writes the table of icons: `npm run icons`. Pictures come from Material Design Icons by name;
// where that set has none that fits, the path stands here.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import * as mdi from '@mdi/js';

/**
 * The names that the package exports. `MATERIAL` is checked against them, so a misspelt picture is
 * a type error.
 */
type Picture = keyof typeof mdi;

/**
 * An upright bar, 3 units wide with round ends. `x` is its left edge and `top` is where the
 * straight part begins, so the ends add 1.5 units above and below: `bar(4.5, 9.5, 5)` reaches from
 * 8 down to 16.
 */
const bar = (x: number, top: number, height: number) =>
  `M${x} ${top}a1.5 1.5 0 0 1 3 0v${height}a1.5 1.5 0 0 1-3 0Z`;
/**
 * A circle around `x` and `y`, made of two half arcs because one arc cannot end where it starts.
 * `dot(5, 18.5, 2.5)` starts at 2.5, goes 5 units to the right and comes back.
 */
const dot = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 0 1 ${radius * 2} 0a${radius} ${radius} 0 0 1-${radius * 2} 0Z`;
/**
 * A frame with two openings, a narrow one on the left and a wide one on the right. The openings
 * are drawn against the direction of the outline, so the usual nonzero fill leaves them empty. An
 * arrow added inside the wide one is filled again.
 */
const RAIL =
  'M5 4h14a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2ZM5 6v12h3V6ZM10 6v12h9V6Z';

/**
 * Several shapes may share one path, as each picture is a single string: `reorderDots` joins two
 * columns of three dots, and `replay` puts a triangle into the Material arrow. Each added shape
 * must begin with an absolute `M`, or it would start from where the last one ended.
 */
const DRAWN = {
  stop: 'M8 6h8a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2H8a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2Z',
  replay: `${mdi.mdiReplay}M10.25 10v6l4.5-3Z`,
  flow: `${dot(5, 18.5, 2.5)}${dot(12, 12, 2.5)}${dot(19, 5.5, 2.5)}M4.5 18 18.5 5l1 1.1-14 13Z`,
  structure: `${bar(4.5, 9.5, 5)}${bar(10.5, 5.5, 13)}${bar(16.5, 9.5, 5)}`,
  reorderDots: [9, 15].flatMap((x) => [6, 12, 18].map((y) => dot(x, y, 1.5))).join(''),
  railCollapse: `${RAIL}M15.8 8.5 12.3 12l3.5 3.5 1.2-1.2L14.7 12 17 9.7Z`,
  railExpand: `${RAIL}M13.2 8.5 16.7 12l-3.5 3.5-1.2-1.2 2.3-2.3L12 9.7Z`,
};

/**
 * The keys become the keys of the written `ICONS`, so renaming one changes what its users must ask
 * for. Two keys may share a picture, as `volume` and `speak` do.
 */
const MATERIAL = {
  // Playback
  prev: 'mdiSkipPrevious',
  next: 'mdiSkipNext',
  play: 'mdiPlay',
  pause: 'mdiPause',
  autoPause: 'mdiPauseCircle',
  repeat: 'mdiRepeat',
  count: 'mdiPound',
  speed: 'mdiSpeedometer',
  volume: 'mdiVolumeHigh',
  speak: 'mdiVolumeHigh',
  mute: 'mdiVolumeMute',
  playing: 'mdiVolumeMedium',
  mic: 'mdiMicrophone',
  robot: 'mdiRobotOutline',
  headphones: 'mdiHeadphones',
  video: 'mdiVideo',
  videoLines: 'mdiVideoOutline',
  fullscreen: 'mdiFullscreen',
  fullscreenExit: 'mdiFullscreenExit',
  queue: 'mdiPlaylistMusicOutline',
  queueAdd: 'mdiPlaylistPlus',

  // Subtitles and study
  clock: 'mdiClockOutline',
  link: 'mdiLinkVariant',
  subtitles: 'mdiSubtitlesOutline',
  subtitleArea: 'mdiDockBottom',
  sidebar: 'mdiDockRight',
  modeInside: 'mdiSubtitles',
  modeOutside: 'mdiDockTop',
  maskSecondary: 'mdiEyeOffOutline',
  peek: 'mdiEyeOutline',
  translate: 'mdiTranslate',
  language: 'mdiTranslateVariant',
  cues: 'mdiTextLong',
  words: 'mdiBookAlphabet',
  book: 'mdiNotebookOutline',
  explain: 'mdiLightbulbOutline',
  ai: 'mdiCreationOutline',
  colloquial: 'mdiForumOutline',
  subtext: 'mdiFrequentlyAskedQuestions',
  tone: 'mdiMessageTextOutline',
  style: 'mdiAccountVoice',
  persona: 'mdiAccount',
  dialect: 'mdiMapMarker',
  highlight: 'mdiMarker',
  kana: 'mdiSyllabaryHiragana',
  saved: 'mdiStar',
  unsaved: 'mdiStarOutline',
  flag: 'mdiFlagOutline',
  pin: 'mdiPin',
  pageEdit: 'mdiFileEditOutline',
  undo: 'mdiUndo',

  // States
  missing: 'mdiPlusCircle',
  done: 'mdiCheckCircle',
  ready: 'mdiCheckCircleOutline',
  failed: 'mdiAlertCircle',
  help: 'mdiHelpCircleOutline',
  info: 'mdiInformation',
  check: 'mdiCheck',
  blocked: 'mdiCancel',
  lock: 'mdiLockOutline',
  shield: 'mdiShieldOutline',
  synced: 'mdiCloudCheckOutline',
  unsynced: 'mdiCloudOffOutline',

  // Frame and files
  home: 'mdiHomeVariantOutline',
  channels: 'mdiPlayBoxOutline',
  library: 'mdiBookOpenVariant',
  sites: 'mdiMonitor',
  sidebarLeft: 'mdiDockLeft',
  listView: 'mdiFormatListText',
  gridView: 'mdiViewDashboardOutline',
  search: 'mdiMagnify',
  settings: 'mdiCogOutline',
  close: 'mdiClose',
  back: 'mdiArrowLeft',
  chev: 'mdiChevronRight',
  choose: 'mdiUnfoldMoreHorizontal',
  up: 'mdiArrowUp',
  down: 'mdiArrowDown',
  minus: 'mdiMinus',
  plus: 'mdiPlus',
  download: 'mdiDownload',
  delete: 'mdiTrashCanOutline',
  update: 'mdiSync',
  reload: 'mdiRefresh',
  external: 'mdiOpenInNew',
  power: 'mdiPower',
  options: 'mdiTuneVariant',
  account: 'mdiAccountCircle',
  mail: 'mdiEmailOutline',
  computer: 'mdiLaptop',
  apple: 'mdiApple',
  data: 'mdiDatabaseOutline',
  keyboard: 'mdiKeyboardOutline',
  plug: 'mdiConnection',
  folder: 'mdiFolderOutline',
  folderOpen: 'mdiFolderOpenOutline',
  folderNew: 'mdiFolderPlusOutline',
  web: 'mdiWeb',
  keepOne: 'mdiNumeric1BoxOutline',
  file: 'mdiFileOutline',
  copy: 'mdiContentCopy',
  picture: 'mdiImageOutline',
  edit: 'mdiPencilOutline',
  paste: 'mdiContentPaste',
  palette: 'mdiPaletteOutline',
  letterCase: 'mdiFormatLetterCase',
  fontSmaller: 'mdiFormatFontSizeDecrease',
  fontLarger: 'mdiFormatFontSizeIncrease',
} satisfies Record<string, Picture>;

/** Pictures that stand apart from the table: markers and the two that any screen may pass on. */
const SINGLE = {
  EXTRA_ICONS: { mtRobot: mdi.mdiRobotOutline },
  DOTS_PATH: mdi.mdiDotsHorizontal,
  MIC_PATH: mdi.mdiMicrophone,
};

/**
 * Typed as plain strings, so that a lookup by any picture's name gives a path.
 */
const pictures: Readonly<Record<Picture, string>> = { ...mdi };
/**
 * Each Material name is replaced by its path: `play` leads to `mdiPlay` and from there to the
 * drawing. The drawn ones come last and would win over a Material one with the same key.
 */
const icons = {
  ...Object.fromEntries(
    Object.entries(MATERIAL).map(([name, picture]) => [name, pictures[picture]]),
  ),
  ...DRAWN,
};
/**
 * One export for each entry, whether an object of paths or a single path: `ICONS`, `EXTRA_ICONS`,
 * `DOTS_PATH` and `MIC_PATH`. With `as const` the written module keeps the exact keys as types.
 */
const constants = Object.entries({ ICONS: icons, ...SINGLE }).map(
  ([name, value]) => `export const ${name} = ${JSON.stringify(value, null, 2)} as const;\n`,
);
const header =
  '// Written by `npm run icons`. One path each on a grid of 24 by 24 units, for one fill.\n// Most are from Material Design Icons, Apache License 2.0.\n\n';
// The whole module is replaced at each run, so changes belong in the tables above and not in the
// written result.
writeFileSync(
  fileURLToPath(new URL('../pages/ui/kit/icons/icons.generated.ts', import.meta.url)),
  header + constants.join('\n'),
);
