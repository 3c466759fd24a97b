export { isNewUnread } from './isNewUnread';
export type { ReaderLayout, ReaderState, ReaderView } from './readerState';
export { createReaderStore, type ReaderStore } from './readerStore';
