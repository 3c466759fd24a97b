// What the view of the video site, the host and the application page tell each other. The view runs
// a stranger's page, so whatever comes out of it is checked here before anybody else sees it.
import type { Cue, RubySpan } from '../core/cue';
import { LONGEST_LINE } from '../core/cutLines';
import type { Episode, Track } from '../core/episode';
import { isFlag, isNumber, isOneOf, isRecord, isTextWithin } from '../outsideData/checks';
import { studyLangOfTrack } from '../settings/languagesToStudy';
import { normalizeVideoMaskBox, type VideoMaskBox } from '../settings/videoMaskBox';

/** The longest text in a message, in UTF-16 units: a line of subtitles. */
const TEXT_MAX = LONGEST_LINE;
/** The most lines in one track. */
export const CUES_MAX = 50_000;
const TRACK_KINDS = ['manual', 'asr', 'forced'] as const;
const CAPTION_KINDS = ['manual', 'asr'] as const;
const TRACKS_MAX = 50;
const LEVELS_MAX = 20;

/** The languages that the view chooses caption tracks by. */
export interface WebPrefs {
  readonly nativeLang: string;
  readonly studyLang: string;
}

export const DEFAULT_WEB_PREFS: WebPrefs = { nativeLang: 'zh-Hans', studyLang: 'ja' };

/** Where the view is. */
export interface WebNav {
  /** After a failed load the address that failed, not the page still shown. */
  readonly url: string;
  /** The video of a watch page. */
  readonly watchId: string | null;
  readonly title: string;
  /** The last load failed, or the view's process died. */
  readonly failed: boolean;
  /** There is a page to go back to that is no video. */
  readonly canBack: boolean;
}

/** Where the application page wants the view, in pixels of the window's content. */
export interface StageRect {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  /** No room is left for the video: the view is hidden, but goes on playing. */
  readonly covered: boolean;
  /** The view is part of the study page, which gets its plain keys. */
  readonly study: boolean;
}

export interface VideoMaskState extends VideoMaskBox {
  readonly on: boolean;
}

/** What hides the advertisements of one page. */
export interface AdblockCosmetics {
  readonly styles: string;
  /** Run in the page when its document starts. */
  readonly scripts: readonly string[];
}

/** A caption track of the video, as the learner chooses it. */
export interface CaptionChoice {
  readonly lang: string;
  readonly kind: (typeof CAPTION_KINDS)[number];
}

export interface TrackInfo extends CaptionChoice {
  readonly label: string;
}

/** The player, twelve times a second. */
export interface WebTick {
  readonly type: 'tick';
  /** Milliseconds of the video. It stands still during an advertisement. */
  readonly t: number;
  /** When `t` was read, in milliseconds since the epoch. */
  readonly at: number;
  readonly paused: boolean;
  readonly rate: number;
  /** An advertisement is showing. */
  readonly ad: boolean;
  /** Seconds; 0 during an advertisement and while it is unknown. */
  readonly dur: number;
  /** Null once, when a video has been left. */
  readonly id: string | null;
  readonly muted: boolean;
  readonly volume: number;
  /** The video can't be played here. */
  readonly blocked: boolean;
  readonly channel: string;
  /** "UC…" or "@handle". */
  readonly channelId?: string | null;
}

/** What the view reports. */
export type WebEvent =
  | WebTick
  | { readonly type: 'episode'; readonly episode: Episode }
  /** An empty text clears it. */
  | { readonly type: 'status'; readonly text: string }
  | { readonly type: 'notice'; readonly text: string }
  /** Another video begins. */
  | { readonly type: 'clear' }
  /** The video has no captions to study. */
  | { readonly type: 'absent' }
  | { readonly type: 'ad'; readonly ad: boolean; readonly remainingMs: number | null }
  | { readonly type: 'quality'; readonly levels: readonly string[]; readonly current: string }
  | {
      readonly type: 'tracks';
      readonly id: string;
      readonly tracks: readonly TrackInfo[];
      readonly audioLang?: string;
    }
  /** `done` is false while the learner is still dragging. */
  | { readonly type: 'mask'; readonly box: VideoMaskBox; readonly done: boolean }
  | { readonly type: 'maskClose' }
  /** Said by the host: the learner has clicked into the view. */
  | { readonly type: 'press' };

/** What the view is told to do. */
export type WebCommand =
  | { readonly type: 'seek'; readonly ms: number }
  | { readonly type: 'play' }
  | { readonly type: 'pause' }
  /** Silences everything on the page. */
  | { readonly type: 'hush' }
  | { readonly type: 'rate'; readonly rate: number }
  /** The player measures itself again. */
  | { readonly type: 'resize' }
  | { readonly type: 'quality'; readonly level: string }
  /** Null lets the view choose again. */
  | { readonly type: 'track'; readonly track: CaptionChoice | null }
  | { readonly type: 'reload'; readonly prefs?: WebPrefs }
  | { readonly type: 'muted'; readonly on: boolean }
  | { readonly type: 'volume'; readonly value: number }
  | { readonly type: 'prefs'; readonly prefs: WebPrefs }
  | { readonly type: 'mask'; readonly state: VideoMaskState };

/**
 * A script of the site could have the view report without end, so of each kind only the newest gets
 * through in this time. The player's ticks, which are the most frequent, never wait.
 */
export const REPORT_GAP_MS = 75;

/** A video has lines or has none; that another one begins is told besides. */
export const reportKind = ({ type }: WebEvent): string => (type === 'absent' ? 'episode' : type);

const isText = (value: unknown): value is string => isTextWithin(value, 0, TEXT_MAX);
const isAbsent = (value: unknown): value is null | undefined =>
  value === null || value === undefined;

const isListOf = <T>(
  value: unknown,
  most: number,
  isItem: (item: unknown) => item is T,
): value is readonly T[] => Array.isArray(value) && value.length <= most && value.every(isItem);

const isRuby = (value: unknown): value is RubySpan =>
  isRecord(value) && isNumber(value.start) && isNumber(value.end) && isText(value.reading);

const isCue = (value: unknown): value is Cue =>
  isRecord(value) &&
  [value.index, value.begin, value.end].every(isNumber) &&
  isText(value.text) &&
  isListOf(value.ruby, TEXT_MAX, isRuby);

const isTrack = (value: unknown): value is Track =>
  isRecord(value) &&
  isText(value.lang) &&
  isText(value.label) &&
  (value.kind === undefined || isOneOf(TRACK_KINDS, value.kind)) &&
  isListOf(value.cues, CUES_MAX, isCue);

export const isEpisode = (value: unknown): value is Episode =>
  isRecord(value) &&
  value.platform === 'youtube' &&
  isText(value.id) &&
  isText(value.title) &&
  isTrack(value.primary) &&
  (value.secondary === null || isTrack(value.secondary));

const isTick = (value: unknown): value is WebTick =>
  isRecord(value) &&
  [value.t, value.at, value.rate, value.dur, value.volume].every(isNumber) &&
  [value.paused, value.ad, value.muted, value.blocked].every(isFlag) &&
  (value.id === null || isText(value.id)) &&
  isText(value.channel) &&
  (isAbsent(value.channelId) || isText(value.channelId));

const isYtTrack = (value: unknown): value is TrackInfo =>
  isRecord(value) &&
  isText(value.lang) &&
  isText(value.label) &&
  isOneOf(CAPTION_KINDS, value.kind);

const isQuality = (value: unknown): value is string =>
  typeof value === 'string' && /^[a-z0-9_]{1,20}$/.test(value);

const isMaskBox = (value: unknown): value is VideoMaskBox =>
  isRecord(value) && [value.x, value.y, value.width, value.height].every(isNumber);

/** Lets through what the view may say, and builds it anew from its known fields. */
export function parseWebEvent(raw: unknown): WebEvent | null {
  if (!isRecord(raw)) return null;
  switch (raw.type) {
    case 'tick':
      return isTick(raw) ? raw : null;
    case 'episode':
      return isEpisode(raw.episode)
        ? { type: 'episode', episode: raw.episode }
        : { type: 'status', text: '字幕加载失败：内容不对' };
    case 'status':
    case 'notice':
      return isText(raw.text) ? { type: raw.type, text: raw.text } : null;
    case 'clear':
    case 'absent':
    case 'maskClose':
      return { type: raw.type };
    case 'ad': {
      const { ad, remainingMs } = raw;
      const isKnown = isFlag(ad) && (remainingMs === null || isNumber(remainingMs));
      return isKnown ? { type: 'ad', ad, remainingMs } : null;
    }
    case 'quality': {
      const { levels, current } = raw;
      const isKnown = isListOf(levels, LEVELS_MAX, isQuality) && isQuality(current);
      return isKnown ? { type: 'quality', levels: levels, current } : null;
    }
    case 'tracks':
      return readTracks(raw);
    case 'mask': {
      const { box, done } = raw;
      if (!isMaskBox(box) || !isFlag(done)) return null;
      return { type: 'mask', box: normalizeVideoMaskBox(box), done };
    }
    default:
      return null;
  }
}

function readTracks({ id, tracks, audioLang }: Record<string, unknown>): WebEvent | null {
  if (!isText(id) || !isListOf(tracks, TRACKS_MAX, isYtTrack)) return null;
  if (!isAbsent(audioLang) && !isText(audioLang)) return null;
  const known = tracks.map(({ lang, label, kind }) => ({
    lang,
    label,
    kind,
  }));
  return { type: 'tracks', id, tracks: known, ...(audioLang && { audioLang }) };
}

/** Some videos have more tracks than a message may hold: those that can be studied come first. */
export function fitTracks(tracks: readonly TrackInfo[]): readonly TrackInfo[] {
  if (tracks.length <= TRACKS_MAX) return tracks;
  const isStudied = ({ lang }: TrackInfo) => studyLangOfTrack(lang) !== null;
  const others = tracks.filter((track) => !isStudied(track));
  return [...tracks.filter(isStudied), ...others].slice(0, TRACKS_MAX);
}

export function readWebPrefs(value: unknown): WebPrefs | null {
  if (!isRecord(value) || !isText(value.nativeLang) || !isText(value.studyLang)) return null;
  return { nativeLang: value.nativeLang, studyLang: value.studyLang };
}

export function readStageRect(value: unknown): StageRect | null {
  if (!isRecord(value)) return null;
  const { x, y, width, height, covered, study } = value;
  if (!isNumber(x) || !isNumber(y) || !isNumber(width) || !isNumber(height)) return null;
  return { x, y, width, height, covered: covered === true, study: study === true };
}
