export { createEnglishLookup, createEnglishLookupClient } from './englishLookup';
export type { LinePlace } from './lineLookup';
export {
  englishPhraseCandidates,
  englishSayingCandidates,
  type PhraseHit,
  withoutParts,
} from './phrases';
export { type EnglishResult, posLabelZh } from './wordForms';
export { type WordToTranslate, wordToTranslate } from './wordToTranslate';
