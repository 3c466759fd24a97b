// Loads the chosen tracks, patiently: the site gives nothing before its video has begun, and refuses
// those who ask too often.

import { friendlyError } from '../../../src/background/friendlyError';
import type { Cue } from '../../../src/core/cue';
import { cutCues } from '../../../src/core/cutLines';
import type { Track } from '../../../src/core/episode';
import { parseJson3 } from '../../../src/core/subtitles';
import {
  LOAD_FAILED,
  LOADING_TEXT,
  WAIT_AD_TEXT,
  WAIT_PLAY_TEXT,
} from '../../../src/youtube/captionTexts';
import { CUES_MAX } from '../../../src/youtube/viewMessages';
import type { TracksMessage } from '../hookMessages';
import { CaptionError, type CaptionFile, type CaptionRequests } from './captionRequests';
import { type ChosenPrimary, FEWEST_BY_PEOPLE, type SecondaryChoice } from './chooseCaptions';
import {
  AFTER_REFUSAL_MS,
  EMPTY_RETRY_MS,
  LONGEST_AD_MS,
  SECONDARY_EMPTY_RETRY_MS,
} from './howLongToWait';
import type { SitePlayer } from './sitePlayer';

const POLL_MS = 500;
const TOO_MANY_REQUESTS = 429;

const delay = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

const isEmptyAnswer = (error: unknown): boolean =>
  error instanceof CaptionError && error.status >= 200 && error.status < 300;

/** One line that is too long would cost the whole episode. */
const fitCues = (cues: readonly Cue[]): readonly Cue[] => cutCues(cues.slice(0, CUES_MAX));

export interface TrackLoader {
  /** Null when it failed; the learner has been told. */
  loadPrimary(
    message: TracksMessage,
    choice: ChosenPrimary,
    isLive: () => boolean,
  ): Promise<Track | null>;
  /** Calls `emit` at once, and again if the track comes only later. */
  loadSecondary(
    choice: SecondaryChoice,
    emit: (secondary: Track | null) => void,
    isLive: () => boolean,
  ): Promise<void>;
}

export function createTrackLoader(deps: {
  readonly requests: CaptionRequests;
  readonly player: SitePlayer;
  readonly onStatus: (text: string) => void;
  readonly refusedMs: number | undefined;
}): TrackLoader {
  const { requests, player, onStatus, refusedMs = AFTER_REFUSAL_MS } = deps;

  const isPausedVideo = () => !player.isAdShowing() && player.video()?.paused === true;
  const waits = [
    { holds: player.isAdShowing, text: WAIT_AD_TEXT, mostMs: LONGEST_AD_MS },
    { holds: isPausedVideo, text: WAIT_PLAY_TEXT, mostMs: Number.POSITIVE_INFINITY },
  ];

  async function waitForVideo(isLive: () => boolean): Promise<void> {
    for (const { holds, text, mostMs } of waits) {
      if (!holds() || !isLive()) continue;
      onStatus(text);
      const end = Date.now() + mostMs;
      while (holds() && isLive() && Date.now() < end) await delay(POLL_MS);
      if (isLive()) onStatus(LOADING_TEXT);
    }
  }

  async function fetchPatiently(file: CaptionFile, isLive: () => boolean): Promise<string> {
    for (const waitMs of EMPTY_RETRY_MS) {
      try {
        return await requests.fetch(file);
      } catch (error) {
        if (!isEmptyAnswer(error) || !isLive()) throw error;
      }
      await waitForVideo(isLive);
      await delay(waitMs);
    }
    return requests.fetch(file);
  }

  /** Where people wrote next to nothing, the machine's track may hold more. */
  async function replaceThin(
    { tracks, videoId }: TracksMessage,
    choice: ChosenPrimary,
    cues: readonly Cue[],
  ): Promise<Track> {
    const { lang, label, kind } = choice.track;
    const own: Track = { lang, label, kind, cues };
    const isThin = !choice.isPinned && kind === 'manual' && cues.length < FEWEST_BY_PEOPLE;
    const other = tracks.find((track) => track.kind === 'asr' && track.lang === lang);
    if (!isThin || !other) return own;
    try {
      const file = { videoId, lang, asr: true, tlang: null };
      const more = parseJson3(await requests.fetch(file), lang);
      if (more.length <= cues.length) return own;
      return { lang, label: other.label, kind: 'asr', cues: more };
    } catch (error) {
      console.warn('[Tessaline] 自动生成字幕取不到，继续用人工轨：', error);
      return own;
    }
  }

  return {
    async loadPrimary(message, choice, isLive) {
      const { lang, kind } = choice.track;
      try {
        const file = { videoId: message.videoId, lang, asr: kind === 'asr', tlang: null };
        const cues = parseJson3(await fetchPatiently(file, isLive), lang);
        const track = await replaceThin(message, choice, cues);
        return { ...track, cues: fitCues(track.cues) };
      } catch (error) {
        console.warn('[Tessaline] 字幕加载失败：', error);
        if (isLive()) onStatus(LOAD_FAILED(friendlyError(error)));
        return null;
      }
    },
    async loadSecondary({ lang, label, file }, emit, isLive) {
      const load = async () => {
        const cues = fitCues(parseJson3(await requests.fetch(file), lang));
        emit({ lang, label, cues });
      };
      try {
        await load();
      } catch (error) {
        emit(null);
        const isRefused = error instanceof CaptionError && error.status === TOO_MANY_REQUESTS;
        if (!isRefused && !isEmptyAnswer(error)) {
          console.warn('[Tessaline] 母语字幕加载失败：', error);
          return;
        }
        await delay(isRefused ? refusedMs : SECONDARY_EMPTY_RETRY_MS);
        if (!isLive()) return;
        await load().catch((again) => console.warn('[Tessaline] 母语字幕重试仍失败：', again));
      }
    },
  };
}
