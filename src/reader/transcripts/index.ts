// Transcripts that feeds offer for their episodes.
export { pickTranscript } from './pickTranscript';
export { transcriptToSrt } from './transcriptToSrt';
