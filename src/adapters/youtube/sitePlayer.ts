import type { CsCommand } from '../../bridge/protocol';
import { AD_SHOWING_CLASS, MOVIE_PLAYER_ID } from '../../features/youtube/site';

/** The site's player as the study sees it. Times are in milliseconds of the video. */
export interface SitePlayer {
  video(): HTMLVideoElement | null;
  /** Stands still during an advertisement, which plays in the same element. */
  now(): number;
  seek(ms: number): void;
  play(): void;
  pause(): void;
  paused(): boolean;
  /** Waits for the end of an advertisement. */
  setRate(rate: number): void;
  isAdShowing(): boolean;
  /** Another video begins. */
  restart(): void;
}

export function createSitePlayer(post: (command: CsCommand) => void): SitePlayer {
  let lastContentMs = 0;
  let pendingRate: number | null = null;

  const element = () => document.getElementById(MOVIE_PLAYER_ID);
  const video = () => element()?.querySelector('video') ?? null;
  const isAdShowing = () => element()?.classList.contains(AD_SHOWING_CLASS) ?? false;

  function sendRate(): void {
    if (pendingRate === null || isAdShowing()) return;
    post({ type: 'SET_RATE', rate: pendingRate });
    pendingRate = null;
  }

  return {
    video,
    isAdShowing,
    now() {
      sendRate();
      if (!isAdShowing()) lastContentMs = (video()?.currentTime ?? 0) * 1000;
      return lastContentMs;
    },
    seek(ms) {
      if (!isAdShowing()) post({ type: 'SEEK', ms });
    },
    play() {
      video()
        ?.play()
        .catch(() => {});
    },
    pause: () => video()?.pause(),
    paused: () => isAdShowing() || (video()?.paused ?? true),
    setRate(rate) {
      pendingRate = rate;
      sendRate();
    },
    restart() {
      lastContentMs = 0;
    },
  };
}
