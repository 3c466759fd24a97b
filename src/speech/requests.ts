import { done, serviceRequest } from '../background/serviceRequest';

/** What pages ask the service that reads aloud. */
export const speechRequests = {
  clearCache: serviceRequest('CLEAR_TTS_CACHE', done),
};
