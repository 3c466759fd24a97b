import { ERROR_SOUND, KEY_SOUND } from './practiceSounds.generated';

/** Sound files in base64. */
export interface PracticeSamples {
  /** A typed key. */
  readonly key: string;
  /** A wrong key. */
  readonly hard: string;
}

export const PRACTICE_SAMPLES: PracticeSamples = { key: KEY_SOUND, hard: ERROR_SOUND };
