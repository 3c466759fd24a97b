import { fromPages, gives, nothingBut } from '../background/request';
import type { PracticeSamples } from '../practice/practiceSamples';
import type { SpeakReply } from './speakRequest';
import { isSpeakRequest } from './speakRequest';

/** What pages ask the service that reads aloud. */
export const speechRequests = {
  speak: fromPages('SPEAK', { req: isSpeakRequest }, gives<SpeakReply>()),
  clearCache: fromPages('CLEAR_TTS_CACHE', nothingBut({})),
  practiceSamples: fromPages('PRACTICE_SAMPLES', {}, gives<PracticeSamples>()),
};
