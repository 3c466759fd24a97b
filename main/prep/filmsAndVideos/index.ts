// Transcripts of what the learner watches: files of this machine, and videos of the video site.
export { createLocalTranscriber } from './localTranscriber';
export type { TranscriptJobs } from './transcriptJobs';
export { createVideoTranscriber, type VideoTranscriber } from './videoTranscriber';
export { findYtdlp } from './ytdlp';
