export { createEnglishLookup, createEnglishLookupClient } from './englishLookup';
export { englishPhraseCandidates, type PhraseHit } from './phrases';
export { englishSenses } from './senseOrder';
export { type EnglishResult, posLabelZh } from './words';
