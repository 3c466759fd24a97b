import type { Episode } from '../../../../src/core/episode';
import { fileTimeOf, toFileTime, toSubtitleTime } from '../../../../src/core/times';
import { createStudyFeed, type MediaPlayer, type SourceAdapter } from '../../session';

/** Brings what the local player shows to the study session, whichever runs at the moment. */
export interface EpisodeFeed {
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

/** `canPlay` is asked before anything starts to play by itself. */
export function createEpisodeFeed(
  media: HTMLMediaElement,
  canPlay: () => boolean = () => true,
): EpisodeFeed {
  let offset = 0;
  let episode: Episode | null = null;
  let status = '';
  const reloadListeners: (() => void)[] = [];

  const player: MediaPlayer = {
    now: () => toSubtitleTime(fileTimeOf(media), offset),
    seek(time) {
      media.currentTime = toFileTime(time, offset) / 1000;
    },
    play() {
      if (canPlay()) media.play().catch(() => undefined); // the screen shows that it stands still
    },
    pause: () => media.pause(),
    paused: () => media.paused,
    hasEnded: () => media.ended,
    setRate(rate) {
      // The next file would begin at the default.
      media.defaultPlaybackRate = rate;
      media.playbackRate = rate;
    },
  };

  const feed = createStudyFeed(player);
  return {
    player,
    setEpisode(next) {
      episode = next;
      feed.tell().episode(next);
    },
    setStatus(text) {
      status = text;
      feed.tell().status(text);
    },
    clear() {
      episode = null;
      status = '';
      feed.tell().clear();
    },
    setOffset(ms) {
      offset = ms;
    },
    onReload: (listener) => void reloadListeners.push(listener),
    createAdapter: () =>
      feed.createAdapter({
        onStart(session) {
          if (episode) session.episode(episode);
          if (status) session.status(status);
        },
        onReload() {
          for (const listener of reloadListeners) listener();
        },
      }),
  };
}
