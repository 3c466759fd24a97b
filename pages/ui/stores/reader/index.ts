export { isNewUnread } from './isNewUnread';
export {
  keyOfView,
  type ReaderLayout,
  type ReaderState,
  type ReaderView,
  shownLayout,
} from './readerState';
export { createReaderStore, type ReaderStore } from './readerStore';
