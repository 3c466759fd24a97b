/*
 * Builds the speech service around one cache, shared by the voice, which fills it, and the
 * answers, which can clear it.
 */
import { deployment } from '../../../src/settings/serversAndAddresses';
import type { TokenSource } from '../askWithToken';
import type { NoteFeature } from '../noteFeature';
import type { Answers } from '../routeMessages';
import { createCloudVoice } from './cloudVoice';
import { speechAnswers } from './speechAnswers';
import { openTtsCache } from './ttsCache';

export function startSpeech(deps: {
  readonly signedIn: () => Promise<boolean>;
  readonly token: TokenSource;
  readonly noteFeature: NoteFeature;
}): Answers {
  const { signedIn, token, noteFeature } = deps;
  const cache = openTtsCache();
  const voice = createCloudVoice({
    apiUrl: deployment.apiUrl,
    // Wrapped, because the browser's fetch fails when it is called as a method of another object
    // such as deps.
    fetch: (...request) => fetch(...request),
    signedIn,
    token,
    cache,
  });
  return speechAnswers({ voice, cache, noteFeature });
}
