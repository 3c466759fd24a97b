// Tells which caption tracks the video in the address bar has, as soon as the player knows.

import { isRecord } from '../../../src/outsideData/checks';
import { youtubeWatchId } from '../../../src/youtube/address';
import { postToCs, type RawTrack } from '../hookMessages';
import { normLang } from '../tracks/audioTracks';
import { audioInfoOf, playerCaptions, textsOf, watchAudioLang } from '../tracks/youtubeTracks';
import type { PlayerTrack } from './captionFiles';
import { moviePlayer } from './moviePlayer';

/** The player answers within the first second as a rule, and sometimes much later. */
const ANNOUNCE_FAST_TRIES = 10;
const ANNOUNCE_FAST_MS = 100;
const ANNOUNCE_TRIES = 28;
const ANNOUNCE_STEP_MS = 500;
const CHECK_MS = 1000;
const MOST_REPORTED = 500;

const urlVideoId = () => youtubeWatchId(location.pathname, location.search);

const isPlayerTrack = (value: unknown): value is PlayerTrack =>
  isRecord(value) && typeof value.languageCode === 'string' && typeof value.baseUrl === 'string';

function labelOf({ name, languageCode }: PlayerTrack): string {
  if (!isRecord(name)) return languageCode;
  if (typeof name.simpleText === 'string' && name.simpleText) return name.simpleText;
  const runs = Array.isArray(name.runs) ? name.runs.filter(isRecord) : [];
  return runs.map(({ text }) => text).join('') || languageCode;
}

const toRawTrack = (track: PlayerTrack): RawTrack => ({
  lang: normLang(track.languageCode),
  label: labelOf(track),
  kind: track.kind === 'asr' ? 'asr' : 'manual',
  format: 'json3',
  url: track.baseUrl,
});

const videoIdOf = (response: unknown): unknown =>
  isRecord(response) && isRecord(response.videoDetails) ? response.videoDetails.videoId : undefined;

/** The player may still hold the video before, or an advertisement. */
function readPlayerResponse(videoId: string): Record<string, unknown> | null {
  const initial = (window as { ytInitialPlayerResponse?: unknown }).ytInitialPlayerResponse;
  const found = [moviePlayer()?.getPlayerResponse?.(), initial].find(
    (response) => videoIdOf(response) === videoId,
  );
  return isRecord(found) ? found : null;
}

function captionListOf({ captions }: Record<string, unknown>): Record<string, unknown> {
  const list = isRecord(captions) ? captions.playerCaptionsTracklistRenderer : undefined;
  return isRecord(list) ? list : {};
}

export interface TrackAnnouncer {
  announce(): void;
  /** Tells the caption summary of a player response, once for each video. */
  report(response: unknown): void;
  /** The tracks as the player lists them, of the video announced last. */
  tracksOf(videoId: string): readonly PlayerTrack[];
}

export function createTrackAnnouncer(): TrackAnnouncer {
  let announced: { readonly videoId: string; readonly tracks: readonly PlayerTrack[] } | null =
    null;
  let announcing: string | null = null;
  const reported = new Set<string>();
  /** Each video complains once. */
  const warned = new Set<string>();

  function warnOnce(videoId: string, text: string, what: unknown): void {
    if (warned.has(text + videoId)) return;
    warned.add(text + videoId);
    console.warn(text, what);
  }

  function report(response: unknown): void {
    const { videoId, channelId, info } = playerCaptions(response) ?? {};
    if (!videoId || !info || info.manual.length + info.auto.length === 0) return;
    if (reported.has(videoId)) return;
    if (reported.size > MOST_REPORTED) reported.clear();
    reported.add(videoId);
    postToCs({ type: 'PLAYER_CAPS', videoId, channelId: channelId ?? null, info });
  }

  /** False while the player doesn't know the video yet. */
  function publishIfReady(videoId: string): boolean {
    const response = readPlayerResponse(videoId);
    if (!response) return false;
    const { captionTracks = [], translationLanguages } = captionListOf(response);
    if (!Array.isArray(captionTracks))
      warnOnce(videoId, '[Tessaline] 字幕轨的数据形状不对：', captionTracks);
    const tracks = (Array.isArray(captionTracks) ? captionTracks : []).filter(isPlayerTrack);
    const translations = Array.isArray(translationLanguages) ? translationLanguages : [];
    const texts = textsOf(response);
    const audioLang = watchAudioLang(tracks, audioInfoOf(response), texts);
    announced = { videoId, tracks };
    postToCs({
      type: 'TRACKS',
      platform: 'youtube',
      videoId,
      title: texts.title || `YouTube ${videoId}`,
      tracks: tracks.map(toRawTrack),
      translations: translations.flatMap((language) =>
        isRecord(language) && typeof language.languageCode === 'string'
          ? [normLang(language.languageCode)]
          : [],
      ),
      ...(audioLang && { audioLang }),
    });
    report(response);
    return true;
  }

  /** True when there is nothing left to do. */
  function tryOnce(videoId: string): boolean {
    try {
      return publishIfReady(videoId);
    } catch (error) {
      warnOnce(videoId, '[Tessaline] 读取字幕轨失败：', error);
      return true;
    }
  }

  async function tryAgain(videoId: string): Promise<void> {
    announcing = videoId;
    for (let attempt = 0; attempt < ANNOUNCE_TRIES; attempt++) {
      const waitMs = attempt < ANNOUNCE_FAST_TRIES ? ANNOUNCE_FAST_MS : ANNOUNCE_STEP_MS;
      await new Promise((resolve) => setTimeout(resolve, waitMs));
      if (urlVideoId() !== videoId || tryOnce(videoId)) break;
    }
    if (announcing === videoId) announcing = null;
  }

  function announce(): void {
    const videoId = urlVideoId();
    if (!videoId || tryOnce(videoId) || announcing === videoId) return;
    void tryAgain(videoId);
  }

  for (const event of ['DOMContentLoaded', 'yt-page-data-updated', 'yt-navigate-finish']) {
    document.addEventListener(event, announce);
  }
  addEventListener('load', announce);
  setInterval(() => {
    if (urlVideoId() !== announced?.videoId) announce();
  }, CHECK_MS);

  return {
    announce,
    report,
    tracksOf: (videoId) => (announced?.videoId === videoId ? announced.tracks : []),
  };
}
