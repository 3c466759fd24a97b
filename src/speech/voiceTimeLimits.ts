// How long a voice that reads aloud is waited for.

/** The cloud's voice: then one of the system reads the word. */
export const CLOUD_VOICE_WAIT_MS = 3500;

/** Once the cloud's voice was out of reach, it isn't asked for so long. */
export const CLOUD_VOICE_REST_MS = 300_000;

/** A voice of the system that hasn't begun by then never will. */
export const SYSTEM_VOICE_WAIT_MS = 8000;
