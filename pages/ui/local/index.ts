// Films, recordings and subtitles of this machine.
export { LocalPage } from './page/LocalPage';
export { createLocalPlayer, type LocalPlayer, type StudiedFilm } from './player/localPlayer';
export type { LocalSession } from './player/localSession';
export { bindMediaControls } from './player/mediaControls';
export {
  INITIAL_PLAYER_STATE,
  type LocalPlayerState,
  stageErrorText,
} from './player/playerState';
export { startLocalStudy } from './player/startLocalStudy';
