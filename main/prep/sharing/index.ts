export { createTranscriptShare, type TranscriptShare } from './transcriptShare';
export { shareable } from './whatMayBeShared';
