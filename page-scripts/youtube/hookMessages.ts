// How two scripts of ours talk inside the video site's page: the hook beside the site's own scripts,
// and the caption adapter in a world that the site can't see. All they share is the window, so the
// site can say the same: the checks are of shape only, and nobody trusts what comes.

import {
  isFlag,
  isNumberWithin,
  isOneOf,
  isRecord,
  isText,
  isTextList,
} from '../../src/outsideData/checks';
import { CHANNEL_ID, VIDEO_ID } from '../../src/youtube/address';
import { cleanMeta, type VideoMeta } from './tracks/videoMeta';

/**
 * Both directions travel over the same window, so each parser takes only the other side's mark and
 * skips what its own side has posted.
 */
const HOOK_SOURCE = 'kiv-hook';
const CS_SOURCE = 'kiv-cs';

/**
 * Two or three letters, then up to three parts of one to eight letters or digits: `ja` and
 * `zh-Hant-TW` pass, `english` doesn't.
 */
const LANG_CODE = /^[a-z]{2,3}(?:-[a-z0-9]{1,8}){0,3}$/i;
/**
 * Also caps the language lists and the keywords of `PLAYER_CAPS`, though not the `tracks` of a
 * `TRACKS` message.
 */
const MAX_TRACKS = 200;
const KINDS = ['manual', 'asr', 'forced'] as const;

/** A caption track as a player lists it. */
export interface RawTrack {
  readonly lang: string;
  readonly label: string;
  readonly kind: (typeof KINDS)[number];
  readonly format: string;
  readonly url: string;
}

/** Which languages a video has captions in. */
export interface CaptionInfo extends VideoMeta {
  readonly spoken: string | null;
  readonly manual: readonly string[];
  readonly auto: readonly string[];
}

export interface TracksMessage {
  readonly type: 'TRACKS';
  readonly platform: 'youtube' | 'netflix';
  readonly videoId: string;
  readonly title: string;
  readonly tracks: readonly RawTrack[];
  readonly unavailable?: readonly string[];
  /** Languages that the site can translate the captions into. */
  readonly translations?: readonly string[];
  /** The language that is spoken, where it is known. */
  readonly audioLang?: string;
}

/** Why there is no caption file, where the status doesn't tell. */
export type CaptionProblem = 'no-track' | 'foreign-address';

export interface CaptionMessage {
  readonly type: 'CAPTION';
  /**
   * Repeats the id of the `FETCH_CAPTION` that is being answered.
   */
  readonly requestId: number;
  /** Of the HTTP answer; 0 when there was none. */
  readonly status: number;
  /**
   * Null whenever the download gave no usable captions, even if the status is 200.
   */
  readonly text: string | null;
  /** As a rule a `CaptionProblem`; never to be shown. */
  readonly error: string | null;
}

export type HookMessage =
  | TracksMessage
  | CaptionMessage
  | {
      readonly type: 'PLAYER_CAPS';
      readonly videoId: string;
      readonly channelId: string | null;
      readonly info: CaptionInfo;
    }
  | { readonly type: 'YT_SUBSCRIBE'; readonly channelId: string }
  | {
      readonly type: 'AD_STATE';
      readonly platform: 'netflix';
      readonly videoId: string;
      readonly ad: boolean;
      readonly playerMs: number;
    }
  | {
      readonly type: 'AD_TICK';
      readonly platform: 'netflix';
      readonly videoId: string;
      readonly remainingMs: number;
    };

export type CsCommand =
  | { readonly type: 'SEEK'; readonly ms: number }
  | { readonly type: 'REQUEST_TRACKS' }
  | { readonly type: 'SET_RATE'; readonly rate: number }
  | { readonly type: 'LOAD_TEXT_TRACK'; readonly lang: string }
  | { readonly type: 'PLAYER_CAPS_ON'; readonly on: boolean }
  | {
      readonly type: 'FETCH_CAPTION';
      readonly requestId: number;
      readonly videoId: string;
      readonly lang: string;
      /** Made by speech recognition. */
      readonly asr: boolean;
      /** Translated by the site into this language. */
      readonly tlang: string | null;
    };

/**
 * A missing field is undefined and fails, so senders must write null out.
 */
const isTextOrNull = (value: unknown): value is string | null => value === null || isText(value);
/**
 * The upper bound is there to keep out Infinity; negative amounts fail too.
 */
const isAmount = (value: unknown) => isNumberWithin(value, 0, Number.MAX_VALUE);
const isPattern = (value: unknown, pattern: RegExp): value is string =>
  isText(value) && pattern.test(value);

const isRawTrack = (value: unknown): value is RawTrack =>
  isRecord(value) &&
  [value.lang, value.label, value.format, value.url].every(isText) &&
  isOneOf(KINDS, value.kind);

/**
 * An empty list passes: a video may have no captions of one sort.
 */
const isCodeList = (value: unknown): value is readonly string[] =>
  Array.isArray(value) &&
  value.length <= MAX_TRACKS &&
  value.every((code) => isPattern(code, LANG_CODE));

/**
 * Builds a new object from the known fields instead of passing the sender's on, so extra fields
 * are left behind. One bad field refuses the whole record.
 */
function cleanCaptions(value: unknown): CaptionInfo | null {
  if (!isRecord(value)) return null;
  const { spoken, manual, auto, kw, cat, pub } = value;
  if (!isCodeList(manual) || !isCodeList(auto)) return null;
  if (spoken !== null && !isPattern(spoken, LANG_CODE)) return null;
  // Only the length of the keyword list is checked here; its entries go to `cleanMeta` as they
  // came.
  if (kw !== undefined && !(Array.isArray(kw) && kw.length <= MAX_TRACKS)) return null;
  if (![cat, pub].every((text) => text === undefined || isText(text))) return null;
  return { spoken, manual: [...manual], auto: [...auto], ...cleanMeta({ kw, cat, pub }) };
}

/**
 * Takes the optional fields from `more`, where undefined passes but a wrong type doesn't. An empty
 * `tracks` passes as well, which lets a sender report a video without captions.
 */
const isTracks = ({ platform, videoId, title, tracks, ...more }: Record<string, unknown>) =>
  (platform === 'youtube' || platform === 'netflix') &&
  isText(videoId) &&
  isText(title) &&
  Array.isArray(tracks) &&
  tracks.every(isRawTrack) &&
  [more.unavailable, more.translations].every((list) => list === undefined || isTextList(list)) &&
  (more.audioLang === undefined || isText(more.audioLang));

/**
 * Whole numbers only, so a status of 1.5 is refused. Status and text aren't compared with each
 * other: a 200 with null text is valid.
 */
const isCaption = ({ requestId, status, text, error }: Record<string, unknown>) =>
  Number.isInteger(requestId) &&
  Number.isInteger(status) &&
  isTextOrNull(text) &&
  isTextOrNull(error);

/**
 * Returns null for whatever isn't a well-formed message of the hook, so listeners can pass all
 * window messages through it. A new message type needs its own case here, or it falls to the
 * default and is dropped.
 */
export function parseHookMessage(data: unknown): HookMessage | null {
  if (!isRecord(data) || data.source !== HOOK_SOURCE) return null;
  const { source, type, videoId, channelId } = data;
  // Only a cast, which checks nothing; it may be returned only after the case's own check has
  // passed.
  const asIs = data as unknown as HookMessage;
  // Shared by both ad messages, which exist for this one platform.
  const isOtherSite = data.platform === 'netflix' && isText(videoId);
  switch (type) {
    case 'TRACKS':
      return isTracks(data) ? asIs : null;
    case 'CAPTION':
      return isCaption(data) ? asIs : null;
    case 'PLAYER_CAPS': {
      const info = cleanCaptions(data.info);
      // Null is a valid answer for a channel that isn't known, while a malformed id refuses the
      // message.
      const isKnown = channelId === null || isPattern(channelId, CHANNEL_ID);
      if (!info || !isKnown || !isPattern(videoId, VIDEO_ID)) return null;
      // Put together from checked parts, with the cleaned `info` in place of the one that came.
      return { source, type, videoId, channelId, info } as HookMessage;
    }
    case 'YT_SUBSCRIBE':
      return isPattern(channelId, CHANNEL_ID) ? ({ source, type, channelId } as HookMessage) : null;
    case 'AD_STATE':
      return isOtherSite && isFlag(data.ad) && isAmount(data.playerMs) ? asIs : null;
    case 'AD_TICK':
      return isOtherSite && isAmount(data.remainingMs) ? asIs : null;
    default:
      return null;
  }
}

/**
 * Checks the fields that each command needs, since `obey` in the hook uses them without looking
 * again. Further fields are neither refused nor removed.
 */
function isCommand(data: Record<string, unknown>): boolean {
  switch (data.type) {
    case 'SEEK':
      // Refuses NaN and Infinity, which would otherwise reach the player's seek. Negative values
      // pass.
      return Number.isFinite(data.ms);
    case 'REQUEST_TRACKS':
      return true;
    case 'SET_RATE':
      // The range that the hook obeys: 0.5 passes, 2.51 is refused rather than cut down to 2.5.
      return isNumberWithin(data.rate, 0.5, 2.5);
    case 'LOAD_TEXT_TRACK':
      return isText(data.lang);
    case 'PLAYER_CAPS_ON':
      return isFlag(data.on);
    case 'FETCH_CAPTION':
      // All five fields must be there; `tlang` is null when no translation is wanted.
      return (
        Number.isInteger(data.requestId) &&
        isText(data.videoId) &&
        isText(data.lang) &&
        isFlag(data.asr) &&
        isTextOrNull(data.tlang)
      );
    default:
      return false;
  }
}

/**
 * Returns the same object that came, not a copy, once mark and shape fit.
 */
export const parseCsCommand = (data: unknown): CsCommand | null =>
  isRecord(data) && data.source === CS_SOURCE && isCommand(data)
    ? (data as unknown as CsCommand)
    : null;

function post(record: object): void {
  // Only the page itself hears it.
  const target = { targetOrigin: location.origin, transfer: [] };
  // Delivered later as a `message` event, so a sender can't count on an effect when this returns.
  postMessage(record, target);
}

/**
 * `source` is written after the spread, so it wins over one that the command might carry.
 */
export const postToHook = (command: CsCommand): void => post({ ...command, source: CS_SOURCE });
export const postToCs = (message: HookMessage): void => post({ ...message, source: HOOK_SOURCE });
