export { shareable } from './shareable';
export { createTranscriptShare, type TranscriptShare } from './transcriptShare';
