export type { ReaderJobs } from './locator';
export { createReaderService, type ReaderService, type ReaderServiceDeps } from './readerService';
