export { applePodcastFeeds } from './applePodcasts';
export { createReaderService, type ReaderService, type ReaderServiceDeps } from './readerService';
