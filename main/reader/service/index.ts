export { applePodcastFeeds } from './applePodcasts';
export type { ReaderJobs } from './locator';
export { createReaderService, type ReaderService, type ReaderServiceDeps } from './readerService';
