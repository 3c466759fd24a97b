// Turns what speech recognisers put out into subtitle lines.
export { baseLang } from './spacing';
export { isSpeechSegment, planChunks, readVadOutput, type SpeechSegment } from './speechSegments';
export type { TimedToken } from './timedText';
export { type CueOptions, type TimedWord, toCues, wordsToCues } from './toCues';
export { readWhisperJson } from './whisperJson';
