export {
  createBrowserSpeaker,
  NO_VOICE,
  type Speaker,
  type SpeechRequest,
} from './browserSpeaker';
export { createWordSpeaker } from './cloudOrSystemSpeaker';
export { createLineSpeaker, type LineSpeaker } from './lineSpeaker';
export { getSpeechSynthesis } from './platformSpeech';
export { speechHeard } from './speechHeard';
export type { SpeechPlayer, SpeechSource } from './speechPlayer';
