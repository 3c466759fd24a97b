/*
 * Answers the speech requests: it has the voice read a text, sends the audio back as base64 and
 * counts how it went. Field checks are left to answersTo, so the handlers start from a well-formed
 * request. The voice's errors are counted and then passed on, so that the asker still learns the
 * reason.
 */
import { base64Of } from '../../../src/bytes/base64';
import { PRACTICE_SAMPLES } from '../../../src/practice/practiceSamples';
import { speechRequests } from '../../../src/speech/requests';
import type { SpeakRequest } from '../../../src/speech/speakRequest';
import { NO_PROVIDER } from '../../../src/speech/speakRequest';
import { withTimeout } from '../../../src/state/withTimeout';
import type { NoteFeature } from '../noteFeature';
import { type Answers, answersTo } from '../routeMessages';
import type { CloudVoice } from './cloudVoice';
import type { TtsCache } from './ttsCache';

/** Below the 30 seconds after which the host gives a request up. */
const SPEAK_LIMIT_MS = 25_000;

export function speechAnswers(deps: {
  readonly voice: CloudVoice;
  readonly cache: TtsCache;
  readonly noteFeature: NoteFeature;
}): Answers {
  const { voice, cache, noteFeature } = deps;

  async function speak(request: SpeakRequest) {
    const ended = new AbortController();
    try {
      const speech = voice.speak(request, ended.signal);
      const { audio, mime } = await withTimeout(speech, SPEAK_LIMIT_MS, '朗读');
      return { audio: base64Of(audio), mime };
    } finally {
      // After a timeout this ends the call that is still running; after success nothing is left to
      // end.
      ended.abort();
    }
  }

  return answersTo(speechRequests, {
    async speak({ req }) {
      try {
        const speech = await speak(req);
        noteFeature('speak.cloud');
        return speech;
      } catch (error) {
        // NO_PROVIDER means a text left to a local voice, not a failure, so it is counted apart.
        const isLocal = error instanceof Error && error.message === NO_PROVIDER;
        noteFeature(isLocal ? 'speak.local' : 'speak.failed');
        throw error;
      }
    },
    clearCache: cache.clear,
    practiceSamples: () => PRACTICE_SAMPLES,
  });
}
