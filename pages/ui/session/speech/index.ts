export { createWordSpeaker } from './cloudOrSystemSpeaker';
export { createLineSpeaker, type LineSpeaker } from './lineSpeaker';
export { getSpeechSynthesis } from './platformSpeech';
export { NO_VOICE } from './speechErrors';
export { speechHeard } from './speechHeard';
export type { SpeechPlayer, SpeechSource } from './speechPlayer';
export {
  createSystemSpeaker,
  type Speaker,
  type SpeechRequest,
} from './systemSpeaker';
