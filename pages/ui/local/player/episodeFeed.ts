import type { Episode } from '../../../../src/core/episode';
import type { MediaPlayer, SourceAdapter } from '../../session';

/** Brings what the local player shows to the study session, whichever runs at the moment. */
export interface EpisodeFeed {
  /** Its times are those of the subtitles, not of the media. */
  readonly player: MediaPlayer;
  setEpisode(episode: Episode): void;
  /** Tells the learner about the subtitles; an empty text says that all is well. */
  setStatus(text: string): void;
  /** Nothing is shown any more. */
  clear(): void;
  /** How much later the subtitles show than their file says, in milliseconds. */
  setOffset(ms: number): void;
  /** Hears when a session wants the episode anew. */
  onReload(listener: () => void): void;
  /** For one session: it starts with what is shown already. */
  createAdapter(): SourceAdapter;
}

interface Listeners {
  episode(episode: Episode): void;
  status(text: string): void;
  clear(): void;
}

const DEAF: Listeners = { episode: () => {}, status: () => {}, clear: () => {} };

/** `canPlay` is asked before anything starts to play by itself. */
export function createEpisodeFeed(
  media: HTMLMediaElement,
  canPlay: () => boolean = () => true,
): EpisodeFeed {
  let offset = 0;
  let episode: Episode | null = null;
  let status = '';
  let session = DEAF;
  const reloadListeners: (() => void)[] = [];

  const player: MediaPlayer = {
    now: () => Math.max(0, media.currentTime * 1000 - offset),
    seek(ms) {
      media.currentTime = Math.max(0, ms + offset) / 1000;
    },
    play() {
      if (canPlay()) media.play().catch(() => undefined); // the screen shows that it stands still
    },
    pause: () => media.pause(),
    paused: () => media.paused,
    hasEnded: () => media.ended,
    setRate(rate) {
      media.playbackRate = rate;
    },
  };

  return {
    player,
    setEpisode(next) {
      episode = next;
      session.episode(next);
    },
    setStatus(text) {
      status = text;
      session.status(text);
    },
    clear() {
      episode = null;
      status = '';
      session.clear();
    },
    setOffset(ms) {
      offset = ms;
    },
    onReload: (listener) => void reloadListeners.push(listener),
    createAdapter() {
      const own = { ...DEAF };
      let isStopped = false;
      return {
        player,
        onEpisode(listener) {
          own.episode = listener;
        },
        onStatus(listener) {
          own.status = listener;
        },
        onClear(listener) {
          own.clear = listener;
        },
        start() {
          if (isStopped) return;
          session = own;
          if (episode) own.episode(episode);
          if (status) own.status(status);
        },
        stop() {
          isStopped = true;
          if (session === own) session = DEAF;
        },
        reload() {
          if (!isStopped) for (const listener of reloadListeners) listener();
        },
      };
    },
  };
}
