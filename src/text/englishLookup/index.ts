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
export {
  type EnglishResult,
  englishSenses,
  englishStems,
  lookupEnglish,
  posLabelZh,
} from './words';
