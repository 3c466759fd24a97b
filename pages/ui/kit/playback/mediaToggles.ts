import type { PlayedMedia } from './playedMedia';

export function togglePlayback(media: PlayedMedia): void {
  if (media.paused)
    media.play().catch(() => undefined); // the player shows why it cannot
  else media.pause();
}

/** An element that is turned down to nothing is not audible either. */
export function toggleMute(media: PlayedMedia): void {
  const isAudible = !media.muted && media.volume > 0;
  media.muted = isAudible;
  if (!isAudible && media.volume === 0) media.volume = 1;
}

export async function toggleFullscreen(): Promise<void> {
  try {
    if (document.fullscreenElement) await document.exitFullscreen();
    else await document.documentElement.requestFullscreen();
  } catch (error) {
    console.warn('[Tessaline] 切换全屏失败：', error);
  }
}
