import type { StoredSettings } from './allDefaults';

/** What is on again when the learner comes to Japanese from another language. */
export const SWITCHED_ON_WITH_JAPANESE: StoredSettings = { furigana: true, kanji: true };
