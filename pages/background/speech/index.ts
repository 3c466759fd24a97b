export { startSpeech } from './startSpeech';
