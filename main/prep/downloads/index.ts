// Large files: loaded with resume, and playable while they are.
export { createDownloader, type Downloader } from './downloader';
export { OFFLINE } from './downloadWithRetries';
export { type GrowingFiles, growingFiles } from './growingFiles';
export { type ResumeState, readResumeState } from './resumeState';
export { EPISODE_STALLS_MS, MODEL_STALLS_MS } from './timeLimitsAndRetries';
