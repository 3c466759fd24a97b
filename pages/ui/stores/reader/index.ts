export {
  episodeOfItem,
  type ItemEpisodes,
  itemEpisodes,
  itemKeyForEpisode,
  linkItemEpisode,
  moveItemEpisodes,
  readItemEpisodeIds,
} from './itemEpisodes';
export { addTimeMark, moveTimeMarks, takeTimeMarks, useTimeMarks } from './markedMoments';
export { isPreview, previewKey } from './previewKey';
export {
  keyOfView,
  type ReaderLayout,
  type ReaderState,
  type ReaderView,
  shownLayout,
} from './readerState';
export { createReaderStore, type ReaderStore } from './readerStore';
export { countUnread, isNewUnread } from './unread';
