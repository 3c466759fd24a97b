// What has to run among the site's own scripts. These functions cross as text: they may use nothing from
// outside themselves, and answer plain values.
import { contextBridge, webFrame } from 'electron';
import { MOVIE_PLAYER_ID } from '../../src/youtube/siteNames';
import startHook from './hook?in-page';

interface AnsweringPlayer {
  getPlayerResponse?(): { playabilityStatus?: { status?: string } } | undefined;
}

/** Answers at once; null when the site's own functions fail. */
export function inPage<Args extends readonly unknown[]>(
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

/** "OK" when the video can be played; null while the player doesn't say. */
export function readPlayability(): string | null {
  const status = inPage((playerId) => {
    const player = document.getElementById(playerId) as AnsweringPlayer | null;
    return player?.getPlayerResponse?.()?.playabilityStatus?.status;
  });
  return typeof status === 'string' ? status : null;
}
