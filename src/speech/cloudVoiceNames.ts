import { deployment } from '../settings/deployment';

/** The voice setting that selects the cloud voice. */
export const DEFAULT_CLOUD_VOICE = `cloud:${deployment.cloudVoice.id}`;

// What a failure to read aloud says in place of a message.

/** No voice service can take this request: a voice of this machine reads it. */
export const NO_PROVIDER = 'no-provider';
/** The cloud voice's quota is used up. */
export const TTS_QUOTA = 'tts-quota';
