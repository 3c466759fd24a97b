// Downloads caption files. The addresses that the player lists may give nothing: the site wants a proof
// that its own player asks. An address that the player has requested carries one for all tracks of its
// video, so the player is made to request one.

import type { CaptionProblem } from '../hookMessages';
import { normLang } from '../tracks/audioTracks';
import { captionUrl } from '../tracks/youtubeTracks';
import { type MoviePlayer, moviePlayer } from './moviePlayer';

/** What the player remembers of the viewer's choice of captions. */
const PREF_KEYS = [
  'yt-player-caption-sticky-language',
  'yt-player-caption-persistence',
  'yt-player-caption-language-preferences',
  'yt-player-sticky-caption',
];
const MAX_BODIES = 20;
const SNIFF_STEP_MS = 50;
const SNIFF_STEPS = 100;
/** The player may have ignored the wish while its caption module was still loading. */
const ASK_AGAIN_STEPS = 10;
const RESTORE_AGAIN_MS = 1000;
const TOO_MANY_REQUESTS = 429;

export interface Download {
  /** 0 when there was no answer. */
  readonly status: number;
  readonly text: string;
}

/** A track as the player lists it. */
export interface PlayerTrack {
  readonly languageCode: string;
  readonly baseUrl: string;
  readonly kind?: unknown;
  readonly name?: unknown;
}

export interface CaptionWanted {
  readonly videoId: string;
  readonly lang: string;
  readonly asr: boolean;
  readonly tlang: string | null;
}

export interface CaptionFiles {
  /** The player begins to request a file. */
  remember(address: string): void;
  /** The player has got one. */
  keep(address: string, text: string): void;
  /** `tracks` are those of the video. */
  fetch(wanted: CaptionWanted, tracks: readonly PlayerTrack[]): Promise<Download>;
}

export const looksLikeJson3 = (text: string): boolean =>
  /^\s*\{/.test(text) && text.includes('"events"');

const isCaptions = ({ status, text }: Download) => status === 200 && looksLikeJson3(text);
const isRefused = ({ status }: Download) => status === TOO_MANY_REQUESTS;
/** Another address would fare no better. */
const isFinal = (download: Download) =>
  isCaptions(download) || isRefused(download) || download.status === 0;

const keyOf = ({ videoId, lang, asr, tlang }: CaptionWanted) =>
  [videoId, normLang(lang), asr ? 'asr' : '', tlang ?? ''].join('|');

/** Null for whatever else the page requests. */
function captionAddress(address: string): URL | null {
  if (!address.includes('/api/timedtext')) return null;
  const url = URL.parse(address, location.origin);
  if (!url) console.warn('[Tessaline] 看不懂播放器的字幕请求地址：', address);
  return url?.origin === location.origin && url.pathname === '/api/timedtext' ? url : null;
}

const delay = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Notes what the player remembers, and answers what puts it back. */
function noteChoice(): () => void {
  const before = PREF_KEYS.map((key) => [key, localStorage.getItem(key)] as const);
  return () => {
    for (const [key, value] of before) {
      if (localStorage.getItem(key) === value) continue;
      if (value === null) localStorage.removeItem(key);
      else localStorage.setItem(key, value);
    }
  };
}

type CaptionPlayer = MoviePlayer & Required<Pick<MoviePlayer, 'getOption' | 'setOption'>>;

const hasCaptions = (player: MoviePlayer | null): player is CaptionPlayer =>
  typeof player?.getOption === 'function' && typeof player.setOption === 'function';

export function createCaptionFiles(pageFetch: typeof fetch): CaptionFiles {
  /** By video: the newest address that its player has requested. */
  const addresses = new Map<string, string>();
  const bodies = new Map<string, string>();
  let lastLoad = Promise.resolve();

  async function download(address: string): Promise<Download> {
    try {
      const response = await pageFetch(address, { credentials: 'include' });
      return { status: response.status, text: response.ok ? await response.text() : '' };
    } catch (error) {
      console.warn('[Tessaline] 下载字幕时网络出错：', error);
      return { status: 0, text: '' };
    }
  }

  /** Puts the wanted track in the place of the captured one. */
  async function downloadBy(address: string, wanted: CaptionWanted, code: string) {
    const { videoId, asr, tlang } = wanted;
    const result = await download(captionUrl(address, { lang: code, asr, tlang }));
    if (!isFinal(result) && addresses.get(videoId) === address) addresses.delete(videoId);
    return result;
  }

  async function makePlayerAsk(player: CaptionPlayer, videoId: string, languageCode: string) {
    const ask = () => {
      // For the track that shows already it would request nothing.
      player.setOption('captions', 'track', {});
      player.setOption('captions', 'track', { languageCode });
    };
    let isReady = false;
    const askWhenReady = () => {
      // `ask` may raise `onApiChange` itself, and would then call itself for ever.
      if (isReady) return;
      isReady = true;
      ask();
    };
    player.addEventListener('onApiChange', askWhenReady);
    try {
      player.loadModule?.('captions');
      for (let step = 0; step < SNIFF_STEPS && !addresses.has(videoId); step++) {
        if (step % ASK_AGAIN_STEPS === 0) ask();
        await delay(SNIFF_STEP_MS);
      }
    } finally {
      player.removeEventListener('onApiChange', askWhenReady);
    }
  }

  function restoreTrack(player: CaptionPlayer, track: unknown): void {
    try {
      const isOn = typeof track === 'object' && track !== null && 'languageCode' in track;
      if (isOn && track.languageCode) player.setOption('captions', 'track', track);
      else player.unloadModule?.('captions');
    } catch (error) {
      console.warn('[Tessaline] 还原播放器的字幕状态失败：', error);
    }
  }

  /** `release` lets the next one begin, once the player has settled down. */
  async function loadOnce(videoId: string, code: string, release: () => void) {
    const player = moviePlayer();
    const known = addresses.get(videoId);
    if (known || !hasCaptions(player)) {
      release();
      return known;
    }
    const restore = noteChoice();
    const track = player.getOption('captions', 'track');
    addEventListener('pagehide', restore);
    try {
      await makePlayerAsk(player, videoId, code);
    } finally {
      restoreTrack(player, track);
      const end = () => {
        removeEventListener('pagehide', restore);
        release();
      };
      try {
        restore();
        // The player writes some of it a little later.
        setTimeout(() => {
          try {
            restore();
          } finally {
            end();
          }
        }, RESTORE_AGAIN_MS);
      } catch {
        end();
      }
    }
    return addresses.get(videoId);
  }

  /** The player shows one track at a time. */
  async function forceLoad(videoId: string, code: string): Promise<string | undefined> {
    const before = lastLoad;
    const { promise, resolve } = Promise.withResolvers<void>();
    lastLoad = promise;
    await before;
    try {
      return await loadOnce(videoId, code, resolve);
    } catch (error) {
      resolve();
      console.warn('[Tessaline] 截获兜底失败：', error);
      return undefined;
    }
  }

  return {
    remember(address) {
      const url = captionAddress(address);
      const videoId = url?.searchParams.get('v');
      if (url && videoId) addresses.set(videoId, url.href);
    },
    keep(address, text) {
      const params = captionAddress(address)?.searchParams;
      const [videoId, lang] = [params?.get('v'), params?.get('lang')];
      if (!videoId || !lang || !looksLikeJson3(text)) return;
      const asr = params?.get('kind') === 'asr';
      bodies.set(keyOf({ videoId, lang, asr, tlang: params?.get('tlang') ?? null }), text);
      const [oldest] = bodies.keys();
      if (bodies.size > MAX_BODIES && oldest !== undefined) bodies.delete(oldest);
    },
    async fetch(wanted, tracks) {
      const { videoId, lang, asr, tlang } = wanted;
      const track = tracks.find(
        ({ languageCode, kind }) => normLang(languageCode) === lang && (kind === 'asr') === asr,
      );
      if (!track) throw new Error('no-track' satisfies CaptionProblem);
      const code = track.languageCode;
      const kept = () => bodies.get(keyOf(wanted));

      const known = kept();
      if (known) return { status: 200, text: known };
      const captured = addresses.get(videoId);
      if (captured) {
        const result = await downloadBy(captured, wanted, code);
        if (isFinal(result)) return result;
      }
      const own = await download(captionUrl(track.baseUrl, { tlang }));
      if (isCaptions(own) || isRefused(own)) return own;
      const forced = await forceLoad(videoId, code);
      const seen = kept();
      if (seen) return { status: 200, text: seen };
      return forced ? downloadBy(forced, wanted, code) : own;
    },
  };
}
