/*
 * Answers speech requests under their message names, with the sound as base64 and a count of the
 * outcome. The request's shape is checked here before the voice is asked, and a failed reading is
 * counted and then thrown on. One signal per reading ties the voice's work to the time limit.
 */
import { base64Of } from '../../../src/bytes/base64';
import { PRACTICE_SAMPLES } from '../../../src/practice/practiceSamples';
import { NO_PROVIDER } from '../../../src/speech/cloudVoice';
import { withTimeout } from '../../../src/state/withTimeout';
import type { NoteFeature } from '../noteFeature';
import { BAD_REQUEST, forPages, type RequestTable } from '../routeMessages';
import type { CloudVoice } from './cloudVoice';
import { isSpeakRequest } from './speakRequest';
import type { TtsCache } from './ttsCache';

/** Below the 30 seconds after which the host gives a request up. */
const SPEAK_LIMIT_MS = 25_000;

export function speechRequests(deps: {
  readonly voice: CloudVoice;
  readonly cache: TtsCache;
  readonly noteFeature: NoteFeature;
}): RequestTable {
  const { voice, cache, noteFeature } = deps;

  async function speak(request: unknown) {
    // Thrown within the counted part, so a malformed request shows up as speak.failed.
    if (!isSpeakRequest(request)) throw new Error(BAD_REQUEST.error);
    const ended = new AbortController();
    try {
      const speech = voice.speak(request, ended.signal);
      const { audio, mime } = await withTimeout(speech, SPEAK_LIMIT_MS, '朗读');
      return { audio: base64Of(audio), mime };
    } finally {
      ended.abort();
    }
  }

  return forPages({
    async SPEAK({ req }) {
      try {
        const speech = await speak(req);
        noteFeature('speak.cloud');
        return speech;
      } catch (error) {
        const isLocal = error instanceof Error && error.message === NO_PROVIDER;
        noteFeature(isLocal ? 'speak.local' : 'speak.failed');
        throw error;
      }
    },
    // A request with more than one field is refused before the cache is touched.
    CLEAR_TTS_CACHE: (request) => (Object.keys(request).length > 1 ? BAD_REQUEST : cache.clear()),
    PRACTICE_SAMPLES: () => PRACTICE_SAMPLES,
  });
}
