export type { EnglishDict, EnglishEntry, EnglishPhraseDict } from './dictionary';
export {
  createEnglishLookup,
  createEnglishLookupClient,
  type EnglishLookupClient,
  type EnglishPhrasesReply,
  type EnglishWordsReply,
  isValidWord,
} from './englishLookup';
export { englishPhraseCandidates, lookupPhrases, type PhraseHit } from './phrases';
export { englishSenses } from './senseOrder';
export {
  type EnglishResult,
  englishStems,
  lookupEnglish,
  posLabelZh,
} from './words';
