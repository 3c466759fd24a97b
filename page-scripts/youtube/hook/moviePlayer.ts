import { MOVIE_PLAYER_ID } from '../../../src/youtube/siteNames';

/** The site's own player, as far as it is used here. Before it is ready, calls may be missing. */
export interface MoviePlayer extends HTMLElement {
  getPlayerResponse?(): unknown;
  seekTo?(seconds: number, allowSeekAhead: boolean): void;
  setPlaybackRate?(rate: number): void;
  getPlaybackRate?(): number;
  getOption?(module: string, option: string): unknown;
  setOption?(module: string, option: string, value: unknown): void;
  loadModule?(module: string): void;
  unloadModule?(module: string): void;
}

export const moviePlayer = (): MoviePlayer | null => document.getElementById(MOVIE_PLAYER_ID);
