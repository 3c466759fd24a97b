// Films, recordings and subtitles of this machine.

export { type SourceHandle, withDesktopHandles } from './desktopLibrary';
export {
  type DesktopFile,
  type DesktopFileHandle,
  type DesktopHandle,
  handlesOfPaths,
  pathOfHandle,
} from './handles';
export {
  type LocalEpisode,
  type LocalLibrary,
  type LocalSource,
  localEpisodeId,
  openLocalLibrary,
} from './localLibrary';
export {
  createLocalSources,
  type LocalSources,
  type OpenedMedia,
  type OpenedSource,
  type OpenFailure,
  type OpenResult,
} from './localSources';
export { createDesktopPickers, type DesktopPickers } from './pickers';
export type { LocalPlayer, LocalSession } from './player/contract';
export {
  type EpisodeRow,
  INITIAL_PLAYER_STATE,
  type LocalPlayerState,
  type RecentCard,
} from './player/playerState';
export { OFFSET_LIMIT_MS, PROGRESS_SAVE_MS, SILENT_CHECK_MS } from './playerLimits';
export { type PickedSubtitle, readPickedSubtitles, readSubtitleEntries } from './readSubtitles';
export type { FolderEntry } from './scanMediaFolder';
