export {
  episodeOfItem,
  type ItemEpisodes,
  itemEpisodes,
  itemKeyForEpisode,
  linkItemEpisode,
  moveItemEpisodes,
  readItemEpisodeIds,
} from './itemEpisodes';
export { type ReaderLayout, shownLayout } from './listOrCards';
export {
  addTimeMark,
  isMarkedAt,
  moveTimeMarks,
  takeTimeMarks,
  useTimeMarks,
} from './markedMoments';
export { isPreview, previewKey } from './previewKey';
export {
  keyOfView,
  type ReaderState,
  type ReaderView,
} from './readerState';
export { createReaderStore, type ReaderStore } from './readerStore';
export { countUnread, isNewUnread } from './unread';
