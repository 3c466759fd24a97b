import { AD_SHOWING_CLASS, MOVIE_PLAYER_ID } from '../../../src/youtube/siteNames';
import type { CsCommand } from '../hookMessages';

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
  let wantedRate: number | null = null;
  let isRateSet = false;

  const element = () => document.getElementById(MOVIE_PLAYER_ID);
  const video = () => element()?.querySelector('video') ?? null;
  const isAdShowing = () => element()?.classList.contains(AD_SHOWING_CLASS) ?? false;

  function sendRate(): void {
    // An advertisement has its own speed, and may leave the video at it.
    if (isAdShowing()) isRateSet = false;
    else if (wantedRate !== null && !isRateSet) {
      isRateSet = true;
      post({ type: 'SET_RATE', rate: wantedRate });
    }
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
      wantedRate = rate;
      isRateSet = false;
      sendRate();
    },
    restart() {
      lastContentMs = 0;
    },
  };
}
