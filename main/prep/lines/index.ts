// Turns what speech recognisers put out into subtitle lines.
export { baseLang } from './languagesWithoutSpaces';
export { isSpeechSegment, planChunks, readVadOutput, type SpeechSegment } from './speechSegments';
export { LONGEST_KOREAN_LINE } from './splitLongLines';
export type { TimedToken } from './timedText';
export { type CueOptions, type TimedWord, toCues, wordsToCues } from './toCues';
export { LONG_PAUSE_ENDS_LINE_MS, PAUSE_ENDS_LINE_MS } from './whereLinesEnd';
export { readWhisperJson } from './whisperJson';
