// Films, recordings and subtitles of this machine.
export type { LocalPlayer, LocalSession } from './player/contract';
export {
  type EpisodeRow,
  INITIAL_PLAYER_STATE,
  type LocalPlayerState,
  type RecentCard,
} from './player/playerState';
