import { backgroundRequest, done } from '../background/backgroundRequest';

/** What pages ask the service that reads aloud. */
export const speechRequests = {
  clearCache: backgroundRequest('CLEAR_TTS_CACHE', done),
};
