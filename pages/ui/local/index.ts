// Films, recordings and subtitles of this machine.
export type { OpenedMedia, OpenedSource } from './localSources';
export { LocalPage } from './page/LocalPage';
export { createLocalPlayer, type LocalPlayer, type StudiedFilm } from './player/localPlayer';
export type { LocalSession } from './player/localSession';
export { bindMediaControls } from './player/mediaControls';
export {
  type EpisodeRow,
  INITIAL_PLAYER_STATE,
  type LocalPlayerState,
  type RecentCard,
  stageErrorText,
} from './player/playerState';
export { startLocalStudy } from './player/startLocalStudy';
