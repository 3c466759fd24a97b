// The site goes from one video to the next without loading its page anew: only the address tells.

import { LATE_MS } from './howLongToWait';

interface LoadedVideo {
  readonly videoId: string;
  /** The learner was told that there is nothing to study. */
  readonly isAbsent: boolean;
  /** The address shows another video by now, whose tracks are still to come. */
  readonly next?: { readonly videoId: string; readonly since: number; readonly isLate: boolean };
}

export interface AddressEvents {
  /** The address shows a video, after a page without one. */
  onVideo(): void;
  /** It shows another video than the one that is loaded. Told at each check. */
  onOther(): void;
  /** The other video's tracks are late. */
  onLate(): void;
  /** It shows the loaded video again. */
  onBack(wasLate: boolean): void;
  /** It shows a page without a video. */
  onGone(): void;
}

export interface FollowedAddress {
  /** Compares the address with what is loaded. */
  check(): void;
  /** Answers whether another video was loaded before. */
  load(videoId: string): boolean;
  nothingToStudy(): void;
}

export function followAddress(
  watchId: () => string | null,
  events: AddressEvents,
): FollowedAddress {
  let loaded: LoadedVideo | null = null;
  let hasVideo = true;

  function waitFor(videoId: string, { next, ...left }: LoadedVideo): void {
    const since = next?.videoId === videoId ? next.since : Date.now();
    const wasLate = next?.isLate === true;
    const isLate = wasLate || (!left.isAbsent && Date.now() - since >= LATE_MS);
    loaded = { ...left, next: { videoId, since, isLate } };
    events.onOther();
    if (isLate && !wasLate) events.onLate();
  }

  function comeBack({ next, ...left }: LoadedVideo): void {
    if (!next) return;
    loaded = left;
    events.onBack(next.isLate);
  }

  return {
    check() {
      const videoId = watchId();
      const hadVideo = hasVideo;
      hasVideo = videoId !== null;
      if (videoId === null) {
        if (!hadVideo) return;
        loaded = null;
        events.onGone();
        return;
      }
      if (!hadVideo) events.onVideo();
      if (loaded?.videoId === videoId) comeBack(loaded);
      else if (loaded) waitFor(videoId, loaded);
    },
    load(videoId) {
      const isOther = loaded?.videoId !== videoId;
      loaded = { videoId, isAbsent: false };
      return isOther;
    },
    nothingToStudy() {
      if (loaded) loaded = { ...loaded, isAbsent: true };
    },
  };
}
