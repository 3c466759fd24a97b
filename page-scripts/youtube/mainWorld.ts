// What has to run among the site's own scripts. These functions cross as text: they may use nothing from
// outside themselves, and answer plain values.
import { contextBridge, webFrame } from 'electron';
import { MOVIE_PLAYER_ID } from '../../src/youtube/siteNames';
import startHook from './hook?in-page';

interface QualityPlayer {
  getAvailableQualityLevels?(): string[] | undefined;
  setPlaybackQualityRange?(least: string, most: string): void;
  setPlaybackQuality?(level: string): void;
  getPlayerResponse?(): { playabilityStatus?: { status?: string } } | undefined;
}

/** Answers at once; null when the site's own functions fail. */
function inPage<Args extends readonly unknown[]>(
  run: (playerId: string, ...args: Args) => unknown,
  ...args: Args
): unknown {
  try {
    return contextBridge.executeInMainWorld({
      func: run as (...all: unknown[]) => unknown,
      args: [MOVIE_PLAYER_ID, ...args],
    });
  } catch {
    return null;
  }
}

export const runHook = (): void => void contextBridge.executeInMainWorld({ func: startHook });

/** The block keeps its names apart from those of other scripts. */
export const runScript = (script: string): Promise<unknown> =>
  webFrame.executeJavaScript(`{ ${script}\n}`);

export function readQualityLevels(): readonly string[] {
  const levels = inPage((playerId) => {
    const player = document.getElementById(playerId) as QualityPlayer | null;
    return player?.getAvailableQualityLevels?.();
  });
  return Array.isArray(levels) ? levels.filter((level) => typeof level === 'string') : [];
}

export function setQuality(level: string): void {
  inPage((playerId, wanted: string) => {
    const player = document.getElementById(playerId) as QualityPlayer | null;
    player?.setPlaybackQualityRange?.(wanted, wanted);
    if (wanted !== 'auto') player?.setPlaybackQuality?.(wanted);
  }, level);
}

/** "OK" when the video can be played; null while the player doesn't say. */
export function readPlayability(): string | null {
  const status = inPage((playerId) => {
    const player = document.getElementById(playerId) as QualityPlayer | null;
    return player?.getPlayerResponse?.()?.playabilityStatus?.status;
  });
  return typeof status === 'string' ? status : null;
}
