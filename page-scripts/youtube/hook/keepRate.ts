import { AD_SHOWING_CLASS } from '../../../src/youtube/siteNames';
import { moviePlayer } from './moviePlayer';

const RATE_REVERT_WINDOW_MS = 10_000;
const RATE_REVERT_MAX = 5;

/** Keeps the playback rate of the study, until the viewer chooses another one in the player's menu. */
export function createRateKeeper(): (rate: number) => void {
  /** None while the speed is the usual one. */
  let wantedRate: number | null = null;
  /** When others changed it lately. */
  let reverts: number[] = [];

  function apply(rate: number): void {
    const player = moviePlayer();
    try {
      player?.setPlaybackRate?.(rate);
    } catch (error) {
      console.warn('[Tessaline] 变速失败：', error);
    }
    // The player goes no faster than its own menu does.
    const video = player?.querySelector('video');
    if (video && video.playbackRate !== rate) video.playbackRate = rate;
  }

  function hearChange({ target }: Event): void {
    const player = moviePlayer();
    if (wantedRate === null || !(target instanceof HTMLVideoElement)) return;
    if (!player?.contains(target) || target.playbackRate === wantedRate) return;
    if (player.classList.contains(AD_SHOWING_CLASS)) return;
    if (player.getPlaybackRate?.() === target.playbackRate) {
      wantedRate = null;
      return;
    }
    const now = Date.now();
    reverts = reverts.filter((at) => now - at <= RATE_REVERT_WINDOW_MS);
    // The page or an extension sets its own rate each time: the two would go on for ever.
    if (reverts.length >= RATE_REVERT_MAX) return;
    reverts = [...reverts, now];
    apply(wantedRate);
  }
  document.addEventListener('ratechange', hearChange, true);

  return (rate) => {
    wantedRate = rate === 1 ? null : rate;
    reverts = [];
    apply(rate);
  };
}
