// Reads what the video site's player says about a video and its caption tracks.

import { isRecord } from '../../../src/outsideData/checks';
import { CHANNEL_ID, VIDEO_ID } from '../../../src/youtube/address';
import type { CaptionInfo, CaptionProblem } from '../hookMessages';
import {
  type AudioInfo,
  audioTracksOf,
  captionAudioTracksOf,
  mergeAudioInfo,
  NO_AUDIO,
  normLang,
} from './audioTracks';
import type { VideoTexts } from './languageByLetters';
import { detectManualLang, spokenFrom, usableAutoOf } from './spokenLanguage';
import { cleanMeta } from './videoMeta';

/**
 * Serves both as the base for relative caption addresses and as the only origin they may have.
 */
const SITE = 'https://www.youtube.com';

interface CaptionCodes {
  readonly manual: readonly string[];
  readonly auto: readonly string[];
}

/**
 * Entries that are no objects or have no text as code are dropped. Any kind other than "asr"
 * counts as written by people.
 */
function codesOf(tracks: readonly unknown[]): CaptionCodes {
  const known = tracks
    .filter(isRecord)
    .flatMap(({ languageCode, kind }) =>
      typeof languageCode === 'string'
        ? [{ code: normLang(languageCode), isAuto: kind === 'asr' }]
        : [],
    );
  const codes = (isWanted: boolean) =>
    known.filter(({ isAuto }) => isAuto === isWanted).map(({ code }) => code);
  return { manual: codes(false), auto: codes(true) };
}

/** Where the tracks alone don't tell, the video's texts may. */
function spokenIn(codes: CaptionCodes, audio: AudioInfo, texts: VideoTexts): string | null {
  const { manual, auto } = codes;
  // Recognised captions in a dub's language are no candidates, as they may follow the dub and not
  // the original sound.
  const candidates = [...manual, ...usableAutoOf(auto, audio.others)];
  return (
    spokenFrom(audio, manual, auto, texts.title ?? null, texts.desc) ??
    detectManualLang(candidates, texts)
  );
}

/** The spoken language of the video on a watch page. */
export const watchAudioLang = (
  tracks: readonly unknown[],
  audio: AudioInfo,
  texts: VideoTexts,
): string | null => spokenIn(codesOf(tracks), audio, texts);

function fromTracks(
  tracks: readonly unknown[],
  audio: AudioInfo,
  title: string | null,
  texts?: VideoTexts,
): CaptionInfo {
  const codes = codesOf(tracks);
  // Without `texts`, only the title is heard beside the tracks, and no guess is made from small
  // words or a description.
  const spoken = texts
    ? spokenIn(codes, audio, { ...texts, title })
    : spokenFrom(audio, codes.manual, codes.auto, title, null);
  return { spoken, ...codes };
}

/**
 * Gives undefined as soon as a step is missing or no object, so a response of any shape can be
 * asked without throwing.
 */
const at = (value: unknown, ...path: readonly string[]): unknown =>
  path.reduce((from, name) => (isRecord(from) ? from[name] : undefined), value);
const textAt = (value: unknown, ...path: readonly string[]): string | null => {
  const found = at(value, ...path);
  return typeof found === 'string' ? found : null;
};

const CAPTION_LIST = ['captions', 'playerCaptionsTracklistRenderer'] as const;

/**
 * The media formats come first because `mergeAudioInfo` prefers the original of its first
 * argument; the other languages of both are joined.
 */
export const audioInfoOf = (response: unknown): AudioInfo =>
  mergeAudioInfo(
    audioTracksOf(at(response, 'streamingData', 'adaptiveFormats')),
    captionAudioTracksOf(at(response, ...CAPTION_LIST, 'audioTracks')),
  );

export const textsOf = (response: unknown): VideoTexts => ({
  title: textAt(response, 'videoDetails', 'title'),
  desc: textAt(response, 'videoDetails', 'shortDescription'),
  author: textAt(response, 'videoDetails', 'author'),
});

export interface PlayerCaptions {
  readonly videoId: string;
  readonly channelId: string | null;
  /** Null when it can't be told what captions there are. */
  readonly info: CaptionInfo | null;
}

/**
 * Null means that the response names no valid video. A bad channel id costs only itself and
 * becomes null.
 */
export function playerCaptions(response: unknown): PlayerCaptions | null {
  const videoId = textAt(response, 'videoDetails', 'videoId');
  if (!videoId || !VIDEO_ID.test(videoId)) return null;
  const channel = textAt(response, 'videoDetails', 'channelId');
  const channelId = channel && CHANNEL_ID.test(channel) ? channel : null;
  const about = ['microformat', 'playerMicroformatRenderer'] as const;
  const meta = cleanMeta({
    kw: at(response, 'videoDetails', 'keywords'),
    cat: at(response, ...about, 'category'),
    pub: at(response, ...about, 'publishDate'),
  });
  const { title = null, ...texts } = textsOf(response);
  const list = at(response, ...CAPTION_LIST, 'captionTracks');
  // An empty list counts as known too: the video then has no captions, but its texts may still
  // tell the language.
  if (Array.isArray(list)) {
    const info = fromTracks(list, audioInfoOf(response), title, texts);
    return { videoId, channelId, info: { ...info, ...meta } };
  }
  // A playable video without a list has no captions, so its info holds empty lists and what the
  // title tells. In any other state the lack of a list proves nothing, and info is null.
  const isPlayable = textAt(response, 'playabilityStatus', 'status') === 'OK';
  const info = isPlayable ? { ...fromTracks([], NO_AUDIO, title), ...meta } : null;
  return { videoId, channelId, info };
}

export interface CaptionWish {
  /** Absent to keep the track that the address names. */
  readonly lang?: string;
  /**
   * Read only together with `lang`; without a language, the address keeps its `kind`.
   */
  readonly asr?: boolean;
  /**
   * Absent, null or empty, it removes a translation that the address already asks for.
   */
  readonly tlang?: string | null;
}

/** Turns one caption address into that of another track. The site's cookies go there, so no other host will do. */
export function captionUrl(base: string, { lang, asr, tlang }: CaptionWish): string {
  const url = URL.parse(base, SITE);
  const isCaptions = url?.origin === SITE && url.pathname === '/api/timedtext';
  // Name and password are not part of the origin, so the comparison above would let them through.
  if (!isCaptions || url.username || url.password)
    throw new Error('foreign-address' satisfies CaptionProblem);
  const { searchParams } = url;
  // Replaces a value in place or removes the parameter, and leaves the others, such as
  // `signature`, as they are. The changes show in `url.href` at once.
  const put = (name: string, value: string | null | undefined) =>
    value ? searchParams.set(name, value) : searchParams.delete(name);
  put('fmt', 'json3');
  put('tlang', tlang);
  // It would put places on the screen into the captions.
  put('xosf', null);
  if (lang) {
    put('lang', lang);
    // A `kind=asr` left over from the old address would otherwise still ask for recognised
    // captions.
    put('kind', asr ? 'asr' : null);
  }
  return url.href;
}
